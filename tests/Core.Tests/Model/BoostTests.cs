using Hollowmere.Models.Boosts;
using Hollowmere.Models.Tickets;

namespace Hollowmere.CoreTests.Model;

/// <summary>Tests boosts, and the tickets that arrive sooner or in greater number with them.</summary>
public sealed class BoostTests
{
    const int Ticket = 7001;
    const int FasterTickets = 71;
    const int MoreTickets = 72;

    static readonly DateTime Start = TestGame.Start;

    [Fact]
    public void Factors_add_and_count_from_their_start_up_to_their_end()
    {
        var game = Game();
        var boosts = game.Model.Get<BoostModel>();
        boosts.Add(73, 60);
        boosts.Add(74, 120);
        var gold = game.Model.Definitions.Get<ArticleDefinition>(Articles.Gold);

        decimal Multiplier() => ArticleUtils.GetMultiplier(game.Model, Articles.Gems);
        Assert.Equal((1.7m, 1.2m), (Multiplier(), ArticleUtils.GetMultiplier(game.Model, gold)));
        game.Pass(TimeSpan.FromSeconds(60));
        Assert.Equal(1.2m, Multiplier());
        game.Pass(TimeSpan.FromSeconds(60));
        Assert.Equal(1, Multiplier());

        // 0 asks for the whole category. A boost without ids counts for nothing else.
        boosts.Add(78, 60);
        Assert.Equal(
            (10, 0),
            (boosts.GetSum(BoostCategory.SkipAd, 0, game.Model.ServerTime), boosts.GetSum(BoostCategory.SkipAd, 1, game.Model.ServerTime)));
    }

    [Fact]
    public void A_boost_is_prolonged_until_a_refresh_removes_it()
    {
        var game = Game();
        var boosts = game.Model.Get<BoostModel>();
        boosts.Add(73, 60);
        boosts.Add(73, 60);
        boosts.Add(74, -1);
        boosts.Add(74, 60);
        Assert.Equal((Start.AddSeconds(120), true), (boosts.Get(73)!.ExpiresAt, boosts.Get(74)!.IsEndless(Start)));

        game.Dispatch();
        game.Pass(TimeSpan.FromSeconds(120));
        game.Run(new RefreshBoostCategoryInput());
        Assert.Equal([new BoostEvents.OnBoostExpired(73), new BoostEvents.OnBoostCategoryChanged("article")], game.Dispatch());
        Assert.Equal((null, 74), (boosts.Get(73), boosts.Get(74)?.Id));
    }

    [Fact]
    public void A_boost_that_is_over_but_not_cleared_away_begins_anew()
    {
        var game = Game();
        var boosts = game.Model.Get<BoostModel>();
        boosts.Add(73, 60);
        game.Pass(TimeSpan.FromHours(1));
        boosts.Add(73, 60);
        Assert.Equal(game.Model.ServerTime.AddSeconds(60), boosts.Get(73)!.ExpiresAt);
    }

    [Fact]
    public void Tickets_come_though_nobody_asks_for_them()
    {
        var game = Game(count: 5, next: DateTime.MaxValue);
        game.Do(new UseTicketData("rail_rush", 3));
        game.Pass(TimeSpan.FromSeconds(1200));
        game.Model.Get<WarehouseModel>().Add(new Article(Ticket, 3));
        Assert.Equal(7, game.Model.Get<WarehouseModel>().GetAmount(Ticket));
    }

    [Fact]
    public void Tickets_come_by_themselves_up_to_their_limit()
    {
        var game = Game(count: 2, next: Start.AddSeconds(60));
        var tickets = game.Model.Get<TicketModel>();
        Assert.Equal(
            (2, TimeSpan.FromSeconds(61)), (tickets.GetCount(Ticket, Start.AddSeconds(-1)), tickets.NextIn(Ticket, Start.AddSeconds(-1))));
        Assert.Equal(
            (4, TimeSpan.FromSeconds(300)),
            (tickets.GetCount(Ticket, Start.AddSeconds(960)), tickets.NextIn(Ticket, Start.AddSeconds(960))));
        Assert.Equal((5, null), (tickets.GetCount(Ticket, Start.AddDays(1)), tickets.NextIn(Ticket, Start.AddDays(1))));

        game.Environment.ServerTime = Start.AddDays(1);
        game.Do(new UseTicketData("rail_rush", 2));
        Assert.Equal(
            (3, TimeSpan.FromSeconds(600)),
            (tickets.GetCount(Ticket, game.Model.ServerTime), tickets.NextIn(Ticket, game.Model.ServerTime)));
    }

    [Fact]
    public void Boosts_bring_tickets_sooner_and_raise_their_limit()
    {
        var game = Game(count: 5, next: DateTime.MaxValue);
        var tickets = game.Model.Get<TicketModel>();
        game.Model.Get<BoostModel>().Add(FasterTickets, 3600);
        game.Model.Get<BoostModel>().Add(MoreTickets, 3600);

        Assert.Equal((5, 7), (tickets.GetCount(Ticket, Start), tickets.GetMaxCount(Ticket, Start)));
        Assert.Equal(TimeSpan.FromSeconds(300), tickets.NextIn(Ticket, Start));
        Assert.Equal(7, tickets.GetCount(Ticket, Start.AddSeconds(600)));
    }

    [Fact]
    public void A_boost_hurries_the_ticket_under_way_and_opens_a_full_counter_from_its_start()
    {
        var game = Game(count: 5, next: DateTime.MaxValue);
        var (tickets, boosts) = (game.Model.Get<TicketModel>(), game.Model.Get<BoostModel>());
        boosts.Add(MoreTickets, 3600);
        game.Pass(TimeSpan.FromSeconds(400));
        boosts.Add(FasterTickets, 3600);
        Assert.Equal(TimeSpan.FromSeconds(100), tickets.NextIn(Ticket, game.Model.ServerTime));
        boosts.Add(FasterTickets, 3600);
        Assert.Equal(TimeSpan.FromSeconds(100), tickets.NextIn(Ticket, game.Model.ServerTime));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Who_asks_often_with_an_exact_clock_counts_the_same_tickets_as_who_asks_seldom_in_whole_seconds(int seed)
    {
        var chance = new Random(seed);
        var (often, seldom) = (Game(count: 2, next: Start.AddSeconds(600)), Game(count: 2, next: Start.AddSeconds(600)));
        for (int step = 0; step < 500; step++)
        {
            for (int asked = chance.Next(5); asked >= 0; asked--)
            {
                often.Environment.ServerTime += TimeSpan.FromSeconds(chance.NextDouble() * 500);
                if (chance.Next(2) == 0) often.Model.Get<TicketModel>().NextIn(Ticket, often.Model.ServerTime);
                else often.Run(new RefreshBoostCategoryInput());
            }
            seldom.Environment.ServerTime = often.Model.ServerTime.TruncateToSeconds();
            seldom.Run(new RefreshBoostCategoryInput());
            var (what, amount) = (chance.Next(4), chance.Next(1, 4));
            var done = Array.ConvertAll<TestGame, bool>([often, seldom], game =>
            {
                if (what == 0) return game.Run(new UseTicketData("rail_rush", amount));
                if (what == 1) game.Model.Get<WarehouseModel>().Add(new Article(Ticket, amount));
                else game.Model.Get<BoostModel>().Add(what == 2 ? FasterTickets : MoreTickets, 700 * amount);
                return true;
            });
            Assert.Equal(done[0], done[1]);
            Assert.Equal(Tickets(seldom), Tickets(often));
        }

        static (int, DateTime) Tickets(TestGame game) =>
            game.Model.Get<TicketModel>().Export().Tickets is [var only] ? (only.CurrentCount, only.NextAvailableAt) : default;
    }

    [Fact]
    public void Tickets_that_came_while_nobody_looked_have_had_their_boosts()
    {
        var game = Game(count: 0, next: Start.AddSeconds(600));
        game.Model.Get<BoostModel>().Add(FasterTickets, 2500);
        game.Model.Get<BoostModel>().Add(MoreTickets, 2500);
        game.Pass(TimeSpan.FromDays(1));
        game.Run(new RefreshBoostCategoryInput());
        Assert.Equal(7, game.Model.Get<TicketModel>().GetCount(Ticket, game.Model.ServerTime));
    }

    [Fact]
    public void The_warehouse_passes_tickets_on()
    {
        var game = Game(count: 0, next: Start.AddHours(1), gems: 25);
        game.Refuse(new UseTicketData("rail_rush", 1), TicketErrors.NotUsable);
        game.Refuse(new UseTicketData("unknown", 1), TicketErrors.DoesNotExist);

        game.Do(new PurchaseTicketData("rail_rush"));
        game.Do(new PurchaseTicketData("rail_rush"));
        game.Refuse(new PurchaseTicketData("rail_rush"), WarehouseErrors.NotEnoughMaterials);
        game.Refuse(new UseTicketData("rail_rush", -5), TicketErrors.NotUsable);

        var warehouse = game.Model.Get<WarehouseModel>();
        Assert.Equal((2, 1), (warehouse.GetAmount(Ticket), warehouse.GetAmount(Articles.Gems)));
        game.Do(new UseTicketData("rail_rush", 9));
        Assert.Equal(0, warehouse.GetAmount(Ticket));
        game.Receive("Ticket:Change", new { Ticket = new TicketSessionData { Category = "rail_rush", CurrentCount = 3 } });
        warehouse.Remove([Ticket]);
        Assert.Equal(0, game.Model.Get<TicketModel>().GetCount(Ticket, Start.AddYears(-1)));
    }

    static TestGame Game(int count = 0, DateTime next = default, int gems = 0) => new(
        Given.Level(1),
        Given.Stock((Articles.Gems, gems)),
        ("tickets", new TicketsSessionData { Tickets = [new() { Category = "rail_rush", CurrentCount = count, NextAvailableAt = next }] }));
}
