using Hollowmere.Models.Markets;
using Hollowmere.Models.Slots;

namespace Hollowmere.CoreTests.Model;

public sealed class MarketTests
{
    const int CountsPurchases = 71;
    const int CountsCooldowns = 72;
    const int Iron = 7010;

    static readonly DateTime Start = TestGame.Start;
    static readonly Article Gold = new(Articles.Gold, 10);
    static readonly Article Gems = new(Articles.Gems, 4);
    static readonly Article Video = new(Articles.VideoReward, 1);
    static readonly Article Coins = new(Articles.OrvelCoins, 5);

    [Fact]
    public void The_buyer_pays_one_price_until_the_offer_and_then_the_market_is_sold_out()
    {
        var game = Game(CountsPurchases, Offer(1, count: 2, Gold, Gems), Offer(2, count: 5, Gems));

        game.Do(Buy(1, Articles.Gems));
        Assert.Contains(new CommonEvents.OnSpendVirtualCurrency(Gems, "buy_market_offer"), game.Dispatch());
        game.Do(Buy(1, Articles.Gold));
        Assert.DoesNotContain(game.Dispatch(), evt => evt is CommonEvents.OnSpendVirtualCurrency or MarketEvents.OnMarketSoldOut);
        Assert.Equal((90, 96, 2), (Stock(game, Articles.Gold), Stock(game, Articles.Gems), Stock(game, Iron)));

        game.Refuse(Buy(1, Articles.Gold), MarketErrors.InvalidOffer);
        game.Do(Buy(2, Articles.Gems));
        Assert.Contains(new MarketEvents.OnMarketSoldOut("m"), game.Dispatch());
        game.Refuse(Buy(2, Articles.Gems), MarketErrors.SoldOut);
    }

    [Fact]
    public void What_can_not_be_bought_is_refused()
    {
        var game = Game(CountsPurchases, Offer(1, count: -1, Gold), Offer(2, count: -1, new Article(Articles.Gold, 101)));
        game.Refuse(new PurchaseMarketOfferData("none", 1, Articles.Gold), MarketErrors.NotAvailable);
        game.Refuse(Buy(9, Articles.Gold), MarketErrors.InvalidOffer);
        game.Refuse(Buy(1, Articles.Gems), MarketErrors.InvalidOffer);
        game.Refuse(Buy(2, Articles.Gold), MarketErrors.NotEnoughArticles);

        game.Environment.ServerTime = Start.AddHours(1);
        game.Refuse(Buy(1, Articles.Gold), MarketErrors.NotAvailable);
    }

    [Fact]
    public void The_server_settles_what_is_paid_in_the_accounts_coins()
    {
        var game = Game(CountsPurchases, Offer(1, count: 1, Coins));
        Assert.False(game.Model.CommandProcessor.Validate(new PurchaseMarketOfferImmediateData("m", 1, Articles.OrvelCoins)).IsFail);
    }

    [Fact]
    public void A_market_sells_for_a_video_now_and_then()
    {
        var game = Game(CountsPurchases, Offer(1, count: -1, Video, Gold), Offer(2, count: -1, Gems));
        var buy = new PurchaseMarketOfferWithVideoData("m", 1, Articles.VideoReward, Start);

        game.Refuse(buy with { Slot = 2 });
        game.Do(buy);
        Assert.Equal((100, 1), (Stock(game, Articles.Gold), Stock(game, Iron)));
        game.Refuse(buy);

        game.Environment.ServerTime = Market(game).NextVideoAt;
        game.Do(buy);
        Game(CountsCooldowns, Offer(1, count: -1, Video)).Refuse(buy);
    }

    [Fact]
    public void Slots_limit_how_many_offers_cool_down_at_a_time()
    {
        var game = Game(CountsCooldowns, Offer(1, -1, Gold), Offer(2, -1, Gold), Offer(3, -1, Gold));
        Assert.Equal(9, Market(game).PurchaseLimit);
        game.Model.GetReadOnly<ISlotModel>().Get(71);
        Assert.Equal(2, Market(game).PurchaseLimit);

        game.Do(Buy(1, Articles.Gold));
        game.Refuse(Buy(1, Articles.Gold), MarketErrors.InvalidOffer);
        game.Do(Buy(2, Articles.Gold));
        Assert.Equal(PurchasableState.ShopOnCooldown, Market(game).IsPurchasable(Start));
        Assert.Equal(DateTime.MinValue, Market(game).GetEarliestCooldown(Start));

        game.Do(new PurchaseSlotInput(71, 3));
        game.Do(Buy(3, Articles.Gold));
        Assert.Equal(Start.AddMinutes(10), Market(game).GetEarliestCooldown(Start));
        game.Environment.ServerTime = Start.AddMinutes(10);
        game.Do(Buy(1, Articles.Gold));
    }

    [Fact]
    public void An_expired_market_asks_for_a_new_one_once()
    {
        var game = Game(CountsPurchases, Offer(1, 1, Gold));
        game.Refuse(new RefreshMarketData("m"));

        game.Environment.ServerTime = Market(game).ExpiresAt;
        game.Do(new RefreshMarketData("m"));
        game.Refuse(new RefreshMarketData("m"));

        game.Receive("Market:New", new { Market = Record(CountsPurchases, Offer(1, 1, Gold), Offer(2, 1, Gold)) });
        Assert.Equal((2, false), (Market(game).Offers.Count, Market(game).RefreshRequested));
        Assert.Contains(new MarketEvents.OnMarketChanged("m"), game.Dispatch());
    }

    [Fact]
    public void A_market_without_end_stays_open()
    {
        var record = Record(CountsPurchases);
        (record.AvailableTo, record.ExpiresAt) = (default, default);
        var market = Market(Game(record));

        Assert.True(market.IsAvailable(Start.AddYears(100)));
        Assert.False(market.IsAvailable(Start.AddTicks(-1)));
        Assert.False(market.HasExpired(Start.AddYears(100)));
        Assert.Equal(40, market.Definition.DropChances.TotalWeight);
    }

    static PurchaseMarketOfferData Buy(int slot, int articleId) => new("m", slot, articleId);

    static MarketOfferSessionData Offer(int slot, int count, params Article[] prices) => new()
    {
        Slot = slot,
        AvailabilityCount = count,
        Cooldown = 600,
        Prices = prices,
        Reward = new Reward([new Article(Iron, 1)]),
    };

    static MarketSessionData Record(int definitionId, params MarketOfferSessionData[] offers) => new()
    {
        Id = "m",
        DefinitionId = definitionId,
        AvailableFrom = Start,
        AvailableTo = Start.AddHours(1),
        ExpiresAt = Start.AddHours(2),
        Offers = [.. offers],
    };

    static TestGame Game(int definitionId, params MarketOfferSessionData[] offers) => Game(Record(definitionId, offers));

    static TestGame Game(MarketSessionData market) =>
        new(Given.Stock((Articles.Gold, 100), (Articles.Gems, 100)), ("markets", new MarketsSessionData { Markets = [market] }));

    static MarketData Market(TestGame game) => game.Model.Get<MarketModel>().GetById("m")!;
    static int Stock(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
}
