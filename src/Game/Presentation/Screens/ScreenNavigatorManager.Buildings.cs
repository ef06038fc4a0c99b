namespace Hollowmere.Presentation;

/// <summary>Leads the player to buildings.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToStationBuilding()
    {
        CloseAllPopups();
        MoveCameraToLocalStationBuilding();
    }

    /// <summary>Moves the camera to the small station of the region that is shown.</summary>
    public void MoveCameraToLocalStationBuilding() =>
        Follow(RegionCamera, RegionScreen?.GetTransformOfStationBuildingInActiveRegion(), CameraFollowOptions.ForceFullZoomIn);

    /// <summary>Returns the first factory that the player can take over now; null if there is none.</summary>
    public FactoryDefinition? FindReadyFactory() =>
        Context.Definitions.Get<FactoryDefinition>()?.Where(IsReady).MinBy(static factory => factory.LevelFrom);

    public void TryToAcquireFactory(int factoryId)
    {
        if (IsReady(Context.Definitions.Get<FactoryDefinition>(factoryId))) Context.ProcessCommand(new AcquireFactoryInput(factoryId));
    }

    /// <summary>
    /// Whether the player has reached the factory's level, it has been built, and they haven't taken it over yet. A factory that is built
    /// by a job doesn't wait for earlier ones.
    /// </summary>
    bool IsReady(FactoryDefinition factory) =>
        Context.GetModel<IFactoryModel>() is var factories && factories.GetFactory(factory.Id) == null
        && factory.LevelFrom <= Context.GetModel<IPlayerModel>().Level && FindBuildingSite(factory.Id) == null
        && (StationScreen?.GetFactoryLocationId(factory.Id) > 0 || factories.GetNextFactory()?.Id == factory.Id);

    /// <summary>Returns the location of a factory that is still being built; null if it is finished.</summary>
    public int? FindBuildingSite(int factoryId) =>
        StationScreen?.GetFactoryLocationId(factoryId) is { } site && Context.GetModel<IRegionModel>().GetQuest(site) is { Milestone: 0 }
            ? site
            : null;

    public void NavigateToDock(CameraFollowOptions cameraOptions = CameraFollowOptions.None, bool closeAll = true)
    {
        if (closeAll) CloseAllPopups();
        AtStation(() => MoveCameraToDock(cameraOptions), new());
    }

    public void NavigateToMainStationBuilding()
    {
        CloseAllPopups();
        AtStation(MoveCameraToMainStationBuilding, new());
    }

    public void NavigateToLuckyWheel()
    {
        CloseAllPopups();
        AtStation(() => Follow(StationCamera, StationScreen?.LuckyWheel), new());
    }

    public void NavigateToLogisticsCenter()
    {
        CloseAllPopups();
        AtStation(() => MoveToLogisticsCenter(), new());
    }

    public void MoveCameraToDock(CameraFollowOptions cameraOptions = CameraFollowOptions.None) =>
        Follow(StationCamera, StationScreen?.Dock, cameraOptions);
    public void MoveCameraToMainStationBuilding() => Follow(StationCamera, StationScreen?.MainBuilding);
    public void MoveToBoostShop() => Follow(StationCamera, StationScreen?.BoostShop);

    public void MoveToLogisticsCenter(CameraFollowOptions cameraOptions = CameraFollowOptions.None) =>
        Follow(StationCamera, StationScreen?.LogisticsCenter, cameraOptions);

    public void ZoomOutLocalMap() => ZoomOut(RegionCamera);
    public void ZoomOutStation() => ZoomOut(StationCamera);

    static void Follow(CameraBehaviour? camera, Transform? target, CameraFollowOptions options = CameraFollowOptions.None)
    {
        if (target.Alive()) camera?.StartFollowing(target, options);
    }

    static void ZoomOut(CameraBehaviour? camera)
    {
        if (camera is { ActiveAndEnabled: true }) camera.ZoomOut();
    }
}
