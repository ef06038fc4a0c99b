namespace Hollowmere.Ui;

/// <summary>The card of a pass: its last prize, what it is good for, and how much of it the player owns.</summary>
public sealed class EventPassModuleBehaviour : PassModule
{
    [Wire] Image _prize = null!;
    [Wire] Text _prizeName = null!;
    [Wire] Text _passName = null!;
    [Wire] UiRect _doubling = null!;
    [Wire] UiRect _chest = null!;
    [Wire] Text _countText = null!;
    [Wire] StateMachineComponent _looks = null!;

    protected override void Refresh()
    {
        Context.Assets.LoadSprite(_prize, Premium.RewardDefinitions[^1].Reward.First(), out var prize);
        _prizeName.Value = (prize.Name ?? "").Translate();
        _passName.Value = Context.Definitions.Get<UnlockedContentDefinition>(Premium.Definition.UnlockedById).NameLocaKey.Translate();
        _countText.Value = LocalizationProvider.Translate("pass.more_rewards",
            Premium.RewardDefinitions.Count(row => row.MarkAmount <= Premium.Progress || !Parameters.HasEnded(Context.ServerTime)));
        _doubling.SetActive(Parameters.FreeRewardPass?.Definition is
            { AllowVideoReward: true, Category: MilestoneCategory.Event or MilestoneCategory.Season });
        _chest.SetActive(Premium.PassDefinition?.HasEndlessChest == true);
        _looks.SetState(PassType.ToString());
    }
}
