/*
 * Checks a player's records against the definitions in Begin and changes them in place. Keep moves
 * unknown things into the table vanished and brings back those that are known again, Drop deletes
 * for good, and Within lowers a level and notes the former one. The table is read once, when the
 * object is created; then each Sort method handles one area of the records. Inside these methods
 * the order counts, since some checks rely on lists that earlier ones have cleaned.
 */
using Definitions.Game;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>
/// Removes from a player's records what the content no longer defines, because a row was deleted or a newer version of the game has played
/// the save. One missing row would keep the whole game from starting. What belongs to the player for good is kept in the save until the
/// content defines it again.
/// </summary>
sealed class UnknownContent(GameServer server) : Life
{
    public override void Begin(Player player, InitialData records) => new Possessions(server, player, records).Sort();
}

/// <summary>Compares one player's records with the content.</summary>
sealed class Possessions(GameServer server, Player player, InitialData records)
{
    /// <summary>
    /// Read before anything is put aside, so a record that vanishes in this run is not looked at
    /// again until a later one.
    /// </summary>
    readonly List<Row> _waiting = server.Save.Query<Row>("SELECT id, kind, json FROM vanished WHERE player = ?", player.Id);

    public void Sort()
    {
        SortTrains();
        SortJobs();
        SortPlaces();
        SortCity();
        SortGoods();
        SortLevels();
    }

    void SortTrains()
    {
        var trains = records.Of<TrainsSessionData>()?.Trains;
        // Trains come first: the slots further down are checked against those that remain,
        // including any taken back just now.
        Keep("train", trains, train => Has<TrainDefinition>(train.DefinitionId), static train =>
        {
            if (train.Route.RouteType == RouteCategory.LogisticsTrack) train.Route = default;  // another train may get its slot
        });
        // One unknown part clears the route and both loads together, so no load is left for a
        // route that is gone.
        foreach (var train in trains ?? [])
            if (!Has(train.Route) || !Has(train.TrainLoad) || !Has(train.JobTrainLoad))
                (train.Route, train.TrainLoad, train.JobTrainLoad) = (default, default, default);
        var tracks = records.Of<LogisticsSessionData>()?.Tracks;
        Drop(tracks, track => Has<LogisticsTrackDefinition>(track.Id));
        // A slot whose train was put aside above goes too. Without a list of trains the left side
        // is null, which does not equal true, so the slots are all removed.
        foreach (var track in tracks ?? []) Drop(track.Slots, slot => trains?.Exists(train => train.InstanceId == slot.TrainId) == true);
    }

    void SortJobs()
    {
        var jobs = records.Of<JobsSessionData>()?.Jobs;
        // A job of an event would otherwise come back after the event.
        Drop(jobs, job => Has<JobLocationDefinition>(job.JobLocationId) || job.ExpiresAt == default);
        // After the Drop above, only jobs without an expiry can still have an unknown location, so
        // only they are stored.
        Keep("job", jobs, job => Has<JobLocationDefinition>(job.JobLocationId));
        Drop(jobs, job => Has<JobTypeDefinition>(job.JobType) && Has(job.RequiredArticle));                // NewJobs sends others
        var contracts = records.Of<ContractsSessionData>();
        Drop(contracts?.ContractLists, list => Has<ContractListDefinition>(list.ContractListId));
        Drop(contracts?.Contracts, contract => Has<ContractListDefinition>(contract.ContractListId) && contract.Conditions.TrueForAll(Has));
        Drop(records.Of<MilestonesSessionData>()?.Milestones, track => Has<MilestoneDefinition>(track.MilestoneId));
        Drop(records.Of<CompetitionsSessionData>()?.Competitions, contest =>
            Has<PresentationDataDefinition>(contest.PresentationDataId));
    }

    void SortPlaces()
    {
        var maps = records.Of<MapsSessionData>()?.Maps;
        Keep("map", maps, map => server.Definitions.Find<MapDefinition>(map.Id) is not null);
        // Must follow Keep. An unknown map has been stored by now, while a known map with even one
        // unknown spot is deleted whole; the other way round, an unknown map could be deleted
        // before it was stored.
        Drop(maps, map => map.Spots.TrueForAll(spot => Has<MapSpotDefinition>(spot.SpotId)));
        Keep("destination", records.Of<DestinationsSessionData>()?.Destinations, stop => Has<DestinationDefinition>(stop.DefinitionId));
        Keep("factory", records.Of<FactoriesSessionData>()?.Factories, factory => Has<FactoryDefinition>(factory.DefinitionId));
        if (records.Of<ShipSessionData>() is { } ship && !Has<ShipDefinition>(ship.DefinitionId)) ship.DefinitionId = 0;
    }

    void SortCity()
    {
        var city = records.Of<CityLoopSessionData>();
        // The parcel number is changed before the house is written to the table, so on its return
        // it claims no parcel.
        Keep("house", city?.Buildings, house => Has<CityLoopBuildingDefinition>(house.DefinitionId),
            static house => house.ParcelNumber = CityLoopBuildingSessionData.Stash);
        Keep("parcel", city?.Parcels, Has<CityLoopParcelDefinition>);
        // Runs after Keep, so a house that was just taken back has its level checked as well.
        foreach (var house in city?.Buildings ?? [])
            house.Level = Within<CityLoopPopulationIncomeDefinition>($"house {house.InstanceId}", house.Level);
    }

    void SortGoods()
    {
        Keep("gift", records.Of<GiftsSessionData>()?.Gifts, gift => Has<GiftTypeDefinition>(gift.Type));
        Keep("article", records.Of<WarehouseSessionData>()?.Articles, Has);
    }

    void SortLevels()
    {
        if (records.Of<WarehouseSessionData>() is { } warehouse)
            warehouse.Level = Within<WarehouseLevelDefinition>("warehouse", warehouse.Level);
        if (records.Of<PlayerSessionData>() is { } owner) owner.PlayerLevel = Within<PlayerLevelDefinition>("player", owner.PlayerLevel);
    }

    /// <summary>
    /// Takes back first, then puts aside. The kind is the key of the stored rows: under a changed
    /// kind, the old ones would no longer be found. Without a list nothing happens, and the rows
    /// stay in the table.
    /// </summary>
    void Keep<T>(string kind, List<T>? owned, Predicate<T> isThere, Action<T>? leave = null) where T : notnull
    {
        if (owned is null) return;
        // A row that cannot be read as T, or is still unknown, stays in the table for a later
        // start.
        foreach (var row in _waiting.Where(row => row.Kind == kind))
            if (WireJson.Read(JToken.Parse(row.Json), typeof(T)) is T known && isThere(known)) TakeBack(row, known, owned);
        foreach (var gone in owned.FindAll(one => !isThere(one))) PutAside(kind, gone, leave);
        // Asks isThere again, so leave must not change what it reads; otherwise a record could be
        // stored and also stay in the list.
        owned.RemoveAll(one => !isThere(one));
    }

    bool Has<T>(int id) where T : DefinitionBase, ISingleKeyDefinition, new() => server.Definitions.Find<T>(id) is not null;

    /// <summary>
    /// Returns the highest level that still exists, in place of one that is gone. The former level is noted, and comes back with the
    /// content.
    /// </summary>
    int Within<T>(string whose, int level) where T : DefinitionBase, ISingleKeyDefinition, new()
    {
        string note = $"vanished level of {whose}";
        // Level 50 with content up to 40 returns 40 and notes 50. Once 50 is defined, the greater
        // of level 40 and the note is 50, which is returned, and the note goes back to 0.
        int reached = Math.Max(level, (int)player.Notes[note]),
            there = Has<T>(reached) ? reached : server.Definitions.Get<T>()!.Max(static row => row.Key);
        if (there != level || there != reached) player.Notes[note] = there == reached ? 0 : reached;
        return there;
    }

    bool Has(Article article) => Has<ArticleDefinition>(article.Id);
    bool Has(TrainLoad load) => load.IsEmpty() || Has(load.Article);

    bool Has(TrainRoute route) => route.RouteType switch
    {
        RouteCategory.Job => Has<JobLocationDefinition>(route.DefinitionId),
        RouteCategory.Destination => Has<DestinationDefinition>(route.DefinitionId),
        RouteCategory.LogisticsTrack => Has<LogisticsTrackDefinition>(route.DefinitionId),
        _ => true,
    };

    void PutAside<T>(string kind, T gone, Action<T>? leave) where T : notnull
    {
        leave?.Invoke(gone);
        string json = WireJson.Write(gone);
        server.Save.Execute("INSERT INTO vanished (player, kind, json) VALUES (?, ?, ?)", player.Id, kind, json);
        Log.Warning(
            $"Nothing is known of a {kind} any more. It waits for a version of the game that knows it: {json}", nameof(UnknownContent));
    }

    void TakeBack<T>(Row row, T known, List<T> owned)
    {
        owned.Add(known);
        server.Save.Execute("DELETE FROM vanished WHERE id = ?", row.Id);
        Log.Warning($"A {row.Kind} is known again: {row.Json}", nameof(UnknownContent));
    }

    static void Drop<T>(List<T>? records, Predicate<T> isThere)
    {
        int gone = records?.RemoveAll(record => !isThere(record)) ?? 0;
        if (gone > 0) Log.Warning($"{gone} x {typeof(T).Name} belonged to nothing and is gone.", nameof(UnknownContent));
    }

    sealed class Row
    {
        [Column("id")] public int Id { get; set; }
        [Column("kind")] public string Kind { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
