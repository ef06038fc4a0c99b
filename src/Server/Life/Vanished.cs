/*
 * Deletes from the records, in Begin, what refers to definitions that the content lacks, and
 * changes the lists in place. Drop removes whole entries and logs how many. A known train with an
 * unknown route or load only loses those, Within lowers levels, and an unknown ship becomes 0.
 * What is removed here is not stored anywhere for later. The order counts where one record refers
 * to another: trains are settled before the slots that name them.
 */
using Definitions.Game;

namespace Hollowmere.Server;

/// <summary>A new version of the content may lack what the player has. One missing row would keep the whole game from starting.</summary>
sealed class Vanished(GameServer server) : Life
{
    public override void Begin(Player player, InitialData records)
    {
        // Gives null for a missing record as well as for one of another type. The uses below pass
        // null on, so an area that the player has no record of is skipped.
        T? Record<T>(string name) where T : class => records.GetValueOrDefault(name) as T;

        Drop(Record<TrainsSessionData>("trains")?.Trains, train => Has<TrainDefinition>(train.DefinitionId));
        // The route and both loads are cleared together even if only one is unknown, so no load is
        // left for a route that is gone.
        foreach (var train in Record<TrainsSessionData>("trains")?.Trains ?? [])
            if (!Has(train.Route) || !Has(train.TrainLoad) || !Has(train.JobTrainLoad))
                (train.Route, train.TrainLoad, train.JobTrainLoad) = (default, default, default);
        Drop(Record<JobsSessionData>("jobs")?.Jobs, job =>
            Has<JobLocationDefinition>(job.JobLocationId) && Has<JobTypeDefinition>(job.JobType) && Has(job.RequiredArticle));
        Drop(Record<FactoriesSessionData>("factories")?.Factories, factory => Has<FactoryDefinition>(factory.DefinitionId));
        Drop(Record<ContractsSessionData>("contracts")?.ContractLists, list => Has<ContractListDefinition>(list.ContractListId));
        Drop(Record<ContractsSessionData>("contracts")?.Contracts, contract =>
            Has<ContractListDefinition>(contract.ContractListId) && contract.Conditions.TrueForAll(Has));
        // One unknown spot is enough to remove the whole map. A map without spots passes, since
        // TrueForAll is true for an empty list.
        Drop(Record<MapsSessionData>("maps")?.Maps, map => server.Definitions.Find<MapDefinition>(map.Id) is not null
            && map.Spots.TrueForAll(spot => Has<MapSpotDefinition>(spot.SpotId)));
        Drop(Record<DestinationsSessionData>("destinations")?.Destinations, stop => Has<DestinationDefinition>(stop.DefinitionId));
        Drop(Record<CityLoopSessionData>("city_loop")?.Buildings, house => Has<CityLoopBuildingDefinition>(house.DefinitionId));
        Drop(Record<LogisticsSessionData>("logistics_tracks")?.Tracks, track => Has<LogisticsTrackDefinition>(track.Id));
        // Needs the trains as the first Drop left them: a slot stays only if its train does.
        // Without a trains record, the slots all go.
        foreach (var track in Record<LogisticsSessionData>("logistics_tracks")?.Tracks ?? [])
            Drop(track.Slots, slot => Record<TrainsSessionData>("trains")?.Trains.Exists(train => train.InstanceId == slot.TrainId) == true);
        Drop(Record<CityLoopSessionData>("city_loop")?.Parcels, Has<CityLoopParcelDefinition>);
        // Only houses that are left get here. Level 9, where the content ends at 7, becomes 7, and
        // the 9 is not noted.
        foreach (var house in Record<CityLoopSessionData>("city_loop")?.Buildings ?? [])
            house.Level = Within<CityLoopPopulationIncomeDefinition>(house.Level);
        Drop(Record<MilestonesSessionData>("milestones")?.Milestones, track => Has<MilestoneDefinition>(track.MilestoneId));
        Drop(Record<CompetitionsSessionData>("competitions")?.Competitions, contest =>
            Has<PresentationDataDefinition>(contest.PresentationDataId));
        Drop(Record<GiftsSessionData>("gifts")?.Gifts, gift => Has<GiftTypeDefinition>(gift.Type));
        Drop(Record<WarehouseSessionData>("warehouse")?.Articles, Has);
        if (Record<WarehouseSessionData>("warehouse") is { } warehouse) warehouse.Level = Within<WarehouseLevelDefinition>(warehouse.Level);
        if (Record<PlayerSessionData>("player") is { } owner) owner.PlayerLevel = Within<PlayerLevelDefinition>(owner.PlayerLevel);
        if (Record<ShipSessionData>("ship_loop") is { } ship && !Has<ShipDefinition>(ship.DefinitionId)) ship.DefinitionId = 0;
    }

    bool Has<T>(int id) where T : DefinitionBase, ISingleKeyDefinition, new() => server.Definitions.Find<T>(id) is not null;

    /// <summary>The highest that there still is, in place of one that is gone.</summary>
    int Within<T>(int level) where T : DefinitionBase, ISingleKeyDefinition, new() =>
        Has<T>(level) ? level : server.Definitions.Get<T>()!.Max(static row => row.Key);

    bool Has(Article article) => Has<ArticleDefinition>(article.Id);
    bool Has(TrainLoad load) => load.IsEmpty() || Has(load.Article);

    /// <summary>
    /// Types other than these three pass, as their definition id is not looked up.
    /// </summary>
    bool Has(TrainRoute route) => route.RouteType switch
    {
        RouteCategory.Job => Has<JobLocationDefinition>(route.DefinitionId),
        RouteCategory.Destination => Has<DestinationDefinition>(route.DefinitionId),
        RouteCategory.LogisticsTrack => Has<LogisticsTrackDefinition>(route.DefinitionId),
        _ => true,
    };

    static void Drop<T>(List<T>? records, Predicate<T> isThere)
    {
        // A missing list counts as 0 removed, so nothing is logged.
        int gone = records?.RemoveAll(record => !isThere(record)) ?? 0;
        if (gone > 0) Log.Warning($"{gone} x {typeof(T).Name} belonged to nothing and is gone.", nameof(Vanished));
    }
}
