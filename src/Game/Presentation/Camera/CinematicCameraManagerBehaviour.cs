namespace Hollowmere.Presentation;

/// <summary>
/// Leads the camera from one point of interest to the next, when no popup is open. It moves itself, and the camera of the
/// screen that is shown follows it.
/// </summary>
public sealed class CinematicCameraManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<CinematicPoint> _pointsOfInterest = [];
    CinematicPoint? _shown;
    CameraBehaviour? _camera;
    Routine? _tour;
    bool _isAskedFor;

    /// <summary>In metres a second.</summary>
    [Wire] float _panSpeed = 120;
    [Wire] float _startDelay = 0.25f;

    /// <summary>Whether a tour holds the camera.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether one does, or will as soon as it may.</summary>
    public bool IsDue => _isAskedFor || _tour is { Done: false };

    /// <summary>What a lesson points at must not move away under the player's hand.</summary>
    bool MayBegin => Context.Popups.IsEmpty() && !Context.ItemAnimator.IsUnderWay && !Context.GetManager<ActionQueue>()!.HasUrgent
        && Context.Tutorial.ActiveSequence is null or { LeavesPlayerAlone: true };

    public void AddPoint(CinematicPoint point)
    {
        if (!_pointsOfInterest.Contains(point)) _pointsOfInterest.Add(point);
    }

    public void RemovePoint(CinematicPoint point) => _pointsOfInterest.Remove(point);

    /// <summary>Soon; where the screen has no camera to lead, the points wait for the next call.</summary>
    public void Play()
    {
        if (_pointsOfInterest.Count == 0 || FindCamera() == null) return;
        _isAskedFor = true;
        ScheduleOnce(StartTraversal, _startDelay);
    }

    /// <summary>Nobody is told: whoever stops a tour goes on with the camera himself.</summary>
    public void Stop()
    {
        Unschedule(StartTraversal);
        _isAskedFor = false;
        _pointsOfInterest.Clear();
        EndTour();
    }

    /// <summary>The player has seen enough: all that he would have been shown is there now. Answers whether there was a tour.</summary>
    public bool Skip()
    {
        if (!IsPlaying) return false;
        if (_camera.Alive()) _camera.ZoomOut();
        if (_shown.Alive()) _shown.ShowMesh();
        while (TakeNextPoint() is { } point) point.ShowMesh();
        EndTour();
        TriggerEvent(new OnCinematicEndedEvent());
        return true;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<OnScreenChangedEvent>(OnScreenChanged);
        RegisterEvent<PopupEvents.OnPopupOpening>(MakeRoom);
        CinematicCamera.RegisterBehaviour(this);
    }

    protected override void WhenDisabled()
    {
        Stop();
        CinematicCamera.UnregisterBehaviour(this);
    }

    CameraBehaviour? FindCamera() => Context.Screens.GetActiveScreens<IWorldScreen>().FirstOrDefault()?.MainCamera;

    /// <summary>What was to be shown of a place that is left is seen at the next visit anyway.</summary>
    void OnScreenChanged(OnScreenChangedEvent evt)
    {
        _pointsOfInterest.RemoveAll(static point => !point.Alive() || !point.Object.ActiveInTree);
        EndTour();
        TriggerEvent(new OnCinematicEndedEvent());
    }

    /// <summary>What the player asked for just before a tour opens on it: its bars would stand behind that window.</summary>
    void MakeRoom(PopupEvents.OnPopupOpening evt)
    {
        if (Context.Popups.Peek() is not WelcomePopup) Skip();
    }

    /// <summary>A tour that has the camera takes new points as well.</summary>
    void StartTraversal()
    {
        _isAskedFor = false;
        if (IsPlaying) return;
        EndTour();
        _tour = Run(TraversePointsOfInterest());
    }

    void EndTour()
    {
        _tour?.Stop();
        _tour = null;
        IsPlaying = false;
        StopCameraFollow();
    }

    void StopCameraFollow()
    {
        if (_camera == null) return;
        Context.Markers.SetActive(!Context.PopupsStorage.LocationMarkers.IsTaken);
        if (_camera.Alive()) _camera.DisableCustomTransform();
        _camera = null;
    }

    IEnumerator<Wait> TraversePointsOfInterest()
    {
        TriggerEvent(new OnCinematicPendingEvent());
        yield return Wait.Until(() => MayBegin);
        _pointsOfInterest.RemoveAll(static point => !point.Alive() || !point.Object.ActiveInTree);
        if (_pointsOfInterest.Count == 0 || FindCamera() is not { } camera) yield break;
        IsPlaying = true;
        yield return Wait.EndOfFrame;
        StartCameraFollow(camera);
        var (start, forward) = (Transform.Position, Transform.Forward);
        while (TakeNextPoint() is { } point)
        {
            var steps = Show(point, start, forward);
            while (steps.MoveNext()) yield return steps.Current;
        }
        _tour = null;
        EndTour();
        TriggerEvent(new OnCinematicEndedEvent());
    }

    void StartCameraFollow(CameraBehaviour camera)
    {
        _camera = camera;
        (Transform.Position, Transform.Rotation) = (camera.Transform.Position, camera.Transform.Rotation);
        Context.Markers.SetActive(false);
        camera.EnableCustomTransformFollow(Transform);
        TriggerEvent(new OnCinematicStartedEvent());
    }

    /// <summary>The most important one of those that wait now.</summary>
    CinematicPoint? TakeNextPoint()
    {
        _pointsOfInterest.RemoveAll(static point => !point.Alive());
        var next = _pointsOfInterest.MaxBy(static point => point.Priority);
        if (next != null) _pointsOfInterest.Remove(next);
        return _shown = next;
    }

    IEnumerator<Wait> Show(CinematicPoint point, Vector3 start, Vector3 forward)
    {
        var destination = point.CameraTarget.Position - forward * point.CameraDistance;
        float duration = Vector3.Distance(start, destination) / _panSpeed;
        Tween.Value(Transform.Position, destination, duration, place => Transform.Position = place).Ease(Ease.SineInOut).On(this);
        yield return Wait.Seconds(duration);
        point.ShowFX();
        yield return Wait.Seconds(point.MeshSwitcherDelay);
        Host.Current.Get<WorldPainter>().Leave();                        // the new look fades in
        point.ShowMesh();
        if (point.ShakeCamera) _camera!.StartShake(point.ShakeCurve, point.ShakeAmplitude, point.PauseForSeconds);
        _camera!.ZoomIn();
        yield return point.HasLocaKeys ? ShowWelcomePopup(point.HeaderLocaKey, point.MessageLocaKey) : Wait.Seconds(point.PauseForSeconds);
        _camera.ZoomOut();
    }

    Wait ShowWelcomePopup(string? headerLocaKey, string? messageLocaKey)
    {
        Context.Popups.Open(new WelcomeParameters(headerLocaKey, messageLocaKey));
        return Wait.Until(Context.Popups.IsEmpty);
    }
}
