namespace Hollowmere.Ui;

/// <summary>
/// The card of a pass: the last prize in reach, behind a padlock until the player has the pass, and the benefits of the pass.
/// </summary>
public sealed class EventPassModuleBehaviour : PassModule
{
    [Wire] Image _prize = null!;
    [Wire] Text _prizeName = null!;
    [Wire] UiRect _doubling = null!;
    [Wire] UiRect _chest = null!;
    [Wire] UiRect _count = null!;
    [Wire] Text _countText = null!;
    [Wire] UiRect _lockedPassHolder = null!;
    [Wire, Plays("Reset Unlock")] MotionGraph _unlockRivu = null!;

    public override void Show()
    {
        base.Show();
        if (Parameters.PremiumRewardPass == null) return;
        _unlockRivu.StopAndSendEvent("Reset");
        RegisterEvent<MilestonesPresentationEvents.OnPremiumPassUnlocked>(_ => _unlockRivu.StopAndSendEvent("Unlock"));
    }

    protected override void Refresh()
    {
        bool hasEnded = Parameters.HasEnded(Context.ServerTime);
        bool IsInReach(MilestoneRewardDefinition row) => row.MarkAmount <= Premium.Progress || !hasEnded;
        var inReach = Premium.RewardDefinitions.Where(IsInReach).ToList();
        Context.Assets.LoadSprite(_prize, (inReach.LastOrDefault() ?? Premium.RewardDefinitions[^1]).Reward.First(), out var prize);
        _prizeName.Value = (prize.Name ?? "").Translate();
        _count.SetActive(inReach.Count > 0);
        _countText.Value = Premium.IsNearlyOver(Context)
            ? "pass.reached".Translate(Premium.CountReached(), inReach.Count)
            : "pass.more_rewards".Translate(inReach.Count);
        _doubling.SetActive(Parameters.FreeRewardPass is
        {
            Definition: { AllowVideoReward: true, Category: MilestoneCategory.Event or MilestoneCategory.Season },
            IsCollected: false,
        } free && (!hasEnded || Context.GetModel<IMilestoneModel>().CountUnclaimed(free.Id) > 0));
        _chest.SetActive(Premium.PassDefinition?.HasEndlessChest == true && (!hasEnded || Premium.GetUnclaimedChestCount() > 0));
        _lockedPassHolder.SetActive(PassType == RewardPassType.Free || Tab.IsPassNew);
    }
}
