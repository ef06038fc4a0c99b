/*
 * Builds a player's session data as a dictionary from section name to record, with entries made
 * from the rows of the game's definitions. Records fills most sections through All, which turns
 * each row of a table into one record; the methods below it build the larger ones. Times count
 * from the moment that the caller passes in, so the same definitions and moment give the same
 * contents. Each call of Records builds new lists.
 */
using Definitions;
using Hollowmere.Models;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.City;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Markets;
using Hollowmere.Models.Player;
using Hollowmere.Models.Regions;
using Hollowmere.Models.Trains;
using Hollowmere.Models.UnlockedContents;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.Benchmarks;

/// <summary>The records of a player who has everything that there is.</summary>
sealed class RichPlayer(GameDefinitions definitions, DateTime now)
{
    const int TrainsOfAKind = 4;
    /// <summary>
    /// Sets both the slots of a factory and its orders, so the two numbers stay equal.
    /// </summary>
    const int Orders = 6;
    const int Offers = 20;

    /// <summary>
    /// Jobs, market offers and building upgrades all use this one value, so a change here reaches
    /// all three.
    /// </summary>
    static readonly Reward Reward = new([new Article(Articles.Gold, 500), new Article(Articles.Xp, 20)]);

    /// <summary>
    /// Fleet gives several trains for one definition, so that section is flattened; with 10
    /// definitions it holds 40 trains. Parcels and buildings come from the same rows, so each
    /// parcel listed has its building.
    /// </summary>
    public Dictionary<string, object> Records() => new()
    {
        ["player"] = new PlayerSessionData
        {
            PlayerId = "1", PlayerLevel = 50, PlayerName = "Wren", Company = new CompanySessionData { Rank = 5 },
        },
        ["warehouse"] = new WarehouseSessionData
        {
            Level = 10, Articles = All<ArticleDefinition, Article>(article => new(article.Id, 100)),
        },
        ["trains"] = new TrainsSessionData
        {
            Trains = [.. All<TrainDefinition, IEnumerable<TrainSessionData>>(Fleet).SelectMany(trains => trains)],
        },
        ["jobs"] = new JobsSessionData { Jobs = All<JobLocationDefinition, JobSessionData>(Job) },
        ["destinations"] = new DestinationsSessionData
        {
            Destinations = All<DestinationDefinition, DestinationSessionData>(row =>
                new() { DefinitionId = row.Id, LocationId = row.LocationId, Level = 1 }),
        },
        ["factories"] = new FactoriesSessionData { Factories = All<FactoryDefinition, FactorySessionData>(Factory) },
        ["regions"] = new RegionsSessionData
        {
            Quests = All<RegionQuestDefinition, RegionQuestSessionData>(quest => new() { JobLocationId = quest.Key, Progress = 1 }),
        },
        ["markets"] = new MarketsSessionData { Markets = All<MarketDefinition, MarketSessionData>(Market) },
        ["boosts"] = new BoostsSessionData
        {
            Boosts = All<BoostDefinition, BoostSessionData>(boost =>
                new() { DefinitionId = boost.Id, StartsAt = now, ExpiresAt = now.AddHours(1) }),
        },
        ["unlocked_contents"] = new UnlockedContentsSessionData
        {
            UnlockedContents = All<UnlockedContentDefinition, UnlockedContentSessionData>(
                row => new() { DefinitionId = row.Id, UnlockedAt = now }),
        },
        ["city_loop"] = new CityLoopSessionData
        {
            Parcels = All<CityLoopParcelDefinition, int>(parcel => parcel.Id),
            Buildings = All<CityLoopParcelDefinition, CityLoopBuildingSessionData>(Building),
        },
    };

    /// <summary>
    /// Callers name both types, as the compiler cannot infer the row type from the function.
    /// Records keep the order of the rows, and an empty table gives an empty list. The exclamation
    /// mark only silences the compiler: a null table would still throw here.
    /// </summary>
    List<TRecord> All<TRow, TRecord>(Func<TRow, TRecord> record) where TRow : DefinitionBase, new() =>
        definitions.Get<TRow>()!.ConvertAll(row => record(row));

    /// <summary>
    /// Instance ids must differ across all trains. Numbers run from 1 to 4, so definition 1 gets 5
    /// to 8 and definition 2 gets 9 to 12. The multiplier must not be smaller than the count, or
    /// these ranges would overlap.
    /// </summary>
    IEnumerable<TrainSessionData> Fleet(TrainDefinition train) => Enumerable.Range(1, TrainsOfAKind)
        .Select(number => new TrainSessionData(train.Id * TrainsOfAKind + number, train.Id)
        {
            Route = new TrainRoute
            {
                RouteType = RouteCategory.Job, DefinitionId = 101, DepartureTime = now, ArrivalTime = now.AddMinutes(5)
            },
            JobTrainLoad = new TrainLoad(new Article(101, 20), false),
        });

    /// <summary>
    /// One job for each location, so the location's id is enough to make the job's id unique:
    /// location 7 gives "job-7".
    /// </summary>
    JobSessionData Job(JobLocationDefinition location) => new()
    {
        Id = $"job-{location.Id}",
        JobLocationId = location.Id,
        JobType = 1,
        Duration = 300,
        RequiredArticle = new Article(101, 100),
        Requirements = [new() { Type = TrainRequirement.Region, Value = 1 }],
        Reward = Reward,
    };

    /// <summary>
    /// Each order is for the factory's first product, so a definition without products would throw
    /// here.
    /// </summary>
    FactorySessionData Factory(FactoryDefinition factory) => new()
    {
        DefinitionId = factory.Id,
        SlotCount = Orders,
        ProductOrders = [.. Enumerable.Range(1, Orders)
            .Select(_ => new ProductOrder { Product = new Article(factory.Products[0].Id, 5), Level = 50 })],
    };

    /// <summary>
    /// Slots count from 1 to 20 and are all that tells the offers of a market apart.
    /// </summary>
    MarketSessionData Market(MarketDefinition market) => new()
    {
        Id = $"market-{market.Id}",
        DefinitionId = market.Id,
        Offers = [.. Enumerable.Range(1, Offers)
            .Select(slot => new MarketOfferSessionData { Slot = slot, Prices = [new(Articles.Gems, 5)], Reward = Reward })],
    };

    /// <summary>
    /// A parcel has just one building here, so its id can serve as the building's instance id, too.
    /// </summary>
    CityLoopBuildingSessionData Building(CityLoopParcelDefinition parcel) => new()
    {
        InstanceId = parcel.Id,
        DefinitionId = 1,
        ParcelNumber = parcel.Id,
        UpgradeTask = new CityBuildingUpgradeTask { AvailableFrom = now, RequiredArticles = [new(101, 20), new(201, 5)], Reward = Reward },
    };
}
