namespace Hollowmere.Presentation;

/// <summary>Navigation to the factories, the logistics centre and the warehouse.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>Shows the factory at its place in the station.</summary>
    public void NavigateToFactory(int factoryId, int productId, bool openFactory = true)
    {
        CloseAllPopups();
        string? name = Context.Definitions.Get<FactoryDefinition>(factoryId).NameLocaKey;
        AtStation(() => MoveCameraToFactory(factoryId, openFactory, productId), new() { TransitionLocaKey = name });
    }

    public void MoveCameraToFactory(int factoryId, bool openFactory, int productId)
    {
        Follow(StationCamera, StationScreen?.GetFactory(factoryId));
        if (!openFactory || !TryEnterFactory(factoryId)) return;
        ScheduleOnNextTick(() => Context.Popups.Open(new FactoryParameters(factoryId, productId)));
    }

    /// <summary>
    /// Opens a factory from another popup: above that one, or in the factory popup if it is already open, which is then brought to the top.
    /// </summary>
    public void ToFactory(int factoryId, int productId)
    {
        if (!TryEnterFactory(factoryId)) return;
        var parameters = new FactoryParameters(factoryId, productId);
        if (Context.Popups.Get(PopupIds.Factory, 0) is { } open)
        {
            Context.Popups.CloseAbove(open);
            Context.Popups.Update(open.InstanceId, parameters);
        }
        else Context.Popups.Open(parameters, ComeBack());
    }

    public void ToLogisticsCenter(int trackId, bool open, CameraFollowOptions cameraOptions = CameraFollowOptions.None)
    {
        CloseAllPopups();
        AtStation(() => MoveToLogisticsCenter(cameraOptions), new());
        if (open) ScheduleOnNextTick(() => Context.Popups.Open(new LogisticsCenterParameters(trackId)));
    }

    /// <summary>
    /// Opens the warehouse because it has no room for what the player wants to store. When it closes, the player is back where they were.
    /// </summary>
    public void ToFullWarehouse()
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.warehouse_full);
        Context.Notifications.ShowTranslated("GUI090");
        Context.Popups.Open(new WarehouseParameters(WarehouseTabs.Materials), PopupOptions.ForceFullscreen);
    }

    /// <summary>
    /// Lets the player take over the factory if it is ready, and returns whether they own it. If not, tells them what it waits for,
    /// or leads to its building site.
    /// </summary>
    public bool TryEnterFactory(int factoryId)
    {
        TryToAcquireFactory(factoryId);
        var factories = Context.GetModel<IFactoryModel>();
        if (factories.GetFactory(factoryId) != null) return true;
        int levelFrom = Context.Definitions.Get<FactoryDefinition>(factoryId).LevelFrom;
        if (Context.GetModel<IPlayerModel>().Level < levelFrom) Context.ShowLockedUntil(levelFrom);
        else if (FindBuildingSite(factoryId) is { } site) NavigateToLocation(site, LocationParameters.OpenAndZoomIn);
        else if (factories.GetNextFactory() is { } next)
            Context.Notifications.Show("factory.other_first".Translate(next.NameLocaKey.Translate()));
        return false;
    }
}
