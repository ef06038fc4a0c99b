/*
 * Simulates two hours of town building in rounds of 30 seconds. The test first gets a sawmill, two
 * parcels and a house for each parcel; then each round collects and orders goods in Produce and
 * spends them on the houses in Upgrade. Buildings and upgrade tasks normally come from a server,
 * so BuyHouse and GiveTask send them with Receive. Refused commands are gathered in _refused,
 * which must be empty at the end, so each step checks with the models before it sends.
 */
using Hollowmere.Models.City;
using Hollowmere.Models.Factories;
using SQLite;

namespace Hollowmere.CoreTests.Model;

/// <summary>A town is built and supplied on the shipped content, by commands alone.</summary>
public sealed class FirstTownTests
{
    const int Sawmill = 1;
    const int Level = 8;

    /// <summary>
    /// Also the unit by which GiveTask changes its choice, so another value changes which tasks are
    /// given.
    /// </summary>
    static readonly TimeSpan Step = TimeSpan.FromSeconds(30);

    /// <summary>
    /// The first number of the stock is the warehouse level, here 5; the pairs after it are
    /// articles with their amounts.
    /// </summary>
    readonly TestGame _game = TestGame.NewPlayer(
        Given.Level(Level),
        Given.Stock(5, (Articles.Gold, 30_000), (Articles.Gems, 20), (Articles.BlueCityPlans, 60), (101, 300), (102, 200)));

    readonly List<string> _refused = [];
    /// <summary>
    /// The instance id given last. It is raised for each house, so the ids run from 1 without gaps.
    /// </summary>
    int _spawned;

    CityLoopModel City => _game.Model.Get<CityLoopModel>();
    FactoryModel Factories => _game.Model.Get<FactoryModel>();
    WarehouseModel Warehouse => _game.Model.Get<WarehouseModel>();

    [Fact]
    public void Houses_grow_with_what_the_sawmill_makes()
    {
        // Acquiring a factory that the player already has would be refused and recorded.
        if (Factories.GetFactory(Sawmill) is null) Send(new AcquireFactoryInput(Sawmill));
        // Both loops run over copies, since a purchase changes the collections they come from.
        foreach (var parcel in City.ParcelsForSale.Take(2).ToArray()) Send(new ParcelPurchaseData(parcel.Id));
        foreach (var parcel in City.Parcels.ToArray()) BuyHouse(parcel);

        for (var played = TimeSpan.Zero; played < TimeSpan.FromHours(2); played += Step)
        {
            _game.Pass(Step);
            Produce();
            Upgrade();
            _game.Dispatch();
        }

        Assert.Empty(_refused);
        Assert.Equal(4, City.GetPlacedBuildings().Count());
        Assert.All(City.GetPlacedBuildings(), building =>
            Assert.True(building.Level >= 3, $"{building.Definition.AssetName} {building.Level}"));
        // The population is kept twice, in the town and as an article in the warehouse, and the
        // two must not drift apart.
        Assert.Equal(City.Population, Warehouse.GetAmount(Articles.Population));
    }

    void BuyHouse(int parcel)
    {
        // Takes the first offer that is unlocked and affordable, and throws if there is none, so
        // the initial stock must last for a house on each parcel.
        var offer = City.GetBuildingsShopOffersForRegion(1).First(offer => offer.UnlockLevel <= Level && Warehouse.HasEnough(offer.Price));
        Send(new PurchaseBuildingData(offer.OfferId, parcel));
        // The purchase alone doesn't create the house. It arrives with this message, lies in the
        // stash, and only then can be moved to its parcel and get a task.
        _game.Receive("CityLoop:Building:Spawn", new
        {
            CityBuilding = new CityLoopBuildingSessionData { InstanceId = ++_spawned, DefinitionId = offer.BuildingDefinition.Id },
        });
        Send(new MoveBuildingFromStashData(parcel, _spawned));
        GiveTask(City.GetBuildingByInstanceId(_spawned)!);
    }

    void Produce()
    {
        var now = _game.Model.ServerTime;
        // Index 0 is asked again after each collection, because the next order moves up. The loop
        // ends at an unfinished order or when the product doesn't fit.
        while (Factories.GetFinishedProduct(Sawmill, 0, now) is { } order && Warehouse.CanAdd(order.Product))
            Send(new CollectProductInput(Sawmill, 0));

        var sawmill = Factories.GetFactory(Sawmill)!;
        // Orders at most one of each product per round, so no product takes all the slots. A
        // missing row means that level 8 doesn't unlock the product.
        foreach (var product in sawmill.Definition.Products)
            if (sawmill.Definition.GetProductForLevel(product.Id, Level) is { } row
                && sawmill.HasFreeSlot(now) && Warehouse.HasEnough(row.Articles))
                Send(new OrderProductInput(Sawmill, product.Id));
    }

    void Upgrade()
    {
        foreach (var building in City.GetPlacedBuildings().ToArray())
        {
            if (City.GetAvailableTask(building.InstanceId) is not { } task) continue;
            // Upgrades if the goods are there, otherwise swaps the task for another if that is
            // allowed now, otherwise waits. Only the first two use up the task, so only they go on
            // to GiveTask.
            if (Warehouse.HasEnough(task.RequiredArticles)) Send(new UpgradeBuildingData(building.InstanceId));
            else if (City.CanReplaceUpgradeTask(_game.Model.ServerTime)) Send(new ReplaceUpgradeTaskData(building.InstanceId));
            else continue;
            GiveTask(building);
        }
    }

    void Send(ICommandInputData input)
    {
        if (!_game.Run(input)) _refused.Add($"{_game.Model.ServerTime:T} {input}");
    }

    /// <summary>Plays the server's part: sends one of the tasks that lead to the next level.</summary>
    void GiveTask(CityLoopBuildingData building)
    {
        using var server = new SQLiteConnection(BuiltContent.Server, SQLiteOpenFlags.ReadOnly);
        // Rows with building 0 apply to each building, in addition to the building's own.
        var choices = server.Query<UpgradeRule>(
            "SELECT * FROM server_city_upgrade WHERE building_id IN (0, ?) AND level = ?", building.Definition.Id, building.Level + 1);
        // No rule for the next level means that the house can't grow further and gets no task.
        if (choices.Count == 0) return;

        // Counts the clock in steps of 30 seconds and takes the remainder, so with 3 choices
        // successive rounds give 0, 1, 2, 0. A replaced task thus differs from round to round,
        // without any chance in the test.
        var choice = choices[(int)(_game.Model.ServerTime.Ticks / Step.Ticks % choices.Count)];
        _game.Receive("CityLoop:Building:UpgradeTask", new
        {
            BuildingId = building.InstanceId,
            UpgradeTask = new CityBuildingUpgradeTask
            {
                AvailableFrom = _game.Model.ServerTime.AddSeconds(choice.Delay),
                RequiredArticles = JsonConvert.DeserializeObject<List<Article>>(choice.Articles)!,
                Reward = JsonConvert.DeserializeObject<Reward>(choice.Reward, BackendFacade.JsonSerializerSettings),
            },
        });
    }

    /// <summary>
    /// One row of server_city_upgrade. Articles and Reward hold JSON, and Delay is in seconds.
    /// </summary>
    sealed class UpgradeRule
    {
        [Column("articles")] public string Articles { get; set; } = "";
        [Column("delay")] public int Delay { get; set; }
        [Column("reward")] public string Reward { get; set; } = "";
    }
}
