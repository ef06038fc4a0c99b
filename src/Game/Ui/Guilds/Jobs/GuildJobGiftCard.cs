namespace Hollowmere.Ui;

/// <summary>What the player has earned at a job that is finished.</summary>
public sealed class GuildJobGiftCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _headerText = null!, _bodyText = null!;
    [Wire] RewardView _reward = null!;
    [Wire] Button _collectButton = null!;

    public void Init(GiftData gift)
    {
        _headerText.Value = gift.Definition.TitleLocaKey.Translate();
        _bodyText.Value = gift.Definition.BodyLocaKey.Translate();
        _reward.Init(gift.Reward);
        _collectButton.SetOnClickListener(() => Collect(gift));
    }

    void Collect(GiftData gift)
    {
        if (Context.GetModel<IGiftModel>().Get(gift.Id, includeUnavailable: false) == null)
        {
            Context.Notifications.ShowTranslated("GUI344");
            return;
        }
        Context.ProcessCommand(new ClaimGiftInput(gift.Id));
        _reward.HandOver();
    }
}
