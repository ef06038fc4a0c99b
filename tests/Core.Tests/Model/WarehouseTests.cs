/*
 * Checks what the warehouse accepts, how full it counts itself, and how gems stand in for missing
 * articles. Most tests start from Game, which gives a level 1 warehouse with room for 500 and a
 * chosen stock; the upgrade test starts at level 91 instead. Some tests call WarehouseModel
 * directly, others send inputs through the game, and both work on the same stock. The numbers lean
 * on the shared definitions, for instance two gems for one iron, so a change there moves many
 * expected values.
 */
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Slots;

namespace Hollowmere.CoreTests.Model;

public sealed class WarehouseTests
{
    const int Iron = 7010;
    const int Tools = 7011;
    const int Relic = 7012;
    /// <summary>
    /// Belongs to event 77. The boost with id 77 in another test has nothing to do with it.
    /// </summary>
    const int EventArticle = 7002;

    [Fact]
    public void The_warehouse_takes_everything_and_tells_when_it_is_full()
    {
        var warehouse = Game((Iron, 400)).Model.Get<WarehouseModel>();
        Assert.Equal((100, int.MaxValue), (warehouse.GetRemainingCapacity(Iron), warehouse.GetRemainingCapacity(Articles.Gold)));
        // 400 + 300 - 200 = 500 just fits. One more unit would make 501.
        Assert.True(warehouse.SimulateChanges([new Article(Iron, 300)], [new Article(Iron, 200)]));
        Assert.False(warehouse.SimulateChanges([new Article(Iron, 301)], [new Article(Iron, 200)]));

        // Add does not enforce the limit: the stock goes to 900 of 500, and the remaining room is
        // reported as 0, not as -400.
        warehouse.Add(new Article(Iron, 500));
        warehouse.Add(new Article(Articles.Gold, 1_000_000));

        Assert.Equal((900, true, 0), (warehouse.Occupancy, warehouse.IsFull(), warehouse.GetRemainingCapacity(Iron)));
        Assert.True(warehouse.SimulateChanges([new Article(Articles.Gold, 5)], null));
        // An overfull warehouse still takes an exchange that does not raise its occupancy, 10 for
        // 10, but not 11 for 10. Gold takes no room at all, so it fits in any case.
        Assert.True(warehouse.SimulateChanges([new Article(Tools, 10)], [new Article(Iron, 10)]));
        Assert.False(warehouse.SimulateChanges([new Article(Tools, 11)], [new Article(Iron, 10)]));
    }

    [Fact]
    public void Boosts_widen_the_warehouse()
    {
        var game = Game();
        game.Model.Get<BoostModel>().Add(77, 60);
        game.Dispatch();
        // The boost adds a quarter: 500 * 1.25 = 625. After its 60 seconds, the limit is back at
        // 500.
        Assert.Equal(625, game.Model.Get<WarehouseModel>().Capacity);

        game.Pass(TimeSpan.FromSeconds(60));
        Assert.True(game.Model.Get<WarehouseModel>().CanAdd(new Article(Iron, 500)));
        Assert.False(game.Model.Get<WarehouseModel>().CanAdd(new Article(Iron, 501)));
    }

    [Fact]
    public void Articles_of_an_event_come_in_only_while_it_runs()
    {
        var warehouse = Game((EventArticle, 5)).Model.Get<WarehouseModel>();
        warehouse.Add(new Article(EventArticle, 3));
        // Before the event runs, Add is ignored without an error, and the 5 units held from the
        // start take no room. Activating the event makes those count as well, hence 8 and 8 below.
        Assert.Equal((5, 0), (warehouse.GetAmount(EventArticle), warehouse.Occupancy));

        warehouse.ActivateEvent(77);
        warehouse.Add(new Article(EventArticle, 3));
        Assert.Equal((8, 8), (warehouse.GetAmount(EventArticle), warehouse.Occupancy));

        // Given ids instead of articles, Remove clears their whole stock. Having no iron does no
        // harm.
        warehouse.Remove([EventArticle, Iron]);
        Assert.Equal((0, 0), (warehouse.GetAmount(EventArticle), warehouse.Occupancy));

        warehouse.Add(new Article(Iron, 500));
        Assert.False(warehouse.HasEnoughStorageForUnload(EventArticle));
        warehouse.DeactivateEvent(77);
        Assert.True(warehouse.HasEnoughStorageForUnload(EventArticle));   // after the event, its articles vanish on unloading
    }

    /// <summary>
    /// Six missing iron cost 12 gems. Nothing missing gives null, while a relic gives a price of 0
    /// that is not valid, since gems cannot buy it. Two tools cost 3, but 75 missing ones cost 23
    /// and not the 112 or so that this rate suggests.
    /// </summary>
    [Theory]
    [InlineData(Iron, 10, 4, 12)]
    [InlineData(Iron, 4, 4, null)]
    [InlineData(Relic, 1, 0, 0)]
    [InlineData(Tools, 2, 0, 3)]
    [InlineData(Tools, 100, 25, 23)]
    public void Gems_buy_what_is_missing_up_to_a_limit_for_the_whole(int articleId, int required, int held, int? gems)
    {
        var missing = Game((articleId, held)).Model.Get<WarehouseModel>().GetMissingPurchasableArticles(new Article(articleId, required));
        Assert.Equal((gems, gems > 0), (missing?.GemPrice.Amount, missing?.IsValid ?? false));
    }

    [Fact]
    public void Stock_is_thrown_away_or_bought_but_never_below_nothing()
    {
        var game = Game((Iron, 3), (Articles.Gems, 20), (Relic, 1));
        game.Refuse(new SellArticleInput(Iron, 5), WarehouseErrors.NotEnoughMaterials);
        game.Refuse(new SellArticleInput(Iron, 0), WarehouseErrors.CannotRemoveNegativeAmount);
        game.Refuse(new SellArticleInput(Iron, -5), WarehouseErrors.CannotRemoveNegativeAmount);
        // Eleven iron would cost 22 gems, and there are 20.
        game.Refuse(new PurchaseArticleForGemsInput(Iron, 11, null));
        game.Refuse(new PurchaseArticleForGemsInput(Iron, 0, null));
        game.Refuse(new PurchaseArticleForGemsInput(Relic, 1, null));
        game.Refuse(new AddArticleInput(Iron, 1), 10);

        game.Do(new SellArticleInput(Iron, 2));
        game.Do(new PurchaseArticleForGemsInput(Iron, 10, "popup"));
        // 3 - 2 + 10 = 11 iron, and 10 * 2 = 20 gems spent. The sums come out right because the
        // refused inputs changed nothing.
        Assert.Equal((11, 0), (Amount(game, Iron), Amount(game, Articles.Gems)));
    }

    [Fact]
    public void An_upgrade_asks_for_people_and_is_paid_in_articles_or_partly_in_gems()
    {
        var population = 0;
        var game = new TestGame(Given.Stock(91, (Iron, 10), (Articles.Gems, 100)));
        var warehouse = game.Model.Get<WarehouseModel>();
        // The population is not stored but asked for on each reading, so changing the local
        // variable changes what the warehouse sees.
        warehouse.RegisterStorage(Articles.Population, null, (_, _) => population);
        game.Refuse(new UpgradeWarehouseInput());

        population = 200;
        // With the whole price in stock, the way through gems is refused, while the ordinary
        // upgrade is accepted.
        game.Refuse(new UpgradeWarehouseForGemsInput());
        game.Do(new UpgradeWarehouseInput());
        Assert.Equal((92, 2000, 0), (warehouse.Level, warehouse.Capacity, Amount(game, Iron)));

        warehouse.Add(new Article(Iron, 4));
        game.Refuse(new UpgradeWarehouseInput());
        game.Do(new UpgradeWarehouseForGemsInput());
        // The price is 10 iron again: 4 are taken from the stock and the missing 6 cost 12 gems,
        // 100 - 12 = 88.
        Assert.Equal((93, 0, 88), (warehouse.Level, Amount(game, Iron), Amount(game, Articles.Gems)));
        game.Refuse(new UpgradeWarehouseInput());
    }

    [Fact]
    public void Gems_that_pay_for_the_rest_are_counted_together_with_gems_in_the_price()
    {
        var warehouse = Game((Articles.Gems, 22)).Model.Get<WarehouseModel>();
        // Ten iron cost 20 gems, and with the 5 in the price that makes 25 of 22. The failed
        // attempt must take nothing, since the next one needs all 22.
        Assert.False(warehouse.TryPayWithGems([new Article(Iron, 10), new Article(Articles.Gems, 5)], out _));
        Assert.True(warehouse.TryPayWithGems([new Article(Iron, 10), new Article(Articles.Gems, 2)], out var gems));
        // The out value holds the 20 gems that replace iron, without the 2 that were part of the
        // price.
        Assert.Equal((20, 0), (gems.Amount, warehouse.GetAmount(Articles.Gems)));
    }

    [Fact]
    public void A_slot_is_bought_once()
    {
        var game = Game((Articles.Gold, 15));
        Assert.Null(game.Model.Get<SlotModel>().GetSlotCount(71));
        game.Refuse(new PurchaseSlotInput(71, 9));
        game.Refuse(new PurchaseSlotInput(12345, 1));

        game.Do(new PurchaseSlotInput(71, 3));
        game.Refuse(new PurchaseSlotInput(71, 3));
        // The count is 3 after buying slot 3, and the price of 10 gold was taken once.
        Assert.Equal((3, 5), (game.Model.Get<SlotModel>().GetSlotCount(71), Amount(game, Articles.Gold)));
    }

    [Fact]
    public void New_experience_asks_for_the_next_level()
    {
        var game = Game();
        game.Receive("Article:ReturnToWarehouse", new { Id = Articles.Xp, Amount = 1_000_000 });
        // Dispatch returns the events raised so far, so the message has to be received first.
        Assert.Contains(game.Dispatch(), evt => evt is PlayerEvents.OnPlayerNeedsLevelUp);
    }

    static TestGame Game(params (int, int)[] stock) => new(Given.Level(1), Given.Stock(stock));

    static int Amount(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
}
