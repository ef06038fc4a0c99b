namespace Hollowmere.Presentation;

/// <summary>
/// Leads the camera from one point of interest to the next, when no popup is open. The manager's own object moves, and the
/// camera of the present screen follows it.
/// </summary>
public sealed class CinematicCameraManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How long a tour ignores clicks, in seconds. They were meant for what the player saw before.</summary>
    const double DoubleClickTime = 0.5;

    readonly List<CinematicPoint> _pointsOfInterest = [];
    CinematicPoint? _shown;
    Routine? _tour;
    bool _isAskedFor, _isFollowed;
    double _startedAt;

    /// <summary>In metres a second.</summary>
    [Wire] public float PanSpeed { get; set; } = 120;
    [Wire] public float StartDelay { get; set; } = 0.25f;

    /// <summary>The camera of the present screen.</summary>
    public CameraBehaviour? Camera { get; set; }

    /// <summary>Whether a tour holds the camera.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether a tour holds the camera, or will as soon as it can begin.</summary>
    public bool IsDue => _isAskedFor || _tour is { Done: false };

    /// <summary>Whether a tour can begin. It must not move things away while a tutorial points at them.</summary>
    bool MayBegin => Context.Popups.IsEmpty() && !Context.ItemAnimator.IsUnderWay && !Context.GetManager<ActionQueue>()!.HasUrgent
        && Context.Tutorial.ActiveInstance is null or { LeavesPlayerAlone: true };

    public void AddPoint(CinematicPoint point)
    {
        if (!_pointsOfInterest.Contains(point)) _pointsOfInterest.Add(point);
    }

    public void RemovePoint(CinematicPoint point) => _pointsOfInterest.Remove(point);

    /// <summary>Starts a tour after a short delay. If the screen has no camera for it, the points wait for the next call.</summary>
    public void Play()
    {
        if (_pointsOfInterest.Count == 0 || !CheckAndFindCamera()) return;
        _isAskedFor = true;
        ScheduleOnce(StartTraversal, StartDelay);
    }

    /// <summary>Stops a tour without raising an event, since the caller goes on with the camera itself.</summary>
    public void Stop()
    {
        Unschedule(StartTraversal);
        _isAskedFor = false;
        _pointsOfInterest.Clear();
        EndTour(dispatchEvent: false);
    }

    /// <summary>Ends the tour at the player's request, unless it has only just begun. Returns whether there was a tour.</summary>
    public bool Skip()
    {
        if (!IsPlaying) return false;
        if (Clock.Now - _startedAt >= DoubleClickTime) Finish();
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

    /// <summary>Finds the camera of the present screen, unless a tour holds one. Returns whether there is any.</summary>
    public bool CheckAndFindCamera()
    {
        if (!_isFollowed) Camera = Context.Screens.GetActiveScreens<IWorldScreen>().FirstOrDefault()?.MainCamera;
        return Camera.Alive();
    }

    /// <summary>Ends the tour and forgets the points of the previous place. Their changes are seen at the next visit anyway.</summary>
    void OnScreenChanged(OnScreenChangedEvent evt)
    {
        _pointsOfInterest.RemoveAll(static point => !point.Alive() || !point.Object.ActiveInTree);
        EndTour(dispatchEvent: true);
    }

    /// <summary>
    /// Ends the tour when a popup opens that is not the tour's own. The player may have requested it just before the tour began; the bars
    /// that frame the tour would stay visible behind it.
    /// </summary>
    void MakeRoom(PopupEvents.OnPopupOpening evt)
    {
        if (IsPlaying && Context.Popups.Peek() is not WelcomePopup) Finish();
    }

    /// <summary>Starts a tour, unless one is playing already, which then takes the new points as well.</summary>
    void StartTraversal()
    {
        _isAskedFor = false;
        if (IsPlaying) return;
        EndTour(dispatchEvent: false);
        _tour = Run(TraversePointsOfInterest());
    }

    /// <summary>Ends the tour and shows everything that it would still have shown.</summary>
    void Finish()
    {
        if (Camera.Alive()) Camera.ZoomOut();
        if (_shown.Alive()) _shown.ShowMesh();
        while (TakeNextPoint() is { } point) point.ShowMesh();
        EndTour(dispatchEvent: true);
    }

    void EndTour(bool dispatchEvent)
    {
        _tour?.Stop();
        _tour = null;
        IsPlaying = false;
        StopCameraFollow(dispatchEvent);
    }

    void StopCameraFollow(bool dispatchEvent)
    {
        if (_isFollowed)
        {
            _isFollowed = false;
            Context.Markers.SetActive(!Context.PopupsStorage.LocationMarkers.IsTaken);
            if (Camera.Alive()) Camera.DisableCustomTransform();
        }
        if (dispatchEvent) TriggerEvent(new OnCinematicEndedEvent());
    }

    IEnumerator<Wait> TraversePointsOfInterest()
    {
        TriggerEvent(new OnCinematicPendingEvent());
        yield return Wait.Until(() => MayBegin);
        _pointsOfInterest.RemoveAll(static point => !point.Alive() || !point.Object.ActiveInTree);
        if (_pointsOfInterest.Count == 0 || !CheckAndFindCamera()) yield break;
        (IsPlaying, _startedAt) = (true, Clock.Now);
        yield return Wait.EndOfFrame;
        StartCameraFollow(Camera!);
        var (start, forward) = (Transform.Position, Transform.Forward);
        while (TakeNextPoint() is { } point)
        {
            var steps = Show(point, start, forward);
            while (steps.MoveNext()) yield return steps.Current;
        }
        _tour = null;
        EndTour(dispatchEvent: true);
    }

    void StartCameraFollow(CameraBehaviour camera)
    {
        _isFollowed = true;
        (Transform.Position, Transform.Rotation) = (camera.Transform.Position, camera.Transform.Rotation);
        Context.Markers.SetActive(false);
        camera.EnableCustomTransformFollow(Transform);
        TriggerEvent(new OnCinematicStartedEvent());
    }

    /// <summary>Takes the most important one of the waiting points.</summary>
    CinematicPoint? TakeNextPoint()
    {
        _pointsOfInterest.RemoveAll(static point => !point.Alive());
        var next = _pointsOfInterest.Min(CinematicPointComparer.Comparer);
        if (next != null) _pointsOfInterest.Remove(next);
        return _shown = next;
    }

    IEnumerator<Wait> Show(CinematicPoint point, Vector3 start, Vector3 forward)
    {
        var destination = point.CameraTarget.Position - forward * point.CameraDistance;
        float duration = Vector3.Distance(start, destination) / PanSpeed;
        Tween.Value(Transform.Position, destination, duration, place => Transform.Position = place).Ease(Ease.SineInOut).On(this);
        yield return Wait.Seconds(duration);
        point.ShowFX();
        yield return Wait.Seconds(point.MeshSwitcherDelay);
        Host.Current.Get<WorldPainter>().Leave();                        // lets the old look fade into the new one
        point.ShowMesh();
        if (point.ShakeCamera) Camera!.StartShake(point.ShakeCurve, point.ShakeAmplitude, point.PauseForSeconds);
        Camera!.ZoomIn();
        yield return point.HasLocaKeys() ? ShowWelcomePopup(point.HeaderLocaKey, point.MessageLocaKey) : Wait.Seconds(point.PauseForSeconds);
        Camera.ZoomOut();
    }

    Wait ShowWelcomePopup(string? headerLocaKey, string? messageLocaKey)
    {
        Context.Popups.Open(new WelcomeParameters(headerLocaKey, messageLocaKey));
        return Wait.Until(Context.Popups.IsEmpty);
    }
}
