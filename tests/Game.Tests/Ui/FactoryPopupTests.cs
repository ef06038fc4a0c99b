using System.Text.Json.Nodes;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Logistics;
using Hollowmere.Models.Shop;

namespace Hollowmere.GameTests;

public sealed class FactoryPopupTests : IDisposable
{
    const int Sawmill = 1, Smelter = 2, Brickworks = 3, Timber = 101, Forest = 132, Planks = 201, Steel = 202, Gems = 50;

    const int SawmillSite = 9999003, SmelterSite = 9999004;

    readonly RunningGame _game = new();

    IWarehouseModel Warehouse => _game.Context.GetModel<IWarehouseModel>();
    FactoryData Factory => _game.Context.GetModel<IFactoryModel>().GetFactory(Sawmill)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Orders_wait_move_up_and_can_be_taken_back_until_they_begin()
    {
        Open(timber: 48);
        _game.Play("tap MakeButton", "see Making", "tap MakeButton", "tap MakeButton", "see 2 of 2", "tap MakeButton");
        Assert.Equal((3, 12), (Factory.ProductOrders.Count, Warehouse.GetAmount(Timber)));

        _game.Play("tap OrderElement[2]", "tap ConfirmationButton", "see 1 of 2", "gone OrderElement[2]");
        Assert.Equal(24, Warehouse.GetAmount(Timber));

        _game.Play("tap OrderElement", "until ConfirmationPopup");
        _game.Advance(TimeSpan.FromSeconds(121));
        _game.Play("gone ConfirmationPopup", "see 0 of 2", "tap ProductElement", "see You own: 6", "gone ProductElement");
        Assert.Single(Factory.ProductOrders);
    }

    [Fact]
    public void What_is_missing_is_named_and_can_be_bought()
    {
        Open(timber: 5);
        _game.Play(
            "see Get Timber", "tap MakeButton", "see Something is missing", "see \"7\"", "see Forest Siding",
            "key Escape", "gone ArticlePurchasePopup");
        Assert.Empty(Factory.ProductOrders);

        _game.Play("tap MakeButton", "tap GemsButton", "tap ConfirmationGemButton", "see Making");
        Assert.Equal(0, Warehouse.GetAmount(Timber));
        Assert.InRange(Warehouse.GetAmount(Articles.Gems), 0, Gems - 1);
    }

    [Fact]
    public void What_trains_have_brought_meanwhile_is_unloaded_and_not_sold()
    {
        Open(timber: 5);
        for (int train = 1; train <= 2; train++) _game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Play("tap MakeButton", "until ArticlePurchasePopup", "see on the way", "until GemsButton");
        _game.Advance(TimeSpan.FromMinutes(2));
        _game.Play("see Your trains have brought Timber", "gone GemsButton", "tap ConfirmButton", "gone ArticlePurchasePopup", "see Make 6");
        Assert.Equal(Gems, Warehouse.GetAmount(Articles.Gems));
    }

    [Fact]
    public void One_click_selects_a_product_and_only_the_next_orders_it()
    {
        Open(timber: 48);
        _game.Play("tap ProductButton", "until ProductButton/ConfirmButton");
        Assert.Empty(Factory.ProductOrders);

        _game.Play("tap ProductButton", "gone ProductButton/ConfirmButton", "tap ProductButton", "tap ProductButton/ConfirmButton");
        Assert.Equal(2, Factory.ProductOrders.Count);
    }

    [Fact]
    public void An_order_that_is_sped_up_goes_straight_to_the_warehouse_and_the_next_begins()
    {
        Open(timber: 36);
        var finished = new List<bool>();
        _game.Context.EventAggregator.Register<FactoryPresentationEvents.OnOrderProductionFinished>(e => finished.Add(e.WasSpeededUp));
        _game.Play("tap MakeButton", "tap MakeButton", "tap MakeButton", "tap \"Finish free\"", "see You own: 6", "see 1 of 2");
        Assert.Equal(Gems, Warehouse.GetAmount(Articles.Gems));

        _game.Play("wait 1", "tap Finish", "tap ConfirmationGemButton", "see You own: 12", "see 0 of 2", "gone ProductElement");
        Assert.Equal([true, true], finished);
        Assert.InRange(Warehouse.GetAmount(Articles.Gems), 0, Gems - 1);
    }

    [Fact]
    public void An_order_whose_turn_comes_before_a_boost_ends_shows_what_it_will_give()
    {
        Open(timber: 36);
        var boost = _game.Context.Definitions.Get<BoostDefinition>()!
            .First(static one => one.Category == BoostCategory.FactoryProductAmount);
        _game.Models.Get<BoostModel>().Add(boost.Id, 180);
        _game.Play("tap MakeButton", "tap MakeButton", "tap MakeButton", "tap \"Finish free\"", "see 1 of 2", "wait 1");
        Assert.Equal("×8", RunningGame.Find<OrderElement>()!.GetInChildren<Text>()!.Value);
    }

    [Fact]
    public void Finished_goods_are_taken_before_more_is_made()
    {
        Open(timber: 36);
        _game.Play("tap MakeButton", "tap MakeButton");
        _game.Advance(TimeSpan.FromMinutes(5));
        _game.Play("until \"Collect 12 Planks\"", "tap MakeButton", "see You own: 12", "see Make 6");
        Assert.Empty(Factory.ProductOrders);
    }

    [Fact]
    public void Where_only_one_of_two_orders_finds_room_the_button_names_that_one()
    {
        Open(timber: 516);
        _game.Play("tap MakeButton", "tap MakeButton");
        _game.Advance(TimeSpan.FromMinutes(5));
        _game.Play("until ProductElement[2]", "see Collect 6 Planks", "tap MakeButton", "see You own: 6", "see No room left");
        Assert.Single(Factory.ProductOrders);
    }

    [Fact]
    public void A_stuck_order_begins_when_a_product_is_taken_or_a_slot_is_bought()
    {
        Open(timber: 60);
        _game.Play("tap MakeButton", "tap MakeButton", "tap MakeButton");
        _game.Advance(TimeSpan.FromMinutes(7));
        _game.Play("until ProductElement[3]", "see Collect 18 Planks", "tap ProductButton", "tap ProductButton/ConfirmButton");
        _game.Play("tap ProductButton", "tap ProductButton/ConfirmButton", "see Collect finished goods");
        _game.Play("tap ProductElement[2]", "see Making");
        _game.Advance(TimeSpan.FromMinutes(3));
        _game.Play("see Collect finished goods", "tap UpgradeButton", "tap ConfirmationGemButton", "see 0 of 3", "see Making");
        Assert.Equal(4, Factory.SlotCount);
    }

    [Fact]
    public void Works_open_with_what_a_job_still_needs()
    {
        Open(timber: 12, level: 12);
        _game.Context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.IsDepletable).RequiredArticle = new(Steel, 20);
        _game.Context.ScreenNavigator.ToFactory(Smelter, productId: 0);
        _game.Play("see Smelter", "see Iron ore", "tap ProductButton", "see Copper ore");
        _game.Play("key Escape", "see Sawmill", "key Escape", "gone FactoryPopup");
        _game.Context.ScreenNavigator.ToFactory(Smelter, productId: 0);
        _game.Play("see Iron ore");
    }

    [Fact]
    public void A_job_does_not_lead_to_works_whose_goods_are_still_on_their_way()
    {
        Open(timber: 0, level: 11);
        var context = _game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
        job.RequiredArticle = new(Planks, 6);
        context.Popups.Open(new TrainDispatchParameters(job));
        _game.Play("until \"Get Planks\"");
        for (int train = 1; train <= 2; train++) context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Play("until \"Other jobs\"", "gone \"Get Planks\"");
    }

    [Fact]
    public void The_time_until_the_goods_of_a_job_are_made_runs_down()
    {
        Open(timber: 48, level: 11);
        _game.Play("tap MakeButton", "see Making");
        var job = _game.Context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
        job.RequiredArticle = new(Planks, 6);
        _game.Context.Popups.Open(new TrainDispatchParameters(job));
        _game.Play("until SupplyTimeText");
        string before = TimeLeft();
        _game.Advance(TimeSpan.FromSeconds(80));
        _game.Until(() => TimeLeft() != before);

        static string TimeLeft() => RunningGame.FindAll<Text>().First(static text => text.Object.Name == "SupplyTimeText").Value;
    }

    [Fact]
    public void Orders_that_wait_for_room_still_take_their_time()
    {
        Open(timber: 0);
        var (context, works) = (_game.Context, _game.Models.Get<FactoryModel>());
        Order(3);
        _game.Advance(TimeSpan.FromMinutes(10));
        Order(2);
        Assert.Equal(TimeSpan.Zero, new Article(Planks, 3 * 6).GetSupplyTime(context));
        Assert.Equal(TimeSpan.FromMinutes(2), new Article(Planks, 4 * 6).GetSupplyTime(context));
        Assert.Equal(TimeSpan.FromMinutes(4), new Article(Planks, 5 * 6).GetSupplyTime(context));

        void Order(int count)
        {
            for (int i = 0; i < count; i++) works.AddProductOrder(Sawmill, Planks, context.ServerTime);
        }
    }

    [Fact]
    public void A_logistics_track_can_bring_what_a_factory_makes()
    {
        Open(timber: 120);
        var (context, track) = (_game.Context, new TrackData(new LogisticsTrackDefinition { Id = 1, ArticleId = Planks, Duration = 60 }));
        _game.Models.Get<LogisticsModel>().Add(track);
        track.Dispatch(1, 12, context.ServerTime);
        Assert.Equal(TimeSpan.FromMinutes(2 * 2), new Article(Planks, 24).GetSupplyTime(context));
    }

    [Fact]
    public void Products_in_store_are_there_for_one_job_only()
    {
        Open(timber: 0);
        var context = _game.Context;
        var jobs = context.GetModel<IJobModel>().GetActiveJobs().Where(static job => !job.JobType.IsDepletable).ToList();
        foreach (var job in jobs) job.RequiredArticle = new(Planks, 18);
        _game.Models.Get<WarehouseModel>().Add([new(Planks, 12), new(Timber, 12 * jobs.Count)]);
        context.Popups.Open(new TrainDispatchParameters(context.GetModel<IDestinationModel>().ById(Forest)!));
        _game.Play("until DispatchButton", "see Choose a train to fetch Timber", "gone NextStep");
    }

    [Fact]
    public void The_way_to_the_works_leads_to_those_that_can_make_what_a_job_lacks()
    {
        Open(timber: 48, level: 11);
        _game.Context.GetModel<IJobModel>().GetActiveJobs()
            .First(static job => !job.JobType.IsDepletable).RequiredArticle = new(Planks, 60);
        Assert.Equal(TimeSpan.FromMinutes(2 * 8), new Article(Planks, 60).GetSupplyTime(_game.Context));
        _game.Play("key Escape", "gone FactoryPopup", "tap \"Works\"", "see Smelter");    // the player first has to take over new works
        _game.Play("key Escape", "gone FactoryPopup", "until Works/NewsDot/Badge", "tap \"Works\"", "until FactoryPopup", "see Sawmill");
        _game.Play("tap MakeButton", "see Making", "key Escape", "gone FactoryPopup", "gone Works/NewsDot/Badge");
    }

    [Fact]
    public void The_pager_goes_round_and_a_locked_factory_shows_no_work()
    {
        Open(timber: 12, level: 7);
        _game.Play("tap MakeButton", "see Making");
        _game.Context.ScreenNavigator.ToFactory(Smelter, productId: 0);
        _game.Play("see Smelter", "see Choose what to make", "tap NextButton", "see Sawmill", "see Making");

        // No factory in the content has to be unlocked yet.
        var smelter = _game.Context.GetModel<IFactoryModel>().GetFactory(Smelter)!.Definition;
        typeof(FactoryDefinition).GetProperty(nameof(smelter.UnlockedBy))!.SetValue(smelter, 12345);
        _game.Play("key Left", "see This factory opens", "gone ProductButton", "key Right", "see Making", "key Escape", "key Escape");
        _game.Play("gone FactoryPopup");
    }

    [Fact]
    public void What_opens_works_is_not_sold_to_who_has_earned_it()
    {
        const int chocolateWorks = 25201, track = 25020, worksAtOnce = 25027;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Advance(TimeSpan.FromDays(7));
        game.Restart();
        game.Until(() => game.Context.GetModel<IShopModel>().GetSpecialOfferById(worksAtOnce) != null);
        game.Context.ScreenNavigator.ToFactory(chocolateWorks, productId: 0);
        game.Play("see Chocolate at Once", "gone RewardButton");

        game.Prepare(("milestones", static json =>
            json["Milestones"]!.AsArray().Add(new JsonObject { ["MilestoneId"] = track, ["MilestoneProgress"] = 50 })));
        game.Context.ScreenNavigator.ToFactory(chocolateWorks, productId: 0);
        game.Play("until RewardButton", "gone \"Chocolate at Once\"", "tap RewardButton", "until EventPopup", "until FreeReward");
    }

    [Fact]
    public void The_way_to_works_that_are_open_already_closes_what_lies_above_them()
    {
        Open(timber: 12);
        _game.Play("until FactoryPopup");
        _game.Context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular));
        _game.Play("until TrainFleetPopup");
        _game.Context.ScreenNavigator.ToFactory(Sawmill, productId: 0);
        _game.Play("gone TrainFleetPopup", "tap MakeButton", "see Making");
    }

    [Fact]
    public void A_product_stays_while_the_warehouse_is_full()
    {
        Open(timber: 5000);
        _game.Play("tap MakeButton", "see Making");
        _game.Advance(TimeSpan.FromMinutes(3));
        _game.Play("tap ProductElement", "see No room left", "until ProductElement");
        Assert.Single(Factory.ProductOrders);

        _game.Play("gone \"Collect 6 Planks\"", "tap MakeButton", "until WarehousePopup", "key Escape", "until ProductElement");
    }

    [Fact]
    public void The_way_to_a_factory_that_the_player_cannot_have_yet_says_why()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 3));
        _game.Context.ScreenNavigator.ToFactory(Brickworks, productId: 0);
        _game.Play("see From level 12", "gone FactoryPopup");
    }

    [Theory]
    [InlineData(Sawmill, 3)]
    [InlineData(Brickworks, 12)]
    public void Works_that_are_not_built_yet_lead_to_their_builders(int factory, int level)
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = level));
        _game.Context.ScreenNavigator.ToFactory(factory, productId: 0);
        _game.Until(() => !_game.Context.Popups.IsEmpty());
        _game.Play("gone FactoryPopup");
        Assert.Null(_game.Context.GetModel<IFactoryModel>().GetFactory(factory));
    }

    void Open(int timber, int level = 3)
    {
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = level), RunningGame.Owning(new(Timber, timber), new(Articles.Gems, Gems)),
            RunningGame.Finished(SawmillSite), RunningGame.Finished(SmelterSite));
        _game.Context.ScreenNavigator.ToFactory(Sawmill, productId: 0);
    }
}
