using System.Text.Json.Nodes;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Destinations;

namespace Hollowmere.GameTests;

/// <summary>Tests that the popup says why the player cannot go on, and leads to what helps.</summary>
public sealed class DeadEndTests : IDisposable
{
    const int AlderVale = 1, Coalmoor = 2, Halt = 131, Forest = 132, EveningLocal = 137, Timber = 101, CommonParts = 6;

    readonly RunningGame _game = new();

    public DeadEndTests() => _game.Start();

    JobData Job => Context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
    PresentationContext Context => _game.Context;
    GameModelContext Models => _game.Models;
    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();
    DestinationData Destination => Context.GetModel<IDestinationModel>().ById(Forest)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void No_train_fits()
    {
        var wish = Job.Export();
        wish.Requirements.Add(new() { Type = TrainRequirement.Rarity, Value = 3 });
        Models.Get<JobModel>().UpdateJob(wish);
        Open(Job);
        _game.Play("see None of your trains is fit", "see For this job I need a train of this kind", "gone DispatchButton");
        _game.Play("tap \"Other jobs\"", "gone TrainDispatchPopup", "see No train");
    }

    [Fact]
    public void The_depot_shows_the_region_whose_trains_the_job_takes()
    {
        _game.Prepare(("player", static json => json["PlayerLevel"] = 12));
        var wish = Job.Export();
        wish.Requirements.AddRange(
            [new() { Type = TrainRequirement.Region, Value = 1 }, new() { Type = TrainRequirement.Power, Value = 999 }]);
        Models.Get<JobModel>().UpdateJob(wish);
        Open(Job);
        _game.Play("tap \"Upgrade a train\"", "until DepotPopup");
        Assert.Equal(1, Context.Trains.Region);
    }

    [Fact]
    public void Goods_for_a_part_of_the_job_leave_the_way_to_the_rest_open()
    {
        var stock = Models.Get<WarehouseModel>();
        stock.Add(Job.RequiredArticle.WithAmount(1));
        Open(Job);
        _game.Play("until DispatchButton", "see Get Timber");
        stock.Add(Job.RequiredArticle);
        _game.Play("gone NextStep", "until DispatchButton");
    }

    [Fact]
    public void A_train_is_called_not_full_as_long_as_goods_are_missing_also_where_waiting_would_save_no_trip()
    {
        var stock = Models.Get<WarehouseModel>();
        int load = Context.GetManager<TripPresenter>()!.GetTrainsFor(Job)
            .Max(train => Context.GetModel<ITrainModel>().GetArticleAmountByTripTarget(train, Job));
        var wish = Job.Export();
        wish.RequiredArticle = wish.RequiredArticle.WithAmount(load + 1);
        Models.Get<JobModel>().UpdateJob(wish);
        stock.Add(Job.RequiredArticle.WithAmount(1));
        Open(Job);
        _game.Play("tap DispatchButton", "see Not full");
        stock.Add(Job.RequiredArticle.WithAmount(load));
        _game.Play("gone \"Not full\"", "until ConfirmButton");
    }

    [Fact]
    public void While_the_rest_is_on_its_way_other_jobs_are_better_than_a_train_for_one_piece()
    {
        Models.Get<WarehouseModel>().Add(Job.RequiredArticle.WithAmount(1));
        for (int train = 1; train <= 2; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        Open(Job);
        _game.Play("until DispatchButton", "see Other jobs");
    }

    [Fact]
    public void A_player_who_looks_for_the_goods_of_a_contract_is_told_how_much_it_needs()
    {
        var id = new ContractId(2, 1);
        Models.Get<ContractModel>().Add(new ContractSlotSessionData
        {
            ContractListId = id.ListId, Slot = id.SlotId, Conditions = [new(Timber, 900)], ExpiresAt = Context.ServerTime.AddHours(1)
        });
        var contract = Context.GetModel<IContractModel>().GetAll().Single(one => one.Id == id);
        Open(Destination);
        _game.Play("see All jobs lack", "see 30", "key Escape", "gone TrainDispatchPopup");
        Context.Popups.Open(new ArticleParameters(contract.Conditions[0]) { Contract = contract });
        _game.Play("tap ArticleWayView/Button", "see Missing in total", "see 930");
    }

    [Fact]
    public void Nobody_is_led_to_goods_while_no_train_can_leave_for_them()
    {
        for (int train = 1; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Halt));
        Open(Job);
        _game.Play("until \"Watch the trains\"", "gone \"Get Timber\"");
    }

    [Fact]
    public void While_the_only_train_for_a_job_is_out_another_fetches_its_goods()
    {
        var wish = Job.Export();
        wish.Requirements.Add(new() { Type = TrainRequirement.TrainId, Value = 101 });
        Models.Get<JobModel>().UpdateJob(wish);
        Context.ProcessCommand(new DispatchTrainToDestinationInput(1, Halt));
        Open(Job);
        _game.Play("see Get Timber", "gone \"Watch the trains\"");
        for (int train = 2; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Halt));
        _game.Play("until \"Watch the trains\"", "gone \"Get Timber\"");
    }

    [Fact]
    public void All_dispatchers_are_busy_until_a_train_is_unloaded()
    {
        for (int train = 1; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Advance(TimeSpan.FromMinutes(1));
        Open(Destination);
        _game.Play(
            "see Every dispatcher is busy. Unload a train", "see 0 of 3 free", "tap \"Unload trains\"",
            "see 3 of 3 free", "gone \"Unload trains\"", "until DispatchButton");
    }

    [Fact]
    public void Two_lines_share_the_only_train_that_is_left_for_them()
    {
        var chooser = new RegularTrainChooser(Context);
        List<DestinationData> lines = [.. new[] { Halt, EveningLocal }.Select(id => Context.GetModel<IDestinationModel>().ById(id)!)];
        foreach (int train in new[] { 1, 2 }) Models.Get<TrainModel>().SetRoute(train, TrainRoute.FromLogisticsTrack(1));
        chooser.Choose(lines);
        Assert.All(lines, static line => Assert.Equal([3], line.PreferredTrains!));

        Models.Get<TrainModel>().SetRoute(3, TrainRoute.FromLogisticsTrack(1));
        Assert.DoesNotContain(lines, chooser.CanServe);
    }

    [Fact]
    public void A_line_that_takes_trains_again_offers_to_unload_those_that_are_back()
    {
        for (int train = 1; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, EveningLocal));
        _game.Advance(TimeSpan.FromHours(2));
        Open(Context.GetModel<IDestinationModel>().ById(EveningLocal)!);
        _game.Play("see Enough trains for now", "see Other jobs");
        _game.Advance(TimeSpan.FromHours(3));
        _game.Play("gone \"Other jobs\"", "tap \"Unload trains\"", "until DispatchButton");
    }

    [Fact]
    public void Another_dispatcher_is_offered_only_with_a_train_for_him()
    {
        _game.Prepare(("player", static json => json["PlayerLevel"] = 5));
        for (int train = 1; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Halt));
        _game.Play(
            "tap \"Trains\"", "see 0 of 3 free", "wait 1", "gone \"Hire\"", "gone FleetOfferView 1", "key Escape", "gone TrainFleetPopup");
        Models.Get<TrainModel>().Add(new() { InstanceId = 4, DefinitionId = 101, Level = 1, Region = 1 }, markAsNew: false);
        _game.Play("tap \"Trains\"", "see 0 of 3 free", "see Hire", "until FleetOfferView", "scroll FleetOfferView 20", "see Molly from the office");
    }

    [Fact]
    public void No_dispatcher_is_offered_who_would_only_take_over_a_train_that_is_out()
    {
        var hire = new JsonObject { ["DefinitionId"] = 21001, ["ExpiredAt"] = Context.ServerTime.AddHours(1) };
        _game.Prepare(
            ("player", static json => json["PlayerLevel"] = 5),
            ("dispatcher", json => json["Dispatchers"]![0]!["TemporaryDispatchers"] = new JsonArray(hire)),
            ("trains", static json =>
            {
                foreach (int id in new[] { 4, 5 })
                    json["Trains"]!.AsArray().Add(new JsonObject { ["InstanceId"] = id, ["DefinitionId"] = 101, ["Level"] = 1, ["Region"] = 1 });
            }));
        for (int train = 1; train <= 4; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Halt));
        _game.Play("tap \"Trains\"", "see 0 of 4 free", "see Hire", "until FleetOfferView", "key Escape", "gone TrainFleetPopup");
        _game.Advance(TimeSpan.FromHours(2));
        _game.Play("tap \"Trains\"", "see 0 of 4 free", "wait 1", "gone \"Hire\"", "gone FleetOfferView 1");
    }

    [Fact]
    public void With_all_trains_under_way_the_player_goes_to_watch_them()
    {
        for (int train = 1; train <= 3; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Halt));
        Open(Destination);
        _game.Play("see is back in", "tap \"Watch the trains\"", "until TrainFleetPopup");
        Visit(Coalmoor);
        _game.Play("tap \"Watch the trains\"", "until TrainFleetPopup");   // none of them runs there
        Visit(AlderVale);
        _game.Play("tap \"Watch the trains\"", "gone TrainDispatchPopup", "gone TrainFleetPopup");

        void Visit(int region)
        {
            Context.Popups.CloseAll(instant: true);
            Context.ScreenNavigator.NavigateToRegion(Context.Definitions.Get<RegionDefinition>(region), UseTransition.No);
            Open(Destination);
        }
    }

    [Fact]
    public void A_full_warehouse_takes_what_fits_and_the_train_keeps_the_rest()
    {
        _game.Prepare(RunningGame.Owning(new Article(Timber, Warehouse.Capacity - 4)));
        Context.ProcessCommand(new DispatchTrainToDestinationInput(1, Forest));
        _game.Advance(TimeSpan.FromMinutes(1));
        Open(Destination);
        _game.Play("tap CollectButton", "see +6", "tap \"No room left\"", "until WarehousePopup", "gone TrainDispatchPopup");
        _game.Play(
            "see Your warehouse is full", "tap WarehouseArticleView", "tap SellTenButton",
            "drag AmountSlider/Handle 400 0", "tap \"Throw away\"", "gone FullHint");
        Assert.False(Warehouse.IsFull());
        Assert.Equal(new Article(Timber, 6), Context.GetModel<ITrainModel>().GetCargo(1));
    }

    [Fact]
    public void Where_one_train_fills_the_warehouse_the_others_lead_there()
    {
        _game.Prepare(RunningGame.Owning(new Article(Timber, Warehouse.Capacity - 4)));
        for (int train = 1; train <= 2; train++) Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Advance(TimeSpan.FromMinutes(1));
        _game.Play(
            "tap \"Trains\"", "see Unload trains", "tap \"Collect\"", "see No room left",
            "until \"Make room\" 5", "gone \"Unload trains\" 5");
    }

    [Fact]
    public void Too_little_gold_leads_to_where_trains_earn_it()
    {
        _game.Prepare(RunningGame.Owning(new Article(CommonParts, 100)));
        var train = Context.GetModel<ITrainModel>().GetSuitableTrainsForTripTarget(
            Destination, filterDispatchable: false, ordered: true)[0];
        Context.ScreenNavigator.NavigateToTrainView(train.Definition, train, showNavigation: false);
        _game.Play("tap UpgradeButton", "see Not enough gold", "tap ArticleWayView/Button");
        _game.Until(() => Context.Popups.Get<TrainDispatchPopup>()?.IsValid(static target => target.ArticleId == Articles.Gold) == true);
        _game.Play("gone ArticlePurchasePopup", "until DispatchButton");
        Assert.Equal(1, train.Level);
    }

    [Fact]
    public void Ways_to_an_article_lead_only_where_the_player_can_get_it()
    {
        const int smelter = 202, lampsOfAnEvent = 25200;
        Show(Articles.Gems, "until \"New levels bring gems\"", "see Comes today", "gone \"Lucky wheel\"");
        Show(Articles.LegendaryTrainPart, "gone ArticleWayView");
        Show(smelter, "see Not open yet");
        Show(Timber, "until ArticleWayView", "gone \"Not open yet\"");
        Show(lampsOfAnEvent, "gone ArticleWayView");

        Context.Popups.Open(new ArticleParameters(new Article(Articles.Gems, 1)));
        _game.Play("see Comes today");
        _game.Advance(TimeSpan.FromMinutes(16));
        _game.Play("gone \"Comes today\"");

        Context.ScreenNavigator.NavigateToTrainRepair();
        Show(Articles.Gems, "see After the game", "gone \"Go there\"");

        void Show(int article, params ReadOnlySpan<string> steps)
        {
            Context.Popups.Open(new ArticleParameters(new Article(article, 1)));
            _game.Play(steps);
            Context.Popups.CloseAll(instant: true);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_job_that_ends_closes_its_popup_and_says_so(bool clockLeaps)
    {
        var job = Job;
        job.ExpiresAt = Context.ServerTime + (clockLeaps ? TimeSpan.FromHours(1) : TimeSpan.FromSeconds(2));
        Open(job);
        if (clockLeaps) _game.Advance(job.ExpiresAt - Context.ServerTime);    // no further, or the notice may already have faded
        _game.Until(Context.Popups.IsEmptyOrClosing);
        _game.Play("see This job has run out of time.");
    }

    [Fact]
    public void A_train_that_was_confirmed_goes_once_also_when_the_popup_closes_first()
    {
        Open(Destination);
        _game.Play("tap DispatchButton", "tap ConfirmButton");
        Context.Popups.CloseAll(instant: true);
        _game.Run(1);
        Assert.Equal(1, Context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular));
    }

    void Open(ITripTarget target) => Context.Popups.Open(new TrainDispatchParameters(target));
}
