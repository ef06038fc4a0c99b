/*
 * Plays the production queue of a factory against a small fixed setup: a smithy with two slots
 * that turns 10 iron into 3 tools in 60 seconds. Each test builds its own game with Game(), sends
 * commands that must pass (Do, Run) or fail (Refuse), moves the clock, and then compares stock,
 * events and finish times. Orders are addressed by their index in the queue, and finished products
 * stay in it until they are collected, so the indexes shift after a collection or a cancellation.
 */
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Factories;

namespace Hollowmere.CoreTests.Model;

public sealed class FactoryTests
{
    const int Smithy = 71;
    const int Locked = 72;
    const int Iron = 7010;
    const int Tools = 7011;
    const int Relic = 7012;

    static readonly DateTime Start = TestGame.Start;

    [Fact]
    public void Orders_are_made_one_after_the_other_and_finished_products_keep_their_slots()
    {
        // Two orders take 2 x 10 iron, which leaves 80. They are worked off in turn, so the second
        // ends at 120 and not at 60.
        var game = Game(iron: 100);
        game.Do(Order());
        game.Do(Order());
        game.Refuse(Order());
        Assert.Equal([Start.AddSeconds(60), Start.AddSeconds(120)], FinishTimes(game));
        Assert.Equal(80, Stock(game, Iron));

        // At 90 seconds the first product is ready but uncollected. The third order is accepted,
        // yet has no finish time, because the finished product and the running one hold both
        // slots.
        game.Pass(TimeSpan.FromSeconds(90));
        game.Do(Order());
        Assert.Null(FinishTimes(game)[2]);
        Assert.False(Factory(game).IsStuck(game.Model.ServerTime));

        // At 130 seconds both slots hold finished products and the third order can't begin, which
        // is what stuck means. Collecting one frees a slot, and the order starts at that moment:
        // 130 + 60 = 190.
        game.Pass(TimeSpan.FromSeconds(40));
        Assert.True(Factory(game).IsStuck(game.Model.ServerTime));
        game.Refuse(new CollectProductInput(Smithy, 2));
        game.Do(new CollectProductInput(Smithy, 0));
        Assert.Equal(3, Stock(game, Tools));
        Assert.Equal([Start.AddSeconds(120), Start.AddSeconds(190)], FinishTimes(game));
        Assert.Contains(game.Dispatch(), evt => evt is FactoryEvents.OnProductCollected { WasStuck: true });
    }

    [Fact]
    public void A_boost_counts_for_the_orders_that_start_while_it_runs()
    {
        var game = Game(iron: 100);
        game.Run(Order());
        game.Run(Order());

        // Both orders exist before the boosts. The first is already running and keeps 60 seconds
        // and 3 tools; the second starts at 60 and gets 30 seconds and 5 tools, so it ends at 90.
        foreach (var boost in new[] { 75, 76 }) game.Model.Get<BoostModel>().Add(boost, 3600);
        game.Dispatch();

        Assert.Equal([Start.AddSeconds(60), Start.AddSeconds(90)], FinishTimes(game));
        Assert.Equal([3, 5], Factory(game).ProductOrders.Select(order => order.Product.Amount));
    }

    [Fact]
    public void What_the_factory_does_not_take_is_refused()
    {
        // One iron short of the 10 that an order needs, so the very first refusal is about stock.
        // The queue stays empty, which is why index 0 can't be collected, cancelled or sped up
        // below.
        var game = Game(iron: 9);
        game.Refuse(Order());
        game.Refuse(new OrderProductInput(Smithy, Iron));
        game.Refuse(new OrderProductInput(Locked, Iron));
        // The game owns only the smithy and the locked factory, so this order goes to a factory
        // that the player doesn't have.
        game.Refuse(new OrderProductInput(1, 201));
        game.Refuse(new ExtendSlotsInput(Locked));
        game.Refuse(new CollectProductInput(Smithy, 0));
        game.Refuse(new CancelProductOrderInput(Smithy, 0));
        game.Refuse(new CancelProductOrderInput(99, 0));
        game.Refuse(new SpeedUpFactoryProductInput(Smithy, 0));
        game.Refuse(new AcquireFactoryInput(Smithy));
        game.Refuse(new AcquireFactoryInput(12345));
        game.Refuse(new AcquireFactoryInput(3));
    }

    [Fact]
    public void Gems_pay_for_the_missing_inputs_only()
    {
        // 4 of the 10 iron are there. The 6 that are missing cost 12 gems, so both stocks end at
        // exactly zero.
        var game = Game(iron: 4, gems: 12);
        game.Do(new OrderProductForGemsInput(Smithy, Tools));
        Assert.Equal((0, 0), (Stock(game, Iron), Stock(game, Articles.Gems)));
        Assert.Contains(new CommonEvents.OnSpendVirtualCurrency(new Article(Articles.Gems, 12), "factory_product"), game.Dispatch());

        // Refused, since nothing is missing in the first case, and gems don't buy a relic in the second.
        Game(iron: 10, gems: 50).Refuse(new OrderProductForGemsInput(Smithy, Tools));
        Game(iron: 10, gems: 50, level: 10).Refuse(new OrderProductForGemsInput(Smithy, Tools));
    }

    [Fact]
    public void A_cancelled_order_gives_its_inputs_back_and_lets_the_next_begin()
    {
        // The stock covers exactly two orders, so the 10 iron at the end can only be the refund.
        // The second order begins when the first is cancelled, at 10 seconds, and ends at 70.
        var game = Game(iron: 20);
        game.Run(Order());
        game.Run(Order());
        game.Pass(TimeSpan.FromSeconds(10));

        game.Do(new CancelProductOrderInput(Smithy, 0));

        Assert.Equal(10, Stock(game, Iron));
        Assert.Equal([Start.AddSeconds(70)], FinishTimes(game));
    }

    [Fact]
    public void A_product_is_finished_at_once_for_gems_or_for_a_video_now_and_then()
    {
        var game = Game(iron: 30, gems: 100);
        var video = new SpeedUpFactoryProductWithVideoInput(Smithy, 0, Start);
        game.Run(Order());
        game.Run(Order());

        // The last minute costs nothing.
        game.Do(new SpeedUpFactoryProductInput(Smithy, 0));
        // Speeding up also collects: the 3 tools are in stock at once and the second order starts
        // right away, at Start, so it ends at 60. The spending event is raised even for a price of
        // 0.
        Assert.Equal((3, 100), (Stock(game, Tools), Stock(game, Articles.Gems)));
        Assert.Equal([Start.AddSeconds(60)], FinishTimes(game));
        Assert.Contains(
            new CommonEvents.OnSpendVirtualCurrency(new Article(Articles.Gems, 0), "speed_up_factory_product"), game.Dispatch());

        game.Do(video);
        game.Run(Order());
        game.Refuse(video);
        // The clock is set to the exact moment that the model names, and the video is still
        // refused. The stock stays at 6, so the third order has brought nothing in.
        game.Environment.ServerTime = game.Model.Get<FactoryModel>().NextVideoSpeedUpAt;
        game.Refuse(video);
        Assert.Equal(6, Stock(game, Tools));
    }

    [Fact]
    public void Gems_never_hurry_the_next_product_in_the_place_of_one_that_has_just_finished()
    {
        var game = Game(iron: 30, gems: 100);
        game.Run(Order());
        game.Run(Order());
        // The clock stands exactly at the first finish time. The finished product is still at
        // index 0, so a request for 0 must fail rather than slide on to the running order at index
        // 1.
        game.Environment.ServerTime = FinishTimes(game)[0]!.Value;
        game.Refuse(new SpeedUpFactoryProductInput(Smithy, 0));
        game.Refuse(new SpeedUpFactoryProductWithVideoInput(Smithy, 0, Start));
        game.Do(new SpeedUpFactoryProductInput(Smithy, 1));
    }

    [Fact]
    public void Each_slot_costs_more_until_there_are_no_more()
    {
        var game = Game(iron: 30, gems: 100);
        game.Run(Order());
        game.Run(Order());
        var price = game.Model.Get<FactoryModel>().GetSlotPrice(Smithy).Amount;

        game.Do(new ExtendSlotsInput(Smithy));

        Assert.Equal(100 - price, Stock(game, Articles.Gems));
        Assert.True(game.Model.Get<FactoryModel>().GetSlotPrice(Smithy).Amount > price);
        // With two orders in the queue this one needs the slot just bought. It has a finish time
        // at once, 3 x 60 = 180, instead of waiting without one.
        game.Do(Order());
        Assert.Equal(Start.AddSeconds(180), FinishTimes(game)[2]);
        game.Refuse(new ExtendSlotsInput(Smithy));
    }

    [Fact]
    public void A_product_improves_with_the_player()
    {
        var smithy = Factory(Game()).Definition;
        Assert.Equal([Relic, Tools], smithy.Products.Select(product => product.Id));
        // The row with the highest level that the player has reached counts: none at 0, the first
        // from 1 to 9, the second from 10 on.
        Assert.Equal(
            [null, 3, 3, 6, 6], new[] { 0, 1, 9, 10, 60 }.Select(level => smithy.GetProductForLevel(Tools, level)?.ArticleAmountRaw));
        // An article that the smithy doesn't make gets the highest possible unlock level instead
        // of an error.
        Assert.Equal((1, int.MaxValue), (smithy.GetUnlockLevel(Tools), smithy.GetUnlockLevel(Iron)));
        Assert.Equal(6, smithy.GetUpgradedProductAtLevel(Tools, 10)?.ArticleAmountRaw);
        // The level that unlocks a product is not an upgrade; only a later row that replaces an
        // earlier one is.
        Assert.Null(smithy.GetUpgradedProductAtLevel(Tools, 1));
    }

    [Fact]
    public void The_last_factory_at_work_tells_when_all_have_something_ready()
    {
        var game = Game(iron: 20);
        var factories = game.Model.Get<FactoryModel>();
        // With nothing in work the answer is DateTime.MinValue and not null, so callers have to
        // test for it.
        Assert.Equal(DateTime.MinValue, factories.GetEarliestFinishTime(Start));

        game.Run(Order());
        game.Run(Order());

        Assert.Equal(Start.AddSeconds(60), factories.GetEarliestFinishTime(Start));
        Assert.Equal(Start.AddSeconds(120), factories.GetLastProductFinishedTime());
        Assert.Equal((Smithy, null), (factories.GetByArticleId(Tools)?.Id, factories.GetByArticleId(Articles.Gold)));
    }

    static OrderProductInput Order() => new(Smithy, Tools);

    /// <summary>
    /// Level 5 lies between the two recipe rows of the tools, at 1 and 10, so tests get 3 tools
    /// unless they pass another level.
    /// </summary>
    static TestGame Game(int iron = 0, int gems = 0, int level = 5) => new(
        Given.Level(level),
        Given.Stock((Iron, iron), (Articles.Gems, gems)),
        ("factories", new FactoriesSessionData
        {
            Factories = [new() { DefinitionId = Smithy, SlotCount = 2 }, new() { DefinitionId = Locked, SlotCount = 1 }],
        }));

    static FactoryData Factory(TestGame game) => game.Model.Get<FactoryModel>().GetFactory(Smithy)!;
    /// <summary>
    /// In queue order, with null for an order that still waits for a slot.
    /// </summary>
    static List<DateTime?> FinishTimes(TestGame game) => Factory(game).ProductOrders.ConvertAll(order => order.FinishesAt);
    static int Stock(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
}
