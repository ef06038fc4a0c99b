namespace Hollowmere.Presentation;

/// <summary>
/// Takes the player to a screen, a region or a place on a map. The class is partial: features add the ways to themselves next to their
/// popups.
/// </summary>
public sealed partial class ScreenNavigatorManager : ManagerBase
{
    const string LogTag = "ScreenNavigation";

    ScreenManager Screens => Context.Screens;
    LocalMapWorldScreenBehaviour? RegionScreen => Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>();
    StationScreen? StationScreen => Screens.GetSpecificScreen<StationScreen>();
    CameraBehaviour? RegionCamera => RegionScreen?.MainCamera;
    CameraBehaviour? StationCamera => StationScreen?.MainCamera;
    int ActiveRegionId => RegionScreen?.ActiveRegionId ?? 0;

    /// <summary>The region that the player is looking at; null at the station.</summary>
    public RegionDefinition? ActiveRegion =>
        Screens.ActiveScreen == ScreenEnum.LocalMap ? Context.Definitions.Find<RegionDefinition>(ActiveRegionId) : null;

    public bool IsStationScreenActive() => Screens.ActiveScreen == ScreenEnum.Station;
    public bool IsRegionActive(int region) => Screens.ActiveScreen == ScreenEnum.LocalMap && RegionScreen?.ActiveRegionId == region;
    public bool IsStationRegionActive(int region) => region == Regions.Station && IsStationScreenActive();

    /// <summary>
    /// Takes the player to the platforms. Without a transition, or to popups that are still open, they return to what they last looked at
    /// there.
    /// </summary>
    public void NavigateToStation(UseTransition transition = UseTransition.Yes, string? interstitialPlacement = null, bool closeAll = true)
    {
        if (closeAll) CloseAllPopups();
        if (IsStationScreenActive()) return;
        Screens.ShowScreen(ScreenEnum.Station, new StationInitParameters
        {
            Transition = transition, InterstitialPlacement = interstitialPlacement,
            PostInitAction = closeAll && transition == UseTransition.Yes ? () => StationCamera?.ReturnToStart() : null,
        });
    }

    public void NavigateToStationWithoutTransition(bool closeAll = true) => NavigateToStation(UseTransition.No, closeAll: closeAll);

    public void NavigateToRegion(
        RegionDefinition regionDefinition, UseTransition transition = UseTransition.Yes, bool welcomeMessage = false,
        string? interstitialPlacement = null, bool closeAll = true)
    {
        if (closeAll) CloseAllPopups();
        if (IsRegionActive(regionDefinition.Id)) return;
        ShowRegion(regionDefinition, transition, interstitialPlacement, welcomeMessage);
        TryVisitRegion(regionDefinition);
    }

    /// <summary>Returns to a screen. Minigames can't be returned to: for these, the station is shown.</summary>
    public void NavigateToMapScreen(ScreenEnum screen, int regionId, UseTransition transition = UseTransition.Yes, bool closeAll = true)
    {
        if (screen == Screens.ActiveScreen && (screen != ScreenEnum.LocalMap || regionId == RegionScreen?.ActiveRegionId)) return;
        if (screen == ScreenEnum.LocalMap && regionId != 0)
            NavigateToRegion(Context.Definitions.Get<RegionDefinition>(regionId), transition, closeAll: closeAll);
        else if (screen == ScreenEnum.Turntable) LoadTurntable();
        else NavigateToStation(transition, closeAll: closeAll);
    }

    public void LoadTurntable() => Screens.ShowScreen(ScreenEnum.Turntable, new ScreenInitParameters());

    public void NavigateToTrainRepair()
    {
        CloseAllPopups();
        Screens.ShowScreen(ScreenEnum.TrainRepair);
    }

    public void ToRailBuilder(
        int eventId, int railBuilderId, Action? stageSuccessful = null,
        UseTransition transition = UseTransition.Yes, bool welcomeMessage = false) =>
        ToMinigame(ScreenEnum.RailBuilder, new RailBuilderScreenParameters
        {
            EventId = eventId, RailBuilderId = railBuilderId, StageSuccessful = stageSuccessful,
            Transition = transition, WelcomeMessage = welcomeMessage,
        });

    public void ToRailRush(int stageId, UseTransition transition = UseTransition.Yes, bool welcomeMessage = false) =>
        ToMinigame(
            ScreenEnum.RailRush,
            new RailRushScreenParameters { StageId = stageId, Transition = transition, WelcomeMessage = welcomeMessage });

    /// <summary>Marks a region as visited when the player reaches it for the first time.</summary>
    public void TryVisitRegion(RegionDefinition regionDefinition)
    {
        if (Context.GetModel<IPlayerModel>().Level < regionDefinition.LevelFrom) return;
        if (Context.GetModel<IRegionModel>().IsVisited(regionDefinition.Id)) return;
        Context.ProcessCommand(new VisitRegionInput(regionDefinition.Id));
    }

    /// <summary>Returns the metadata for a popup that leads back to the present screen when it closes.</summary>
    ScreenReturnMetadata ComeBack() => ScreenReturnHandler.Create(Context, UseTransition.No);

    void CloseAllPopups() => Context.Popups.CloseAll(instant: false);

    void ToMinigame(ScreenEnum screen, MinigameScreenParameters parameters)
    {
        CloseAllPopups();
        (parameters.ReturnToScreen, parameters.ReturnToRegionId) = (Screens.ActiveScreen, ActiveRegionId);
        Screens.ShowScreen(screen, parameters);
    }

    void ShowRegion(
        RegionDefinition region, UseTransition transition, string? interstitialPlacement,
        bool welcomeMessage = false, Action? postInitAction = null) =>
        Screens.ShowScreen(ScreenEnum.LocalMap, new LocalMapInitParameters
        {
            Region = region.Id, Transition = transition, TransitionLocaKey = region.NameLocaKey,
            InterstitialPlacement = interstitialPlacement,
            WelcomeMessage = welcomeMessage, PostInitAction = postInitAction,
        });
}

public sealed partial class PresentationContext
{
    public ScreenNavigatorManager ScreenNavigator => GetManager<ScreenNavigatorManager>()!;
}
