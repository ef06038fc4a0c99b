namespace Hollowmere.Presentation;

/// <summary>The interface of all places. It also opens the popup when the player reaches a new level.</summary>
public sealed class UiScreensBehaviour : ScreensBaseBehaviour
{
    [Wire] CrossFader _before = null!;

    public override void ShowScreen(ScreenEnum screen, ScreenInitParameters? parameters)
    {
        _before.Replace(Get<CanvasGroup>()!);
        base.ShowScreen(screen, parameters);
    }

    protected override void WhenCreated() => RegisterEvent<PlayerEvents.OnPlayerNeedsLevelUp>(OnPlayerNeedsLevelUp);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        Context.GetModel<IPlayerModel>().CheckAndTriggerPlayerLevelUp();
    }

    /// <summary>Announces the new level, but not during a lesson.</summary>
    void OnPlayerNeedsLevelUp(PlayerEvents.OnPlayerNeedsLevelUp _) => Context.Tutorial.ExecuteOrRegisterToTutorial(OpenLevelUpPopup);

    void OpenLevelUpPopup() => Context.EnqueueAction(OpenLevelUp, PopupOrder.AtOnce);

    void OpenLevelUp() => Context.Popups.Open(new LevelUpParameters());
}
