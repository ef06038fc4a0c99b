namespace Hollowmere.Presentation;

/// <summary>Counts the buildings that are new in storage and those that new levels have brought to the shop.</summary>
public sealed class CityShopPresenter : ManagerBase
{
    /// <summary>The level that the player had when they last left the shop.</summary>
    public int SeenOnLevel
    {
        get => Context.Storage.Load(StorageKeys.CityShopSeenOnLevel, 0);
        private set => Context.Storage.Save(StorageKeys.CityShopSeenOnLevel, value);
    }

    int Level => Context.GetModel<IPlayerModel>().Level;
    ICityLoopModel City => Context.GetModel<ICityLoopModel>();

    public override void Init()
    {
        if (SeenOnLevel == 0) SeenOnLevel = Level;                       // what a new player starts with is not marked as new
        foreach (int id in Context.Storage.Load<List<int>>(StorageKeys.NewBuildings, []))
            City.GetBuildingByInstanceId(id)?.SetNew(true);
        ScheduleOnNextTick(RecalculateNewInventoryBuildings);
        ScheduleOnNextTick(RecalculateNewUnlockedBuildings);
        UpdateOn<CityModelEvents.OnBuildingAdded>(RecalculateNewInventoryBuildings);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(RecalculateNewUnlockedBuildings);
    }

    /// <summary>Marks everything in the shop as seen. Called when the player has left it.</summary>
    public void MarkAsSeen()
    {
        SeenOnLevel = Level;
        Context.Storage.Save<List<int>>(StorageKeys.NewBuildings, []);
        Context.GameNotifications.MarkAsSeen(Notification.NewUnlockedBuildings);
        Context.GameNotifications.MarkAsSeen(Notification.NewInventoryBuildings);
        foreach (var offer in Context.Definitions.Get<CityLoopBuildingOfferDefinition>() ?? [])
            Context.GameNotifications.MarkAsSeen($"{Notification.NewUnlockedBuildingsInRegionPrefix}{offer.Region}");
    }

    void RecalculateNewInventoryBuildings()
    {
        var added = City.GetBuildingsInInventory().Where(static building => building.IsNew).Select(static building => building.InstanceId).ToList();
        Context.Storage.Save(StorageKeys.NewBuildings, added);
        Context.GameNotifications[Notification.NewInventoryBuildings] = added.Count;
    }

    void RecalculateNewUnlockedBuildings()
    {
        int level = Level, seen = SeenOnLevel;
        var offers = Context.Definitions.Get<CityLoopBuildingOfferDefinition>(offer => offer.LevelFrom <= level && offer.LevelFrom > seen)
            ?? [];
        Context.GameNotifications[Notification.NewUnlockedBuildings] = offers.Count;
        foreach (var region in offers.CountBy(static offer => offer.Region))
            Context.GameNotifications[$"{Notification.NewUnlockedBuildingsInRegionPrefix}{region.Key}"] = region.Value;
    }
}
