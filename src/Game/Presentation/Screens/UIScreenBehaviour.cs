namespace Hollowmere.Presentation;

/// <summary>The part of the interface that belongs to a place. Its panels are hidden during cinematics.</summary>
public class UIScreenBehaviour : ScreenBaseBehaviour
{
    [Wire] List<SceneObject> _screenPanels = [];

    /// <summary>Animates the bars that frame a cinematic.</summary>
    [Wire, Plays("OnShown OnHidden")] MotionGraph? _rivu;

    /// <summary>Shows or hides the panels. During a cinematic they stay hidden.</summary>
    public virtual void SetScreenPanelsActive(bool value)
    {
        if (value && CinematicCamera.IsPlaying) return;
        foreach (var panel in _screenPanels) ScreenPartFader.Show(panel, value);
    }

    public override bool HandleBackButton() =>
        this.GetInChildren<PlayerLevelPanel>()?.HideNumbers() == true
        || this.GetInChildren<PopulationPanelCityRevertBehaviour>()?.HideTooltip() == true;

    protected override void WhenEnabled()
    {
        RegisterEvent<OnCinematicStartedEvent>(StartCinematic);
        RegisterEvent<OnCinematicEndedEvent>(EndCinematic);
    }

    protected virtual void OnCinematicStarted()
    {
        SetScreenPanelsActive(false);
        _rivu.SendEventSafe("OnShown");
    }

    /// <summary>Also called after a change of the screen, when there was no cinematic.</summary>
    protected virtual void OnCinematicEnded()
    {
        SetScreenPanelsActive(!AnyDisablingPopup());
        _rivu.SendEventSafe("OnHidden");
    }

    protected bool AnyDisablingPopup() => Context.Popups.HidesPanels;

    void StartCinematic(OnCinematicStartedEvent evt) => OnCinematicStarted();
    void EndCinematic(OnCinematicEndedEvent evt) => OnCinematicEnded();
}
