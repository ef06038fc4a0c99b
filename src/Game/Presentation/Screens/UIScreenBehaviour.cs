namespace Hollowmere.Presentation;

/// <summary>The part of the interface that belongs to a place. Its panels make room for the camera's tours.</summary>
public class UIScreenBehaviour : ScreenBaseBehaviour
{
    [Wire] List<SceneObject> _screenPanels = [];

    /// <summary>Of the bars that frame a tour.</summary>
    [Wire, Plays("OnShown OnHidden")] MotionGraph? _rivu;

    public bool IsActiveAny() => _screenPanels.Exists(PartOfScreen.IsShown);

    /// <summary>During a tour none comes back.</summary>
    public virtual void SetScreenPanelsActive(bool value)
    {
        if (value && CinematicCamera.IsPlaying) return;
        foreach (var panel in _screenPanels) PartOfScreen.Show(panel, value);
    }

    public override bool HandleBackButton() =>
        this.GetInChildren<PlayerLevelPanel>()?.HideNumbers() == true || this.GetInChildren<PopulationPanelCityRevertBehaviour>()?.HideTooltip() == true;

    protected override void WhenEnabled()
    {
        RegisterEvent<OnCinematicStartedEvent>(StartCinematic);
        RegisterEvent<OnCinematicEndedEvent>(EndCinematic);
    }

    protected virtual void OnCinematicStarted()
    {
        SetScreenPanelsActive(false);
        _rivu?.Send("OnShown");
    }

    /// <summary>Also after a change of the screen, when there was no tour.</summary>
    protected virtual void OnCinematicEnded()
    {
        SetScreenPanelsActive(!AnyDisablingPopup());
        _rivu?.Send("OnHidden");
    }

    protected bool AnyDisablingPopup() => Context.Popups.HidesPanels;

    void StartCinematic(OnCinematicStartedEvent evt) => OnCinematicStarted();
    void EndCinematic(OnCinematicEndedEvent evt) => OnCinematicEnded();
}
