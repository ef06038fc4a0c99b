using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Regions;
using Newtonsoft.Json;

namespace Hollowmere.ServerTests;

/// <summary>A new company grows to level 10 by commands alone, and does everything once that a player can do until then.</summary>
public sealed class TenLevelsTests : IDisposable
{
    readonly InnerServer _server = new(null, "--test-clock");
    readonly TestClient _client = new();

    CityLoopModel City => _client.Model.Get<CityLoopModel>();
    WarehouseModel Warehouse => _client.Model.Get<WarehouseModel>();

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_new_company_reaches_level_10()
    {
        _client.Start(_server);
        Redeem("allaboard");
        Assert.False(_client.Model.Get<DailyRewardModel>().GetData()?.IsExpired(_client.ServerTime));

        var player = new SensiblePlayer(_client);
        for (int visits = 1; player.Level < 10; visits++)
        {
            Assert.True(visits < 20, $"still at level {player.Level}");
            player.Visit(TimeSpan.FromMinutes(10));
            if (visits % 6 == 0) player.Leave(TimeSpan.FromHours(3));
        }

        Assert.False(_client.Model.Get<DailyRewardModel>().GetData()?.IsValid(_client.ServerTime));
        Assert.Contains("product 201", player.Diary.Reached.Keys);
        Assert.True(_client.Model.Get<RegionModel>().GetQuest(101)!.IsClaimed);
        Assert.True(_client.Model.Get<UnlockedContentModel>().IsClaimed(102, out _));
        Assert.Contains(City.GetPlacedBuildings(), building => building.Level > 1);
        Rearrange();
        RefuseAllSorts();
        Assert.True(_client.Refusals.Count == 0, _server.Refused());
        Exports.Agree(_client, _server);
    }

    void Redeem(string code)
    {
        int gold = Warehouse.GetAmount(Articles.Gold);
        Assert.False(_client.Ask(new RedeemGiftCodeInput("NOSUCHCODE")));
        Assert.True(_client.Ask(new RedeemGiftCodeInput(code)));
        Assert.False(_client.Ask(new RedeemGiftCodeInput(code)));
        var gifts = new List<GiftData>();
        _client.Model.Get<GiftModel>().GetGifts(gifts, null, false);
        _client.Do(new ClaimGiftInput(Assert.Single(gifts).Id));
        _client.Sync();
        Assert.Equal(gold + 500, Warehouse.GetAmount(Articles.Gold));
    }

    /// <summary>Moves a house to a new parcel, turns it, puts a house into the stash and takes it back.</summary>
    void Rearrange()
    {
        int parcel = City.Parcels.FirstOrDefault(parcel => City.IsFree(parcel, 0));
        if (parcel == 0)
        {
            parcel = City.ParcelsForSale[0].Id;
            _client.Do(new ParcelPurchaseData(parcel));
        }
        var house = City.GetPlacedBuildings().First();
        int people = City.Population;
        _client.Do(new MoveBuildingToParcelData(parcel, house.InstanceId));
        _client.Do(new ChangeBuildingRotationData(house.InstanceId, 90));
        _client.Sync();
        Assert.Equal((parcel, 90, people), (house.ParcelNumber, house.Rotation, City.Population));

        var idle = City.GetPlacedBuildings().First(house => house.UpgradeTask is null);
        int home = idle.ParcelNumber;
        _client.Do(new MoveBuildingToStashData(idle.InstanceId));
        _client.Sync();
        Assert.True(City.Population < people);
        _client.Do(new MoveBuildingFromStashData(home, idle.InstanceId));
        _client.Sync();
        Assert.Equal(people, City.Population);
    }

    /// <summary>Tests that commands which the game refuses change nothing.</summary>
    void RefuseAllSorts()
    {
        var nonsense = new RandomPlayer(_client, seed: 5);
        for (int refused = 0; refused < 300;)
        {
            string before = Records();
            if (nonsense.Act()) continue;
            refused++;
            string after = Records();
            if (before != after) Assert.Equal(before, after);
        }
        _client.Sync();
    }

    string Records() =>
        JsonConvert.SerializeObject(_client.Model.Models.Select(model => model.Export()), BackendFacade.JsonSerializerSettings);
}
