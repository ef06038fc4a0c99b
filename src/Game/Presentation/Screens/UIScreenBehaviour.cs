namespace Hollowmere.Presentation;

/// <summary>The part of the interface that belongs to a place. Its panels make room for the camera's tours.</summary>
public class UIScreenBehaviour : ScreenBaseBehaviour
{
    [Wire] List<SceneObject> _screenPanels = [];
    [Wire, Plays("OnShown OnHidden")] MotionGraph? _rivu;

    public bool IsActiveAny() => _screenPanels.Exists(static panel => panel.Active);

    /// <summary>During a tour none comes back.</summary>
    public virtual void SetScreenPanelsActive(bool value)
    {
        if (value && CinematicCamera.IsPlaying) return;
        foreach (var panel in _screenPanels) panel.Active = value;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<OnCinematicStartedEvent>(StartCinematic);
        RegisterEvent<OnCinematicEndedEvent>(EndCinematic);
    }

    protected override void WhenDisabled()
    {
        UnregisterEvent<OnCinematicStartedEvent>(StartCinematic);
        UnregisterEvent<OnCinematicEndedEvent>(EndCinematic);
    }

    protected virtual void HidePanels() => SetScreenPanelsActive(false);

    /// <summary>Also after a change of the screen, when there was no tour.</summary>
    protected virtual void RestorePanels() => SetScreenPanelsActive(true);

    void StartCinematic(OnCinematicStartedEvent evt)
    {
        HidePanels();
        _rivu?.Send("OnShown");
    }

    void EndCinematic(OnCinematicEndedEvent evt)
    {
        RestorePanels();
        _rivu?.Send("OnHidden");
    }
}
