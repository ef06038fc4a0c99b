namespace Hollowmere.Presentation;

/// <summary>The ways to where things are made and sent on.</summary>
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
        ScheduleOnNextTick(() => Context.Popups.Open(new FactoryParameters(factoryId, productId, AddToHistory: true)));
    }

    /// <summary>From a popup: the factory comes over it, or into the factory popup that is open already, which is then on top.</summary>
    public void ToFactory(int factoryId, int productId)
    {
        if (!TryEnterFactory(factoryId)) return;
        var parameters = new FactoryParameters(factoryId, productId, AddToHistory: true);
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
        MoveToLogisticsCenter(cameraOptions);
        if (open) ScheduleOnNextTick(() => Context.Popups.Open(new LogisticsCenterParameters(trackId)));
    }

    /// <summary>For a player who has no room for what he wants to store. From there he comes back to it.</summary>
    public void ToFullWarehouse()
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.warehouse_full);
        Context.Notifications.ShowTranslated("GUI090");
        Context.Popups.Open(new WarehouseParameters(WarehouseTabs.Materials), PopupOptions.ForceFullscreen);
    }

    /// <summary>Takes the factory over if its turn has come; else tells the player what it waits for, or leads to its builders.</summary>
    public bool TryEnterFactory(int factoryId)
    {
        TryToAcquireFactory(factoryId);
        var factories = Context.GetModel<IFactoryModel>();
        if (factories.GetFactory(factoryId) != null) return true;
        int levelFrom = Context.Definitions.Get<FactoryDefinition>(factoryId).LevelFrom;
        if (Context.GetModel<IPlayerModel>().Level < levelFrom) Context.ShowLockedUntil(levelFrom);
        else if (factories.GetNextFactory()?.Id == factoryId && FindBuildingSite(factoryId) is { } site)
            NavigateToLocation(site, LocationParameters.OpenAndZoomIn);
        else if (factories.GetNextFactory() is { } next)
            Context.Notifications.Show("factory.other_first".Translate(next.NameLocaKey.Translate()));
        return false;
    }
}
