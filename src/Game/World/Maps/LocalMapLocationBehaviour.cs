namespace Hollowmere.World;

/// <summary>The positions of a place's marker and camera at a certain stage of its story.</summary>
[Wire]
public sealed class VisualWaypoint
{
    public int JobLineLevel { get; set; }
    public Transform MarkerPosition { get; set; } = null!;
    public Transform CameraTarget { get; set; } = null!;
}

/// <summary>
/// A place on a map. It finds its content, which is a job, an order or a destination, shows a marker over it, and opens it on a click.
/// </summary>
public sealed partial class LocalMapLocationBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    const string LogTag = "RegionLocation";
    const double RetryDelay = 1;

    [Wire] Transform? _markerParent, _cameraTarget;
    [Wire] List<VisualWaypoint> _visualWaypoints = [];

    /// <summary>Shows what belongs to the jobs here, if there is anything.</summary>
    [Wire] DynamicLocationBehaviour? _dynamicLocation;

    ILocationContent? _locationContent, _hidden;

    /// <summary>An offer that would open the content, which is locked otherwise.</summary>
    SpecialOfferData? _offer;

    SceneObject? _debugMarkerParent;
    bool _clickInteractionEnabled = true;

    /// <summary>The id of the place; 0 for scenery that only looks like a place.</summary>
    [Wire]
    public int LocationId { get; private set; }

    public Transform CameraTarget => _cameraTarget ?? Transform;

    public Vector3 MarkerPosition => Marker.Position;

    /// <summary>The marker; null while there is no content here.</summary>
    public Marker? ShownMarker => Context.Markers.ActiveBehaviour?.Find(Marker);

    /// <summary>The object to which the marker is attached.</summary>
    public Transform Marker => _markerParent ?? Transform;

    /// <summary>Finds the current content, and shows it.</summary>
    public void Init()
    {
        if (LocationId == 0) return;
        Unschedule(Retry);
        Unschedule(ReInit);
        _dynamicLocation?.Init(LocationId);
        AwaitNextOrder();
        Context.Markers.Remove(Marker);
        _locationContent = FindContent();
        ShowDebugMarker(Context.AppConfig.IsDevelopment && _locationContent == null);
        if (_locationContent == null) return;
        if (!IsShown(_locationContent))
        {
            (_hidden, _locationContent) = (_locationContent, null);
            Schedule(Retry, RetryDelay, RetryDelay);
            return;
        }
        Log.Debug($"Task is {_locationContent}; for Location={LocationId}", LogTag);
        if (_locationContent is DestinationData destination)
            Context.Markers.Create<DestinationMarker>(Marker)?.Init(destination, _offer, Open);
        else if (_locationContent is IJob job) ShowJob(job);
    }

    /// <summary>Opens the content, as a click does.</summary>
    public void OpenLocation() => Open();
    public void SetClickInteraction(bool value) => _clickInteractionEnabled = value;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) Open();
    }

    /// <summary>Removes the content of an event when its time is over.</summary>
    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _locationContent != null && !IsShown(_locationContent)) Init();
    }

    void Retry()
    {
        if (IsShown(_hidden!)) ReInit();
    }

    bool IsShown(ILocationContent content)
    {
        _offer = null;
        return content.IsVisible(Context.GameModel) || Context.GetManager<LocationPresenter>()!.IsUnlockableByOffer(content, out _offer);
    }

    void ReInit() => Init();

    /// <summary>
    /// Refreshes the place when its next order begins. Before that, an order doesn't count as content, and no event is raised when it
    /// begins.
    /// </summary>
    void AwaitNextOrder()
    {
        using var loan = ListPool<JobContractData>.Get(out var coming);
        Context.GetModel<IContractModel>()
            .GetJobContracts(coming, one => one.LocationId == LocationId && one.Contract.UsableFrom > Context.ServerTime);
        if (coming.Count > 0) ScheduleOnce(ReInit, coming.Min(static one => one.UnlocksAt) - Context.ServerTime);
    }

    void ShowDebugMarker(bool shown)
    {
        if (shown) _debugMarkerParent ??= Context.ShowDebugMarker(Transform, LocationId, $"Location id: {LocationId}");
        if (_debugMarkerParent != null) _debugMarkerParent.Active = shown;
    }

    ILocationContent? FindContent() => Context.GetModel<ILocationModel>().GetContent(LocationId);

    /// <summary>Opens the content. If there are several jobs, opens the job whose card is visible.</summary>
    void Open()
    {
        if (_locationContent == null || !_clickInteractionEnabled) return;
        if (_offer != null)
        {
            Context.Popups.Open(new SpecialOfferParameters(_offer, _offer.Packs[0]));
            return;
        }
        var content = (ShownMarker as JobMarker)?.FirstJob ?? FindContent() ?? _locationContent;
        Context.ScreenNavigator.OpenFromMap(content, UseTransition.Yes);
    }

    /// <summary>
    /// Shows the marker of a job. There is none for the jobs of a journey, which are shown elsewhere, nor for a place that isn't unlocked
    /// yet.
    /// </summary>
    void ShowJob(IJob job)
    {
        ApplyWaypoints(job.JobLocation.Id);
        if (job is JobData { JobType.PopupType: JobTypeExtensions.JourneyPopup }) return;
        if (Context.GetModel<IUnlockedContentModel>().AreClaimed(job.JobLocation.UnlockedBy, out _))
            Context.Markers.Create<JobMarker>(Marker)?.Init(job);
    }

    void ApplyWaypoints(int jobLocationId)
    {
        if (_visualWaypoints.Count == 0 || Context.GetModel<IJobLocationModel>().GetLine(jobLocationId) is not { } line) return;
        if (_visualWaypoints.Find(one => one.JobLineLevel == line.Level) is not { } waypoint) return;
        (_markerParent, _cameraTarget) = (waypoint.MarkerPosition, waypoint.CameraTarget);
    }
}
