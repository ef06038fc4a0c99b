namespace Hollowmere.Presentation;

/// <summary>What the interface shows of one place. Its panels make room for popups and for tours of the camera.</summary>
public class UIScreenBehaviour : ScreenBaseBehaviour
{
    [Wire] List<SceneObject> _screenPanels = [];
    [Wire, Plays("OnShown OnHidden")] MotionGraph? _rivu;

    public bool IsActiveAny() => _screenPanels.Any(static panel => panel.Active);

    public virtual void SetScreenPanelsActive(bool value)
    {
        if (value && CinematicCamera.IsPlaying) return;
        foreach (var panel in _screenPanels) panel.Active = value;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<OnCinematicStartedEvent>(OnCinematicStarted);
        RegisterEvent<OnCinematicEndedEvent>(OnCinematicEnded);
    }

    protected override void WhenDisabled()
    {
        UnregisterEvent<OnCinematicStartedEvent>(OnCinematicStarted);
        UnregisterEvent<OnCinematicEndedEvent>(OnCinematicEnded);
    }

    protected virtual void OnCinematicStarted()
    {
        SetScreenPanelsActive(false);
        _rivu?.Send("OnShown");
    }

    protected virtual void OnCinematicEnded()
    {
        SetScreenPanelsActive(true);
        _rivu?.Send("OnHidden");
    }

    void OnCinematicStarted(OnCinematicStartedEvent _) => OnCinematicStarted();
    void OnCinematicEnded(OnCinematicEndedEvent _) => OnCinematicEnded();
}
