namespace Hollowmere.Ui;

/// <summary>Shows what the player has earned at a finished job.</summary>
public sealed class GuildJobGiftCard : OrvelKestraBehavior<PresentationContext>, ILayoutElementInitiator<GiftData>
{
    [Wire] Text _headerText = null!, _bodyText = null!;
    [Wire] Image _locationImage = null!;
    [Wire] RewardView _reward = null!;
    [Wire] ButtonBehaviour _collectButton = null!;

    public void Init(GiftData gift)
    {
        _headerText.Value = gift.Definition.TitleLocaKey.Translate();
        _bodyText.Value = gift.Definition.BodyLocaKey.Translate();
        var place = Context.Definitions.Find<JobLocationDefinition>((gift.Metadata as GuildJobGiftMetadata)?.JobLocationId ?? 0);
        _locationImage.SetActive(place != null);
        Context.Assets.LoadSprite(_locationImage, place?.SpriteId);
        _reward.Init(gift.Reward);
        _collectButton.Init(() => Collect(gift), () => Context.Notifications.ShowTranslated("GUI344"));
        _collectButton.SetContent("GUI004".Translate());
        if (gift.AvailableTo <= Context.ServerTime) OnExpired();
        else ScheduleOnce(OnExpired, gift.AvailableTo - Context.ServerTime);
    }

    void OnExpired()
    {
        _collectButton.SetContent("GUI344".Translate());
        _collectButton.Disable();
    }

    void Collect(GiftData gift)
    {
        Context.ProcessCommand(new ClaimGiftInput(gift.Id));
        _reward.HandOver();
    }
}
