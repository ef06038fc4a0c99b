namespace Hollowmere.Presentation;

/// <summary>The interface of all places. It also opens what the player has to hear of: a new level, and new offers.</summary>
public sealed partial class UiScreensBehaviour : ScreensBaseBehaviour
{
    [Wire] CrossFader _before = null!;

    public override void ShowScreen(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        _before.Replace(Get<CanvasGroup>()!);
        base.ShowScreen(screen, parameters);
    }

    protected override void WhenCreated()
    {
        RegisterEvent<PlayerEvents.OnPlayerNeedsLevelUp>(OnPlayerNeedsLevelUp);
        RegisterEvent<ShopEvents.OnSpecialOfferReceived>(_ => ScheduleOnNextTick(CheckSpecialOffers));
        RegisterEvent<OnPaymentsInitialized>(_ => ScheduleOnNextTick(CheckSpecialOffers));
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        Context.GetModel<IPlayerModel>().CheckAndTriggerPlayerLevelUp();
        ScheduleOnce(CheckSpecialOffers, Context.Definitions.GetSetting("ui", "popup_delay_on_game_start").Get(DefaultDelay));
    }

    /// <summary>Announces the new level, but not during a lesson.</summary>
    void OnPlayerNeedsLevelUp(PlayerEvents.OnPlayerNeedsLevelUp _) => Context.Tutorial.ExecuteOrRegisterToTutorial(OpenLevelUpPopup);

    void OpenLevelUpPopup() => Context.EnqueueAction(OpenLevelUp, PopupOrder.AtOnce);

    void OpenLevelUp() => Context.Popups.Open(new LevelUpParameters());
}
