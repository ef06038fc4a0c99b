namespace Hollowmere.Services;

/// <summary>Updates the badge for offers that the player has not seen.</summary>
public sealed class OfferWallPresenter : ManagerBase
{
    IOfferWallManager Wall => Context.OfferWall;

    /// <summary>
    /// The key under which it is stored that the player has seen the offers. Each promotion has its own key, so its offers count as new.
    /// </summary>
    string SeenKey => PlayerPrefsManager.HasOfferWallBeenPresented + Wall.Promotion?.GetRepresentationString();

    public bool IsOffered => Context.HasFeature(Feature.OfferWall) && Wall.IsAvailable(Wall.GetPlacement());

    public override void Init()
    {
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(EvaluateOfferWallNotification);
        UpdateOn<AdEvents.OnOfferWallAvailable>(EvaluateOfferWallNotification);
    }

    public void MarkAsSeen()
    {
        Context.PlayerPrefs.SetBool(PlayerPrefsManager.HasOfferWallBeenPresented, true);
        Context.PlayerPrefs.SetBool(SeenKey, true);
        Context.GameNotifications.MarkAsSeen(Notification.OfferWall);
    }

    void EvaluateOfferWallNotification()
    {
        int level = Context.Definitions.GetSetting("offer_wall", GameSettingKey.OfferWallMinNotificationLevel).Get(0);
        bool isNews = IsOffered && Context.GetModel<IPlayerModel>().Level >= level && !Context.PlayerPrefs.GetBool(SeenKey, false);
        Context.GameNotifications[Notification.OfferWall] = isNews ? 1 : 0;
    }
}
