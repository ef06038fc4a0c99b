namespace Hollowmere.Presentation;

/// <summary>Leads the player to places on the maps.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToLocation(int locationId, LocationParameters parameters, string? interstitialPlacement = null) =>
        NavigateToLocation(locationId, parameters, UseTransition.Yes, interstitialPlacement);

    public void NavigateToLocation(
        int locationId, LocationParameters parameters, UseTransition transition, string? interstitialPlacement = null)
    {
        CloseAllPopups();
        int region = RegionOf(locationId);
        if (region == Regions.Station) NavigateToStationLocation(locationId, parameters, transition, interstitialPlacement);
        else if (IsRegionActive(region)) MoveCameraToLocation(locationId, parameters);
        else ToOtherRegion(region, transition, interstitialPlacement, () => MoveCameraToLocation(locationId, parameters));
    }

    /// <summary>Leads to this job, whatever else there is at its place.</summary>
    public void NavigateToLocation(ILocationContent content, LocationParameters parameters)
    {
        CloseAllPopups();
        Travel(content, parameters, interstitialPlacement: null, back: null);
    }

    public void NavigateToStationLocation(
        int locationId, LocationParameters parameters, UseTransition transition, string? interstitialPlacement = null) =>
        AtStation(
            () => MoveCameraToStationLocation(locationId, parameters),
            new() { Transition = transition, InterstitialPlacement = interstitialPlacement });

    /// <summary>
    /// Leads to a place from a popup that stays open. When the player closes what opens there, they return to where they were.
    /// </summary>
    public void ToLocation(
        ILocationContent content, LocationParameters parameters, string? interstitialPlacement = null,
        UseTransition returnTransition = UseTransition.Yes, bool createReturnHandler = true)
    {
        // The player is there already.
        if (Context.Popups.TryPeek<TrainDispatchPopup>(out var shown) && shown.IsValid(target => target == content)) return;
        ScreenReturnMetadata? back = createReturnHandler ? ScreenReturnHandler.Create(Context, returnTransition) : null;
        int region = RegionOf(content.LocationId);
        // A guild's job opens over the present popup, without a journey to the guild's region: the player can deliver from here as well.
        if (!IsRegionActive(region) && IsOfGuilds(region)) Open(content, screenMetadata: null);
        else Travel(content, parameters, interstitialPlacement, back);
    }

    /// <summary>Opens what the player has clicked on the map.</summary>
    public void OpenFromMap(ILocationContent content, UseTransition returnTransition)
    {
        if (!TryShowOnList(content)) ToLocation(content, LocationParameters.OpenAndZoomIn, returnTransition: returnTransition);
    }

    /// <summary>
    /// Shows a job on the list, with what it needs and pays, if opening it would start the time for its bonus. Returns false for everything
    /// else.
    /// </summary>
    public bool TryShowOnList(ILocationContent content)
    {
        if (content is not JobData job || !job.CanBeActivated()) return false;
        Context.Popups.Open(new JobListParameters(First: job));
        return true;
    }

    public void ToStationLocation(
        ILocationContent content, LocationParameters parameters, string? interstitialPlacement, ScreenReturnMetadata? screenMetadata) =>
        AtStation(
            () => MoveCameraToStationLocation(content, parameters, screenMetadata),
            new() { InterstitialPlacement = interstitialPlacement });

    public void MoveCameraToLocation(ILocationContent content, LocationParameters parameters, ScreenReturnMetadata? screenMetadata) =>
        Show(LocationInRegion(content.LocationId), RegionCamera, parameters, _ => Open(content, screenMetadata));

    public void MoveCameraToStationLocation(
        ILocationContent content, LocationParameters parameters, ScreenReturnMetadata? screenMetadata) =>
        Show(LocationAtStation(content.LocationId), StationCamera, parameters, _ => Open(content, screenMetadata));

    public void MoveCameraToLocation(int locationId, LocationParameters parameters) =>
        Show(LocationInRegion(locationId), RegionCamera, parameters, static location => location.OpenLocation());

    public void MoveCameraToStationLocation(int locationId, LocationParameters parameters) =>
        Show(LocationAtStation(locationId), StationCamera, parameters, static location => location.OpenLocation());

    /// <summary>
    /// Moves the camera to a place and greys out everything else. Returns false if the place is not on the map that is shown.
    /// </summary>
    public bool ShowPlace(int locationId)
    {
        if (!IsRegionActive(RegionOf(locationId)) || LocationInRegion(locationId) is not { } place) return false;
        RegionCamera?.StartFollowing(place.CameraTarget, CameraFollowOptions.ForceFullZoomIn);
        return Context.SharedMaterials.HighlightLocation(locationId, true);
    }

    /// <summary>
    /// Greys out everything but a place, without moving the camera. Returns false if the place is not on the map that is shown.
    /// </summary>
    public bool HighlightPlace(int locationId)
    {
        int region = RegionOf(locationId);
        return IsStationRegionActive(region) ? Context.SharedMaterials.HighlightStationLocation(locationId, true)
            : IsRegionActive(region) && Context.SharedMaterials.HighlightLocation(locationId, true);
    }

    /// <summary>Moves the camera to another place on the map that is shown.</summary>
    public void RefocusCamera(ILocationContent content, LocationParameters parameters, ScreenReturnMetadata screenMetadata)
    {
        if (IsStationScreenActive()) MoveCameraToStationLocation(content, parameters, screenMetadata);
        else MoveCameraToLocation(content, parameters, screenMetadata);
    }

    /// <summary>Leaves the guild's region, where there is nothing to do for players without a guild.</summary>
    public void LeaveGuildsLand()
    {
        if (!Context.Screens.HasScreens) return;
        if (RegionScreen?.ActiveRegionId is { } region and > 0 && IsRegionActive(region) && IsOfGuilds(region)) NavigateToStation();
    }

    /// <summary>
    /// Moves the camera to a place, and opens the place if that is requested. While the curtain covers a change of screens, the place only
    /// opens after that, so that the player first sees where they are. If a popup is open, the place opens at once, so that its popup is
    /// already there when the curtain lifts.
    /// </summary>
    void Show(
        LocalMapLocationBehaviour? location, CameraBehaviour? camera, LocationParameters parameters, Action<LocalMapLocationBehaviour> open)
    {
        if (location == null) return;
        camera?.StartFollowing(location.CameraTarget, parameters.ToCameraFollowOptions());
        if (!parameters.HasFlag(LocationParameters.OpenLocation)) return;
        if (Screens.IsCurtainShown && Context.Popups.IsEmpty())
            Context.EventAggregator.RegisterOnce<OnScreenTransitionFinished>(_ => open(location));
        else open(location);
    }

    void Open(ILocationContent content, ScreenReturnMetadata? screenMetadata) =>
        Context.GetManager<LocationPresenter>()!.Open(content, screenMetadata);

    LocalMapLocationBehaviour? LocationInRegion(int locationId) =>
        Found(RegionScreen?.GetLocationByLocationIdInActiveRegion(locationId), locationId, ActiveRegionId);

    LocalMapLocationBehaviour? LocationAtStation(int locationId) =>
        Found(StationScreen?.GetLocation(locationId), locationId, Regions.Station);

    LocalMapLocationBehaviour? Found(LocalMapLocationBehaviour? location, int locationId, int region)
    {
        if (location == null) Log.Error($"Missing location {locationId}! screen={Screens.ActiveScreen} regionId={region}", LogTag);
        return location;
    }

    bool IsOfGuilds(int regionId) => Context.Definitions.Get<RegionDefinition>(regionId).ContentCategoryId == ContentCategory.Guild;

    int RegionOf(int locationId) => Context.Definitions.Get<LocationDefinition>(locationId).RegionId;

    /// <summary>Travels to another region. A player who has never been there is welcomed before anything opens.</summary>
    void ToOtherRegion(int regionId, UseTransition transition, string? interstitialPlacement, Action arrived)
    {
        var region = Context.Definitions.Get<RegionDefinition>(regionId);
        if (Context.GetModel<IPlayerModel>().Level >= region.LevelFrom && !Context.GetModel<IRegionModel>().IsVisited(regionId))
        {
            NavigateToRegion(region, transition, welcomeMessage: true, interstitialPlacement);
            Context.EnqueueAction(() => { if (IsRegionActive(regionId)) arrived(); }, PopupOrder.Last);
            return;
        }
        TryVisitRegion(region);
        ShowRegion(region, transition, interstitialPlacement, postInitAction: arrived);
    }

    void Travel(ILocationContent content, LocationParameters parameters, string? interstitialPlacement, ScreenReturnMetadata? back)
    {
        int region = RegionOf(content.LocationId);
        if (region == Regions.Station) ToStationLocation(content, parameters, interstitialPlacement, back);
        else if (IsRegionActive(region)) MoveCameraToLocation(content, parameters, back);
        else ToOtherRegion(region, UseTransition.Yes, interstitialPlacement, () => MoveCameraToLocation(content, parameters, back));
    }

    /// <summary>Runs an action at the station: at once if the player is there, otherwise when they arrive.</summary>
    void AtStation(Action arrived, StationInitParameters way)
    {
        way.PostInitAction = arrived;
        if (IsStationScreenActive()) arrived();
        else Screens.ShowScreen(ScreenEnum.Station, way);
    }
}
