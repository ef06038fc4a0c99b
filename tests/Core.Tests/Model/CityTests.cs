using Hollowmere.Models;
using Hollowmere.Models.City;
using Hollowmere.Models.Player;
using Hollowmere.Models.Regions;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.CoreTests.Model;

[Collection("application")]
public sealed class CityTests
{
    const int Planks = 201;
    const int Cottage = 1;

    readonly TestGame _game = NewGame(isOpen: true);

    CityLoopModel City => _game.Model.Get<CityLoopModel>();
    WarehouseModel Warehouse => _game.Model.Get<WarehouseModel>();

    [Fact]
    public void Land_is_sold_in_waves()
    {
        Assert.Equal([3, 4], City.ParcelsForSale.Select(parcel => parcel.Id));
        _game.Refuse(new ParcelPurchaseData(3));
        Warehouse.Add([new Article(Articles.Gold, 1500), new Article(Articles.BlueCityPlans, 7)]);
        _game.Refuse(new ParcelPurchaseForGemsData(3));
        Assert.True(_game.Run(new ParcelPurchaseData(3)));
        _game.Refuse(new ParcelPurchaseData(3));
        Assert.Equal(1, City.CurrentParcelWave);

        Assert.True(_game.Run(new ParcelPurchaseData(4)));
        Assert.Equal(2, City.CurrentParcelWave);
        Assert.Equal([5], City.ParcelsForSale.Select(parcel => parcel.Id));
        Assert.Equal((0, 0), (Warehouse.GetAmount(Articles.Gold), Warehouse.GetAmount(Articles.BlueCityPlans)));
    }

    [Fact]
    public void The_first_wave_lasts_until_the_quest_is_claimed()
    {
        var game = NewGame(isOpen: false, parcels: [1, 2, 3, 4]);
        var city = game.Model.Get<CityLoopModel>();
        Assert.Equal(1, city.CurrentParcelWave);
        game.Receive("Region:Quest:Change", new { Quest = new { JobLocationId = RegionQuestConsts.TrainDeconstruct, Milestone = 1, Progress = 1 } });
        city.RefreshCurrentParcelWave();
        Assert.Equal(2, city.CurrentParcelWave);
        Assert.Contains(game.Dispatch(), evt => evt is CityEvents.OnParcelWaveChanged { CurrentParcelWave: 2 });
    }

    [Fact]
    public void A_bought_building_comes_from_the_server_and_brings_people_once_it_stands()
    {
        Warehouse.Add(new Article(Articles.Gold, 300));
        Assert.True(_game.Run(new PurchaseBuildingData(OfferId: 1, Parcel: 1)));
        _game.Refuse(new PurchaseBuildingData(OfferId: 1, Parcel: 1));
        _game.Refuse(new PurchaseBuildingData(OfferId: 99, Parcel: 1));
        Assert.Equal((3, 0), (City.GetOfferById(1)!.AvailableCount, City.GetCityBuildings().Count));

        Spawn(id: 7, parcel: CityLoopBuildingData.Stash);
        Spawn(id: 8, parcel: 2);
        Assert.Equal(10, Warehouse.GetAmount(Articles.Population));

        _game.Refuse(new MoveBuildingFromStashData(Parcel: 2, BuildingId: 7));
        _game.Refuse(new MoveBuildingFromStashData(Parcel: 3, BuildingId: 7));
        Assert.True(_game.Run(new MoveBuildingFromStashData(Parcel: 1, BuildingId: 7)));
        _game.Refuse(new MoveBuildingFromStashData(Parcel: 1, BuildingId: 7));
        Assert.Equal(20, City.Population);

        _game.Refuse(new MoveBuildingToParcelData(Parcel: 2, BuildingId: 7));
        Assert.True(_game.Run(new MoveBuildingToStashData(8)));
        _game.Refuse(new MoveBuildingToStashData(8));
        Assert.True(_game.Run(new MoveBuildingToParcelData(Parcel: 2, BuildingId: 7)));
        Assert.True(_game.Run(new ChangeBuildingRotationData(BuildingId: 7, Rotation: 270)));
        var building = City.GetBuildingByInstanceId(7)!;
        Assert.Equal((2, 270, 10), (building.ParcelNumber, building.Rotation, City.Population));
    }

    [Fact]
    public void A_building_grows_with_its_tasks()
    {
        Spawn(id: 7, parcel: 1, level: 4);
        _game.Refuse(new UpgradeBuildingData(7));
        GiveTask(minutes: 60);
        _game.Refuse(new UpgradeBuildingData(7));
        _game.Refuse(new MoveBuildingToStashData(7));
        _game.Refuse(new SpeedUpUpgradeTaskData(7));
        Warehouse.Add([new Article(Articles.Gems, 13), new Article(Planks, 9)]);
        Assert.True(_game.Run(new SpeedUpUpgradeTaskData(7)));
        _game.Refuse(new UpgradeBuildingData(7));
        _game.Refuse(new UpgradeBuildingForGemsData(7));

        Warehouse.Add(new Article(Articles.Gems, 1));
        _game.Dispatch();
        Assert.True(_game.Run(new UpgradeBuildingForGemsData(7)));
        Assert.Contains(_game.Dispatch(), evt => evt is CityModelEvents.OnBuildingLeveledUp { BuildingInstanceId: 7 });
        Assert.Equal((5, 50), (City.GetBuildingByInstanceId(7)!.Level, City.Population));

        GiveTask(minutes: 0);
        Warehouse.Add(new Article(Planks, 10));
        Assert.True(_game.Run(new UpgradeBuildingData(7)));
        Assert.Equal(0, Warehouse.GetAmount(Planks));
        Assert.Contains(_game.Dispatch(), evt => evt is CityModelEvents.OnBuildingUpgraded { BuildingInstanceId: 7 });
    }

    [Fact]
    public void An_upgrade_task_can_be_replaced_for_time_gems_or_a_video()
    {
        Spawn(id: 7, parcel: 1);
        GiveTask(minutes: 0);
        Assert.True(_game.Run(new ReplaceUpgradeTaskData(7)));
        _game.Refuse(new ReplaceUpgradeTaskData(7));
        Assert.False(City.CanReplaceUpgradeTask(TestGame.Start.AddMinutes(30)));
        Assert.True(City.CanReplaceUpgradeTask(TestGame.Start.AddMinutes(30).AddTicks(1)));

        GiveTask(minutes: 0);
        Assert.True(_game.Run(new ReplaceUpgradeTaskInstantlyData(7, Articles.VideoReward)));
        GiveTask(minutes: 0);
        _game.Refuse(new ReplaceUpgradeTaskInstantlyData(7, Articles.VideoReward));
        _game.Refuse(new ReplaceUpgradeTaskInstantlyData(7, Articles.Gems));
        Warehouse.Add(new Article(Articles.Gems, 3));
        Assert.True(_game.Run(new ReplaceUpgradeTaskInstantlyData(7, Articles.Gems)));
    }

    void Spawn(int id, int parcel, int level = 1) => _game.Receive("CityLoop:Building:Spawn", new
    {
        CityBuilding = new CityLoopBuildingSessionData { InstanceId = id, DefinitionId = Cottage, ParcelNumber = parcel, Level = level }
    });

    void GiveTask(int minutes) => _game.Receive("CityLoop:Building:UpgradeTask", new
    {
        BuildingId = 7,
        UpgradeTask = new CityBuildingUpgradeTask { AvailableFrom = TestGame.Start.AddMinutes(minutes), RequiredArticles = [new(Planks, 10)] }
    });

    static TestGame NewGame(bool isOpen, params int[] parcels) => new(
        ("player", new PlayerSessionData { PlayerLevel = 6 }),
        ("warehouse", new WarehouseSessionData { Level = 1 }),
        ("regions", new RegionsSessionData
        {
            Quests = isOpen ? [new() { JobLocationId = RegionQuestConsts.TrainDeconstruct, Milestone = 1, Progress = 1 }] : []
        }),
        ("city_loop", new CityLoopSessionData { Parcels = parcels.Length > 0 ? [.. parcels] : [1, 2] }));
}
