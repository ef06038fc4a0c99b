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

    public override void Init()
    {
        if (SeenOnLevel == 0) SeenOnLevel = Level;                       // what a new player starts with is not marked as new
        ScheduleOnNextTick(RecalculateNewInventoryBuildings);
        ScheduleOnNextTick(RecalculateNewUnlockedBuildings);
        UpdateOn<CityModelEvents.OnBuildingAdded>(RecalculateNewInventoryBuildings);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(RecalculateNewUnlockedBuildings);
    }

    /// <summary>Marks everything in the shop as seen. Called when the player has left it.</summary>
    public void MarkAsSeen()
    {
        SeenOnLevel = Level;
        Context.GameNotifications.MarkAsSeen(Notification.NewUnlockedBuildings);
        Context.GameNotifications.MarkAsSeen(Notification.NewInventoryBuildings);
        foreach (var offer in Context.Definitions.Get<CityLoopBuildingOfferDefinition>() ?? [])
            Context.GameNotifications.MarkAsSeen($"{Notification.NewUnlockedBuildingsInRegionPrefix}{offer.Region}");
    }

    void RecalculateNewInventoryBuildings() => Context.GameNotifications[Notification.NewInventoryBuildings] =
        Context.GetModel<ICityLoopModel>().GetBuildingsInInventory().Count(static building => building.IsNew);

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
