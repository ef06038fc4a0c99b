using Hollowmere.Models.BonusCoins;
using Hollowmere.Models.Containers;
using Hollowmere.Models.Dispatchers;
using Hollowmere.Models.Markets;
using Hollowmere.Models.Session;

namespace Hollowmere.ServerTests;

/// <summary>Tests the shop over some weeks, with a player of level 12.</summary>
public sealed class ShopTests : IDisposable
{
    const int MovingIn = 3, Cottage = 4, OldKettle = 4, EmberQueen = 21001, EmberQueenEngine = 110,
        ThunderRam = 21002, KeyRing = 21003, MorningPost = 21006, WelcomeBack = 21012,
        BeeLine = 21053, NewBoiler = 21057, UpTheValley = 21010, Patience = 21055, PatienceLater = 21056,
        LuckyFive = 21014, LuckyCase = 21042, LuckyBox = 9, ADayForFifteenGems = 2, Inspector = 21051,
        ValeBox = 21004, Keys = 2000,
        MoorBoard = 220, Honey = 115, ADayOnTheLine = 21008;

    /// <summary>The id of a gift that waits for the player.</summary>
    const string Engine = "engine";

    static readonly string Customer = $$$"""
        {
          "player": { "PlayerLevel": 12 },
          "warehouse": { "Level": 4, "Articles": [
            { "Id": {{{Articles.Gems}}}, "Amount": 1000 }, { "Id": {{{Articles.Keys}}}, "Amount": {{{Keys}}} }, { "Id": {{{Articles.Xp}}}, "Amount": 1000000 }
          ] },
          "trains": { "Trains": [
            { "InstanceId": 1, "DefinitionId": 204, "Level": 1, "Region": 2 }, { "InstanceId": 2, "DefinitionId": 106, "Level": 1, "Region": 1 }
          ] },
          "gifts": { "Gifts": [{
            "Id": "{{{Engine}}}", "Type": 1, "AvailableTo": "2099-12-31T00:00:00Z",
            "Reward": { "Items": [{ "Id": {{{(int)Definitions.ItemCategory.Train}}}, "Value": {{{EmberQueenEngine}}}, "Amount": 1 }] }
          }] },
          "bonus_coins": { "BalanceAmount": 8 },
          "markets": { "Markets": [{ "Id": "coins", "DefinitionId": 1, "Offers": [{
            "Id": "keys", "Slot": 1, "AvailabilityCount": -1, "Prices": [{ "Id": {{{Articles.OrvelCoins}}}, "Amount": 5 }],
            "Reward": { "Items": [{ "Id": 8, "Value": {{{Articles.Keys}}}, "Amount": 3 }] }
          }, {
            "Id": "engine", "Slot": 2, "AvailabilityCount": 1, "Prices": [{ "Id": {{{Articles.Keys}}}, "Amount": 5 }],
            "Reward": { "Items": [{ "Id": {{{(int)Definitions.ItemCategory.Train}}}, "Value": {{{EmberQueenEngine}}}, "Amount": 1 }] }
          }] }] }
        }
        """;

    readonly string _playerFile = Path.GetTempFileName();
    readonly InnerServer _server;
    TestClient _client = new();

    public ShopTests()
    {
        File.WriteAllText(_playerFile, Customer);
        _client.Start(_server = new(null, "--test-clock", $"--player={_playerFile}"));
    }

    [Fact]
    public void An_offer_of_a_level_comes_once_and_another_with_every_round()
    {
        Assert.Null(Running(ThunderRam));
        _client.Do(new BuySpecialOfferCommandInput(MovingIn, Cottage));
        Restart();
        Assert.True(Model<ShopModel>().IsSpecialOfferPurchased(MovingIn, Cottage));

        var first = WaitFor(KeyRing);
        while (_client.Try(new BuySpecialOfferCommandInput(KeyRing, KeyRing))) { }
        Assert.Equal(2, first.PurchaseCount);
        Restart();
        Assert.Null(Running(KeyRing));

        Assert.Equal(first.ExpiresAt.AddDays(14), WaitFor(KeyRing).ExpiresAt);
        Assert.Null(Running(MovingIn));
    }

    [Fact]
    public void An_engine_that_the_player_has_is_not_offered()
    {
        _client.Sync();
        Assert.NotNull(Running(EmberQueen));
        Assert.Null(Running(OldKettle));
    }

    [Fact]
    public void An_engine_that_is_won_elsewhere_leaves_the_shop()
    {
        ICommandInputData[] purchases =
            [new BuySpecialOfferImmediateCommandInput(EmberQueen, EmberQueen),
                new PurchaseMarketOfferImmediateData("coins", 2, Articles.Keys)];
        Agree();
        Assert.True(IsSold(EmberQueen));
        Assert.All(purchases, purchase => Assert.False(_client.Model.CommandProcessor.Validate(purchase).IsFail));
        _client.Do(new ClaimGiftInput(Engine));
        Agree();
        Assert.False(IsSold(EmberQueen));
        Assert.All(purchases, purchase => Assert.True(_client.Model.CommandProcessor.Validate(purchase).IsFail));
    }

    [Fact]
    public void Nobody_pays_for_a_place_that_his_level_has_opened_or_for_the_boiler_of_an_engine_that_he_lacks()
    {
        Agree();
        Assert.True(IsSold(BeeLine));
        _client.Do(new PlayerLevelUpInput());
        Agree();
        Assert.False(IsSold(BeeLine));

        _client.Do(new PlayerLevelUpInput());
        for (int day = 0; day < 28; day++)
        {
            _client.Wait(TimeSpan.FromDays(1));
            Assert.False(IsSold(NewBoiler));
        }
    }

    [Fact]
    public void The_retired_inspector_comes_only_when_the_next_regular_dispatcher_costs_more()
    {
        while (Model<PlayerModel>().Level < 39) _client.Do(new PlayerLevelUpInput());
        for (int day = 0; day < 28; day++)
        {
            _client.Wait(TimeSpan.FromDays(1));
            Assert.False(IsSold(Inspector));
        }
        while (Model<DispatcherModel>().GetNextPermanent(ContentCategory.Regular) is { Level: <= 5 })
            _client.Do(new PermanentDispatcherUpgradeInput(ContentCategory.Regular, Articles.Gems));
        WaitFor(Inspector);
    }

    [Fact]
    public void Who_has_bought_the_way_to_a_good_gets_work_for_it_and_nobody_else()
    {
        bool IsHoneyWanted()
        {
            for (int hour = 0; hour < 20; hour++)
            {
                if (Model<JobModel>().GetJobByJobLocationId(MoorBoard)!.ArticleId == Honey) return true;
                _client.Do(new ReplaceJobInput(MoorBoard));
                _client.Wait(TimeSpan.FromHours(1));
                Agree();
            }
            return false;
        }

        Agree();
        Assert.False(IsHoneyWanted());
        _client.Do(new BuySpecialOfferCommandInput(BeeLine, BeeLine));
        Assert.True(IsHoneyWanted());
    }

    [Fact]
    public void Only_one_who_was_long_away_is_welcomed_back()
    {
        Restart(awayForDays: 20);
        Restart(awayForDays: 20);
        Assert.Null(Running(WelcomeBack));
        Restart(awayForDays: 31);
        Assert.NotNull(Running(WelcomeBack));
        Restart(awayForDays: 2);
        Assert.Null(Running(WelcomeBack));
    }

    /// <summary>A game that is left open restarts by itself each night.</summary>
    [Fact]
    public void Who_leaves_the_game_open_is_away_until_he_comes_back_to_it()
    {
        Restart();
        _client.Do(new GameSleepInputData());
        Agree();
        var before = Model<GameModel>().LastLoginAt;
        for (int week = 0; week < 5; week++)
        {
            _client.Wait(TimeSpan.FromDays(7));
            _client.Dispose();
            _client = new();
            _client.Start(_server);
            Assert.InRange(Model<GameModel>().LastLoginAt, before, before.AddMinutes(1));
        }
        Assert.Null(Running(WelcomeBack));
        _client.Do(new GameWakeUpInputData());
        Agree();
        Assert.NotNull(Running(WelcomeBack));
        Restart();
        Assert.InRange(_client.ServerTime - Model<GameModel>().LastLoginAt, TimeSpan.Zero, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void The_lucky_case_holds_once_each_engine_that_one_lacks_and_who_has_them_all_is_offered_none()
    {
        WaitFor(LuckyFive);
        var all = _client.Model.Definitions.Get<ContainerDefinition>(LuckyBox).SpecificTrains;
        var inside = Model<ContainerModel>().GetRemainingTrains(LuckyBox).ToList();
        var owned = Model<TrainModel>().Export().Trains.Select(static train => train.DefinitionId).ToList();
        for (int left = inside.Count - 1; left >= 0; left--)
        {
            _client.Do(new BuySpecialOfferImmediateCommandInput(LuckyFive, LuckyCase));
            Restart();
            Assert.Equal(left > 0 ? left : all.Count, Model<ContainerModel>().GetRemainingTrains(LuckyBox).Count());
        }
        var won = Model<TrainModel>().Export().Trains.Select(static train => train.DefinitionId).Except(owned);
        Assert.Equal(all.Except(owned).Order(), won.Order());
        Assert.Null(Running(LuckyFive));
        for (int day = 0; day < 28; day++)
        {
            _client.Wait(TimeSpan.FromDays(1));
            Assert.Null(Running(LuckyFive));
        }
    }

    [Fact]
    public void A_box_of_a_region_that_one_has_left_brings_no_engine_twice_before_he_has_all_of_its_rank()
    {
        var all = _client.Model.Definitions.Get<TrainDefinition>()!;
        for (int i = 0; i < 20; i++)
        {
            var owned = Model<TrainModel>().Export().Trains.Select(static train => train.DefinitionId).ToHashSet();
            _client.Do(new BuyContainerInput(ValeBox, 1));
            Agree();
            int won = Model<TrainModel>().Export().Trains.MaxBy(static train => train.InstanceId)!.DefinitionId;
            var engine = all.Find(train => train.Id == won)!;
            Assert.True(!owned.Contains(won) || all.TrueForAll(train =>
                train.Region != engine.Region || train.RarityId != engine.RarityId || train.IsReward || owned.Contains(train.Id)));
        }
    }

    [Fact]
    public void An_engine_that_is_won_elsewhere_leaves_the_lucky_case()
    {
        var offer = WaitFor(LuckyFive);
        List<int> inside = [.. Model<ContainerModel>().GetRemainingTrains(LuckyBox)], lacked = inside;
        while (lacked.Count == inside.Count)
        {
            _client.Do(new BuyContainerInput(ValeBox, 1));
            Agree();
            lacked = inside.FindAll(train => !Model<TrainModel>().Contains(train));
        }
        Assert.Equal(lacked, Model<ContainerModel>().GetRemainingTrains(LuckyBox));
        var refilled = Model<ShopModel>().GetSpecialOfferById(LuckyFive)!;
        Assert.Equal((offer.PurchaseCount + 1, offer.ExpiresAt), (refilled.PurchaseCount, refilled.ExpiresAt));
    }

    [Fact]
    public void A_subscription_brings_its_gifts_day_by_day_and_all_that_one_has_missed_together()
    {
        WaitFor(MorningPost);
        _client.Do(new BuySpecialOfferCommandInput(MorningPost, MorningPost));
        Agree();
        Assert.Equal([(1, 1)], Deliveries());

        Restart(awayForDays: 2);
        Assert.Equal([(1, 1), (3, 2)], Deliveries());
        Restart(awayForDays: 10);
        Assert.Equal([(1, 1), (3, 2), (7, 4)], Deliveries());
        var daily = _client.Model.Definitions.Get<OfferSpecialPackDefinition>(MorningPost).SubscriptionReward[0];
        Assert.Equal([1, 2, 4], Model<GiftModel>().Export().Gifts.Where(static gift => gift.Id != Engine)
            .Select(gift => gift.Reward.Where(item => item.Value == daily.Value).Sum(item => item.Amount) / daily.Amount).Order());
    }

    [Theory]
    [InlineData(6, true)]                                                // all paid packs were bought, and the prize after them is free
    [InlineData(5, false)]
    public void A_prize_to_which_one_has_paid_his_way_comes_also_when_the_offer_has_ended(int stops, bool isEarned)
    {
        var journey = WaitFor(UpTheValley);
        foreach (var stop in journey.Packs.Take(stops)) _client.Do(new BuySpecialOfferCommandInput(UpTheValley, stop.DefinitionId));
        Restart(awayForDays: 11);

        var gifts = new List<GiftData>();
        Model<GiftModel>().GetGifts(
            gifts, static gift => gift.Metadata is LeftoverGiftMetadata { SpecialOfferId: UpTheValley }, includeUnavailable: true);
        var prize = Model<ShopModel>().ScaleRewardByPlayerRegion(journey.Packs[^1].Definition.Reward);
        Assert.Equal(isEarned ? [prize] : [], gifts.Select(static gift => gift.Reward));
    }

    [Fact]
    public void A_prize_to_which_one_has_paid_his_way_waits_while_the_game_sleeps_into_the_next_round()
    {
        var journey = WaitFor(UpTheValley);
        foreach (var stop in journey.Packs.SkipLast(1)) _client.Do(new BuySpecialOfferCommandInput(UpTheValley, stop.DefinitionId));
        Agree();
        _client.Wait(TimeSpan.FromDays(28));
        Restart();

        var gifts = new List<GiftData>();
        Model<GiftModel>().GetGifts(
            gifts, static gift => gift.Metadata is LeftoverGiftMetadata { SpecialOfferId: UpTheValley }, includeUnavailable: true);
        Assert.Single(gifts);
        Assert.Equal(0, Assert.IsType<SpecialOfferData>(Running(UpTheValley)).PurchaseCount);
    }

    [Fact]
    public void The_pack_that_comes_later_comes_also_to_who_is_late_in_a_round_and_has_bought_the_first()
    {
        var round = WaitFor(Patience);
        Restart(awayForDays: 16);
        WaitFor(Patience);
        _client.Do(new BuySpecialOfferCommandInput(Patience, Patience));
        var late = Running(Patience)!;
        Assert.True(late.ExpiresAt > round.ExpiresAt);
        Assert.True(late.GetShownFrom(late.GetPack(PatienceLater)!) < late.ExpiresAt.AddDays(-1));
    }

    [Fact]
    public void Packs_that_come_hours_apart_leave_time_for_all_of_them_to_who_is_late_in_a_round()
    {
        WaitFor(ADayOnTheLine);
        Restart(awayForDays: 8);
        Assert.True(WaitFor(ADayOnTheLine).ExpiresAt > _client.ServerTime.AddDays(1));
    }

    [Fact]
    public void Nothing_is_sold_while_the_next_offers_are_on_their_way()
    {
        const string Daily = "daily";
        var gift = new PurchaseMarketOfferData(Daily, 1, Articles.Free);
        _client.Wait(TimeSpan.FromDays(1));
        _client.Do(new RefreshMarketData(Daily));
        Assert.False(_client.Try(gift));
        Agree();
        Assert.True(_client.Try(gift));
        Agree();
    }

    [Fact]
    public void What_was_bought_still_has_to_wait_when_a_level_brings_more_offers()
    {
        const string Boosts = "boosts";
        MarketData ShopAt(int level)
        {
            while (Model<PlayerModel>().Level < level) _client.Do(new PlayerLevelUpInput());
            Agree();
            return Model<MarketModel>().GetById(Boosts)!;
        }

        int offers = ShopAt(level: 17).Offers.Count;
        _client.Do(new PurchaseMarketOfferData(Boosts, 1, Articles.Gems));
        var grown = ShopAt(level: 18);
        Assert.True(grown.Offers.Count > offers);
        Assert.Equal([1], grown.Offers.Where(offer => !offer.IsPurchasable(_client.ServerTime)).Select(offer => offer.Slot));
    }

    [Fact]
    public void Bonus_coins_buy_once_and_only_while_they_last()
    {
        var coins = Model<BonusCoinsModel>();
        for (int purchase = 0; purchase < 2; purchase++)
        {
            _client.Do(new PurchaseMarketOfferImmediateData("coins", 1, Articles.OrvelCoins));
            Assert.True(coins.HasPendingTransaction);
            Agree();
            Assert.False(coins.HasPendingTransaction);
        }
        Assert.Equal((3, Keys), (coins.BalanceAmount, Model<WarehouseModel>().GetAmount(Articles.Keys)));
        string paid = Assert.Single(coins.Export().Transactions).TransactionId;

        Restart();
        _client.Do(new ConsumeTransactionData(paid));
        _client.Try(new ConsumeTransactionData(paid));
        Restart();
        Assert.False(_client.Try(new ConsumeTransactionData(paid)));
        Assert.Equal(Keys + 3, Model<WarehouseModel>().GetAmount(Articles.Keys));
    }

    [Fact]
    public void Spent_gems_bring_bonus_coins_and_the_rest_counts_for_the_next()
    {
        foreach (int balance in (int[])[9, 11])
        {
            _client.Do(new TemporaryDispatcherHireInput(ADayForFifteenGems));
            Agree();
            Assert.Equal(balance, Model<BonusCoinsModel>().BalanceAmount);
            Restart();
        }
    }

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
        File.Delete(_playerFile);
    }

    T Model<T>() where T : ModelBase => _client.Model.Get<T>();

    bool IsSold(int offerId)
    {
        List<SpecialOfferData> sold = [];
        Model<ShopModel>().GetAvailableSpecialOffers(sold, _client.ServerTime);
        return sold.Exists(offer => offer.Definition.Id == offerId);
    }

    SpecialOfferData? Running(int offerId) =>
        Model<ShopModel>().GetSpecialOfferById(offerId) is { } offer && offer.IsAvailableForPurchase(_client.ServerTime) ? offer : null;

    SpecialOfferData WaitFor(int offerId)
    {
        for (int day = 0; day < 28 && Running(offerId) is null; day++) _client.Wait(TimeSpan.FromDays(1));
        Agree();
        return Assert.IsType<SpecialOfferData>(Running(offerId));
    }

    /// <summary>Returns the last day of each delivery, and how many days it covers.</summary>
    IEnumerable<(int, int)> Deliveries() => Model<GiftModel>().Export().Gifts
        .Select(gift => gift.Metadata).OfType<GiftMetadataEnvelope<SubscriptionGiftMetadata>>()
        .Select(gift => (gift.Data!.Ordering, gift.Data.Days)).Order();

    void Agree()
    {
        _client.Sync();
        Assert.True(_client.Refusals.Count == 0, _server.Refused());
        Exports.Agree(_client, _server);
    }

    void Restart(int awayForDays = 0)
    {
        Agree();
        _client.Dispose();
        TestClient.MoveClock(_server, TimeSpan.FromDays(awayForDays));
        _server.KillAndStart();
        _client = new();
        _client.Start(_server);
        Agree();
    }
}
