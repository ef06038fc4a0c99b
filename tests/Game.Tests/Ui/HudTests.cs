/*
 * Plays the heads-up display against prepared players: counters, notifications that call the
 * player somewhere, and above all the goal list, whose next step must fit what the player owns. A
 * test starts a game, changes its state in the models or through Prepare, which takes edits of
 * JSON by section name, and waits with Play or Until for the display to follow. Data changed in
 * place does not announce itself, so tests often trigger OnJobProgressChanged afterwards. Checks
 * that a goal is absent are often paired with a wait for GoalView, so that an empty list cannot
 * pass. Later tests turn to boxes, prices and the wheel.
 */
using System.Text.Json.Nodes;
using Hollowmere.Minigames;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Competitions;
using Hollowmere.Models.Containers;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Dispatchers;
using Hollowmere.Models.Events;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Gifts;
using Hollowmere.Models.Logistics;
using Hollowmere.Models.Player;
using Hollowmere.Models.RailBuilder;
using Hollowmere.Models.Ships;
using Hollowmere.Models.TrainTris;

namespace Hollowmere.GameTests;

public sealed class HudTests
{
    [Fact]
    public void The_hud_follows_what_the_player_owns_and_where_he_is()
    {
        using var game = new RunningGame();
        game.Start();
        var models = game.Models;
        var warehouse = models.Get<WarehouseModel>();
        game.Play("""see "New Company" """, """see "200" """, "gone HudPanel/Station/Holder");
        game.Play("gone HudPanel/Gold/Plus", "tap HudPanel/Gold", """see "Passengers and customers pay in gold." """, "gone ShopPopup");

        // The display showed 200 before, so adding 1034 must give 1,234 with its separator, and
        // taking 1000 away again must leave 234.
        warehouse.Add(new Article(Articles.Gold, 1034));
        game.Play("""until "1,234" 5""");
        warehouse.Remove(new Article(Articles.Gold, 1000));
        game.Play("""until "234" 5""");

        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First();
        game.Play($"see 0/{job.RequiredArticle.Amount}");
        // Progress on the job object reaches the display only with the event triggered next; the
        // amount alone would leave the text at 0.
        job.AddProgress(4);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(job));
        game.Play($"see 4/{job.RequiredArticle.Amount}");

        // The ampersand has to come out on the display just as it was typed.
        models.Get<PlayerModel>().SetPlayerName("Fox & Sons");
        game.Play(
            """until "Fox & Sons" 5""", "tap HudPanel/Player",
            $"see 0 / {models.Get<PlayerModel>().GetPlayer().CurrentLevelDefinition!.Xp}");

        // The way back to the station is hidden while the player is there, as checked at the
        // start. It must appear in a region and vanish again after it has been used.
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1), UseTransition.No);
        game.Play("until HudPanel/Station/Holder 5", "tap HudPanel/Station/Face", "until StationTown 20", "gone HudPanel/Station/Holder");
    }

    [Fact]
    public void A_dispatcher_who_has_gone_home_counts_while_his_train_is_out()
    {
        using var game = new RunningGame();
        game.Start();
        // Taken once, so that departure, arrival and the slot count further down all refer to the
        // same moment.
        var now = game.Context.ServerTime;
        game.Prepare(("trains", json =>
        {
            // Four trains leave for eight hours although only three slots are counted below. The
            // display must raise its total to the trains that are out, reading 4/4 and "0 of 4
            // free", and not 4 of 3.
            for (int id = 1001; id <= 1004; id++)
                json["Trains"]!.AsArray().Add(JsonNode.Parse($$"""
                    {
                      "InstanceId": {{id}}, "DefinitionId": 101, "Level": 1, "Region": 1,
                      "Route": {
                        "RouteType": "destination", "DefinitionId": 132, "DepartureTime": "{{now:O}}", "ArrivalTime": "{{now.AddHours(8):O}}"
                      },
                      "TrainLoad": { "Article": { "Id": 101, "Amount": 20 } }
                    }
                    """));
        }));
        Assert.Equal(3, game.Context.GetModel<IDispatcherModel>().GetSlots(ContentCategory.Regular, now));
        game.Play("see 4/4", "tap \"Trains\"", "see 0 of 4 free");
    }

    [Fact]
    public void An_open_window_hears_that_a_hired_dispatcher_goes_home()
    {
        using var game = new RunningGame();
        game.Start();
        var dispatchers = game.Models.Get<DispatcherModel>();
        // An expiry that never comes adds the hired dispatcher to the three others, hence 4 of 4.
        // Moving the expiry to one second ahead must bring the open window down to 3 of 3 without
        // its being opened again.
        dispatchers.SetExpirationDate(ContentCategory.Regular, 1, DateTime.MaxValue);
        game.Play("tap \"Trains\"", "see 4 of 4 free");
        dispatchers.SetExpirationDate(ContentCategory.Regular, 1, game.Context.ServerTime.AddSeconds(1));
        game.Play("until \"3 of 3 free\" 10");
    }

    [Fact]
    public void A_ship_alone_calls_the_player_back_to_the_station()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(("player", json => json["PlayerLevel"] = 14), RunningGame.Finished(RegionQuestConsts.Dock));
        var (context, dock) = (game.Context, game.Models.Get<ShipModel>());
        game.Until(() => dock.Current() != null);
        int ship = dock.Export().DefinitionId;
        // The ship is taken away while the player pays the station a visit, and put back by its
        // remembered definition id afterwards. It is then the one new thing at the station, so the
        // dot in the region can be put down to it.
        dock.Change(0);
        ToRegion();
        ToStation();    // at the station, the player sees everything that has asked for attention so far
        dock.Change(ship);
        ToRegion();
        game.Play("until HudPanel/Station/NewsDot/Badge");
        Assert.Equal(StationPresenter.NotificationType.Ship, context.Station.Notification);
        game.Until(() => context.GameNotifications[Notification.WaitingShip] == 1);
        var looked = dock.Current()!.Id;
        // Once the contract is active the ship no longer waits for the player to look at it, so
        // its notification must fall from 1 to 0.
        context.ProcessCommand(new ActivateContractInput(looked.ListId, looked.SlotId));
        game.Until(() => context.GameNotifications[Notification.WaitingShip] == 0);                 // the goods for the ship are missing

        void ToRegion()
        {
            context.ScreenNavigator.NavigateToRegion(context.Definitions.Get<RegionDefinition>(1), UseTransition.No);
            game.Play("until HudPanel/Station/Holder");
        }

        void ToStation() => game.Play("tap HudPanel/Station/Face", "until StationTown 20");
    }

    [Fact]
    public void At_the_older_station_a_level_is_enough_to_use_its_buildings()
    {
        // With the reworked station switched off, no quest is finished here, unlike in the ship
        // test. The player level of 20 alone has to open the dock, the wheel, the shop and the
        // logistics track.
        using var game = new RunningGame(setting: "station/rework_enabled=0");
        game.Start();
        game.Prepare(("player", json => json["PlayerLevel"] = 20));
        var context = game.Context;
        // Both notifications are awaited first, as they show that the raised level has reached the
        // game before the direct questions below are asked.
        game.Until(() => context.GameNotifications[Notification.WaitingShip] == 1 && context.GameNotifications[Notification.FreeSpin] == 1);
        Assert.True(context.GetManager<BoostsPresenter>()!.CanOpenShop("ideas"));
        Assert.NotNull(LogisticsTrackView.FindOpenTrack(context.Definitions.Get<LogisticsTrackDefinition>(1).ArticleId, context));
    }

    [Fact]
    public void What_minigames_have_won_calls_from_their_events_until_it_is_taken()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();

        // An id of 0 in the definition means that the event has no such board, so this picks the
        // first playable event that has one.
        var cup = Await(one => one.Definition.RailBuilderId != 0);
        int board = cup.Definition.RailBuilderId;
        game.Until(() => game.Context.GetModel<IRailBuilderModel>().ById(board) != null);
        var line = game.Context.GetModel<IRailBuilderModel>().ById(board)!.Batch;
        foreach (var stage in line.Stages)
        {
            // Checked before each stage, so the event must stay silent while the line is only
            // partly finished. The call may come once the last stage is done, and goes when the
            // batch reward is claimed.
            Assert.Equal(0, Calls(cup));
            game.Context.ProcessCommand(new RailBuilderStageStartInput(board, stage.Ordering));
            game.Context.ProcessCommand(new RailBuilderStageFinishInput(board, Remaining: 0));
        }
        game.Until(() => Calls(cup) == 1);
        game.Context.ProcessCommand(new RailBuilderBatchClaimRewardInput(board));
        game.Until(() => Calls(cup) == 0);

        var packing = Await(one => one.Definition.TrainTrisId != 0);
        int train = packing.Definition.TrainTrisId;
        game.Until(() => game.Context.GetModel<ITrainTrisModel>().Get(train) != null);
        game.Context.ProcessCommand(new StartTrainTrisData(train));
        game.Context.ProcessCommand(new FinishTrainTrisData(train, TrainTrisWagonDefinition.TutorialWagonId, Score: 60, null));
        game.Until(() => Calls(packing) == 1);
        // The list of waiting crates is indexed without a check, so the call must have risen to 1
        // before this command is built.
        game.Context.ProcessCommand(new ClaimGiftInput(game.Context.GetManager<TrainTrisPresenter>()!.WaitingCrates()[0].Id));
        game.Until(() => Calls(packing) == 0);

        // Leaps ahead by twelve hours until a visible event both fits the condition and can be
        // played at that moment. The loop has no other end, so the player's data must lead to such
        // an event.
        EventData Await(Predicate<EventData> isIt)
        {
            EventData? found;
            while ((found = game.Context.VisibleEvents().Find(
                one => isIt(one) && one.Activity.IsPlayable(game.Context.ServerTime))) == null)
            {
                game.Advance(TimeSpan.FromHours(12));
                game.Run(0.5f);
                game.Start();                                            // after such a leap in time, the game may restart
            }
            return found;
        }

        // Only the two kinds of badge that a won prize can raise are counted. Other badges of the
        // same event would otherwise spoil the checks for exactly 0 and 1.
        int Calls(EventData timed) => game.Context.GameNotifications.Get(
            timed.Badges(game.Context).Intersect([Notification.LinePrize, Notification.WaitingCrates]), isCumulative: true);
    }

    [Fact]
    public void Who_asked_to_join_a_competition_before_its_start_is_in_it_when_it_starts()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        // The clock moves in steps of twelve hours until the model knows a regular competition
        // that has not started, since the wish to join must be made before StartsAt.
        CompetitionData? coming;
        while ((coming = FindComing()) == null) game.Advance(TimeSpan.FromHours(12));
        game.Context.Competitions.Join(coming.Id);
        // Advances by just the time that is left, which puts the clock at the start and not far
        // into the competition.
        game.Advance(coming.Activity.StartsAt - game.Context.ServerTime);
        // Triggers a refresh of the competitions before the game next looks at the clock.
        game.Context.EventAggregator.Trigger(new CompetitionEvents.OnCompetitionAdded(coming.Id, coming.ContentCategory, coming.Scope));
        // The model is asked afresh on each try, so the test notices enrolment even if the refresh
        // puts another object in place of the one found earlier.
        game.Until(() => game.Context.GetModel<ICompetitionModel>().Find(coming.Id)!.EnrolledAt != null);

        CompetitionData? FindComing()
        {
            List<CompetitionData> all = [];
            game.Context.GetModel<ICompetitionModel>().GetCompetitions(all);
            return all.Find(one => one.ContentCategory == ContentCategory.Regular && !one.Activity.HasStarted(game.Context.ServerTime));
        }
    }

    [Fact]
    public void Goals_keep_their_places_and_lead_a_newcomer_step_by_step()
    {
        using var game = new RunningGame();
        game.Start();
        var context = game.Context;
        game.Until(static () => Titles().Contains("Send trains out"));   // the server sends this task after the start
        game.Until(() => Titles().Length == 3);
        // The titles are kept in their order on screen, so the later comparison fails on a swap as
        // well as on a changed text.
        string[] before = Titles();
        var second = context.GetModel<IJobModel>().GetActiveJobs().MaxBy(static job => job.JobLocationId)!;
        // One unit of progress on a job is a tempting reason to move it up in the list. Its
        // counter must change while the titles keep their places.
        second.AddProgress(1);
        context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(second));
        game.Play($"see 1/{second.RequiredArticle.Amount}", "see Fetch Timber");
        Assert.Equal(before, Titles());

        var warehouse = game.Models.Get<WarehouseModel>();
        warehouse.Add(second.RequiredArticle.WithAmount(1));                 // too little to send a train for it
        game.Play("wait 0.5", "see Fetch Timber");
        // Now the full amount lies in the warehouse on top of the single unit, so the step changes
        // from fetching to delivering.
        warehouse.Add(second.RequiredArticle);
        game.Play("""until "Deliver Timber" 5""", """tap "Deliver Timber" """);
        game.Until(() => context.Popups.IsVisible<TrainDispatchPopup>());
        // Compares the objects themselves: the step must open the dispatch popup for this very
        // job, not for another that wants the same goods.
        Assert.Same(second, context.Popups.Get<TrainDispatchPopup>()!.Parameters.TripTarget);

        context.Popups.CloseAll(instant: true);
        second.AddProgress(second.GetRemainingAmount());
        context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(second));
        game.Play("tap GoalView/Step", "see All delivered");

        // Reads the first text within each GoalView, which is the goal's title; the step below it
        // may change without touching this result.
        static string[] Titles()
        {
            var views = new List<GoalView>();
            RunningGame.Find<GoalsPanel>()!.GetAllInChildren(views);
            return [.. views.Select(static view => view.GetInChildren<Text>()!.Value)];
        }
    }

    [Fact]
    public void In_a_full_warehouse_a_newcomer_is_led_to_a_job_with_what_is_there()
    {
        using var game = new RunningGame();
        game.Start();
        var arrived = game.Context.ServerTime;
        game.Prepare(("trains", json =>
        {
            // The train left a minute ago and arrives at this very moment, so it is already back.
            // Its load must still be collected, which is why the step asks the player to unload.
            var train = json["Trains"]![0]!;
            train["Route"] = JsonNode.Parse($$"""
                { "RouteType": "destination", "DefinitionId": 132, "DepartureTime": "{{arrived.AddMinutes(-1):O}}", "ArrivalTime": "{{arrived:O}}" }
                """);
            train["TrainLoad"] = JsonNode.Parse("""{ "Id": 101, "Amount": 10, "RequireCollect": true }""");
        }));
        game.Play("see Unload your train");
        var warehouse = game.Models.Get<WarehouseModel>();
        warehouse.Add(new Article(101, 1));                              // too little to be worth a trip
        // Coal takes up whatever room is left. One unit of timber is not worth a trip and nothing
        // more can be fetched, so the only way on is to make room.
        var coal = new Article(102, warehouse.GetRemainingCapacity(102));
        warehouse.Add(coal);
        game.Play("""until "Make room" 5""");
        warehouse.Remove(coal);
        // The same amount goes back in as timber, so the warehouse is as full as before. Only the
        // kind of goods has changed, and with it the step.
        warehouse.Add(coal with { Id = 101 });
        game.Play("""until "Deliver Timber" 5""");
    }

    [Fact]
    public void What_trains_have_on_board_is_not_fetched_again()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var jobs = new List<JobData>();
        game.Context.GetModel<IJobModel>().GetJobs(jobs, game.Context.Jobs.IsJobSuitableForJobList);
        // Goods that a factory makes are left out, so the supply time depends on trains. It must
        // start above 10 seconds, or the drop to at most one second would prove little.
        var wanted = jobs.Where(job => game.Context.GetModel<IFactoryModel>().GetByArticleId(job.ArticleId) == null)
            .Select(static job => job.RequiredArticle).First(article => article.GetSupplyTime(game.Context) > TimeSpan.FromSeconds(10));
        var fleet = game.Models.Get<TrainModel>();
        var trains = new List<TrainData>();
        fleet.GetTrains(trains, train => fleet.CanBeDispatched(train.InstanceId, game.Context.ServerTime));
        // The train carries the whole wanted amount and its trip lasts one second. The supply time
        // must shrink to that, because what is on board counts as coming.
        fleet.SetOnTrip(trains[0].InstanceId, jobs[0], new TrainLoad(wanted, requireCollect: true), boostedDuration: 1);
        Assert.InRange(wanted.GetSupplyTime(game.Context), TimeSpan.Zero, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void Goods_for_the_second_order_of_a_job_are_waited_for_too()
    {
        const int wool = 105, cloth = 206;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Models.Get<WarehouseModel>().Add(new Article(wool, 43));
        // With 43 wool in stock, 24 cloth needs only the 10 minutes of making. For 26 the wool
        // does not reach, so an hour of waiting for more comes on top: 60 + 10 = 70 minutes.
        Assert.Equal(TimeSpan.FromMinutes(10), new Article(cloth, 24).GetSupplyTime(game.Context));
        Assert.Equal(TimeSpan.FromMinutes(60 + 10), new Article(cloth, 26).GetSupplyTime(game.Context));
        Assert.True(new Article(wool, 1000).GetSupplyTime(game.Context) > TimeSpan.FromHours(2));   // more than six trains can carry
    }

    [Fact]
    public void Later_goals_name_the_best_paid_job_unless_its_goods_are_hours_away()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var warehouse = game.Models.Get<WarehouseModel>();
        var jobs = new List<JobData>();
        game.Context.GetModel<IJobModel>().GetJobs(jobs, game.Context.Jobs.IsJobSuitableForJobList);
        // Of the jobs whose goods are an hour or more away, this is the one that pays the most
        // gold. It would be named if the wait did not count against it.
        var best = jobs
            .Where(job => new Article(job.ArticleId, job.GetRemainingAmount()).GetSupplyTime(game.Context) >= TimeSpan.FromHours(1))
            .MaxBy(static job => job.Reward.Where(static item => item.Value == Articles.Gold).Sum(static item => item.Amount))!;
        string title = $"{best.Article.NameLocaKey.Translate()} for {best.LocaKey.Translate()}";
        var needed = best.GetTrainTime(game.Context);
        var fleet = game.Models.Get<TrainModel>();
        var trains = new List<TrainData>();
        fleet.GetTrains(trains, train => fleet.CanBeDispatched(train.InstanceId, game.Context.ServerTime));
        // Sends out each train that can leave, to some job other than the best. The train time
        // measured before must not change, and the title stays away until the goods are put into
        // the warehouse.
        foreach (var train in trains)
            fleet.SetOnTrip(train.InstanceId, jobs.Find(job => job != best)!, new TrainLoad(), boostedDuration: 1);
        Assert.Equal(needed, best.GetTrainTime(game.Context));              // trains on their way count, since they come back
        game.Play($"gone \"{title}\"");
        warehouse.Add(best.RequiredArticle);
        game.Play($"see {title}");

        best.CollectableFrom = game.Context.ServerTime.AddMinutes(20);       // the job's last train is out, so another job is the goal
        // CollectableFrom is set before this last progress, so the job is complete but cannot be
        // collected for another 20 minutes when the event is heard.
        best.AddProgress(best.GetRemainingAmount());
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(best));
        game.Play($"gone \"{title}\"");
    }

    [Fact]
    public void Later_goals_leave_out_jobs_that_wait_for_the_works()
    {
        const int sawmill = 1, timber = 101, planks = 201;
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Prepare(Stock(planks, 2));                                  // too few for a trip
        var jobs = new List<JobData>();
        game.Context.GetModel<IJobModel>().GetJobs(jobs, game.Context.Jobs.IsJobSuitableForJobList);
        var clearing = jobs.Find(static job => job.JobType.IsDepletable)!;   // any train may go there
        jobs.Remove(clearing);
        game.Models.Get<JobModel>().RemoveJob(clearing.Id);
        var worst = jobs.MinBy(static job => job.Reward.Where(static item => item.Value == Articles.Gold).Sum(static item => item.Amount))!;
        // The job that pays the least gold asks for timber, which trains fetch, while the others
        // ask for planks, which the works make. It may be named only when the others have to wait.
        foreach (var job in jobs) job.RequiredArticle = job == worst ? new(timber, 900) : new(planks, 8);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(worst));
        string title = $"for {worst.LocaKey.Translate()}";
        game.Play("until GoalView", $"gone \"{title}\"");
        // An order for planks occupies the sawmill, so the better paid jobs now wait for it and
        // the timber job becomes the goal.
        game.Context.ProcessCommand(new OrderProductInput(sawmill, planks));
        game.Play($"until \"{title}\"");
    }

    [Fact]
    public void Return_answers_a_question_only_when_its_price_can_be_paid()
    {
        using var game = new RunningGame();
        game.Start();
        int paid = 0;
        // The price beyond the player's means comes first. Only the second may be paid, so the sum
        // must be 1; had Return answered both questions, it would be 1,000,001.
        foreach (int gems in (int[])[1_000_000, 1])
        {
            // The first question is still open after its refused Return, and is cleared away so
            // that the second key press can reach only the new one.
            game.Context.Popups.CloseAll(instant: true);
            game.Context.Popups.Open(new ConfirmationParameters(new GemsConfirmationStrategy("Sure?", gems), () => paid += gems));
            game.Play("wait 0.5", "key Return", "wait 0.5");
        }
        Assert.Equal(1, paid);
    }

    [Fact]
    public void A_running_boost_shows_in_the_popup_that_it_betters_and_explains_itself()
    {
        using var game = new RunningGame();
        game.Start();
        // Picked by category from the definitions, because the warehouse popup opened below has to
        // show this boost and name it.
        var boost = game.Context.Definitions.Get<BoostDefinition>()!.First(static one => one.Category == BoostCategory.WarehouseCapacity);
        game.Models.Get<BoostModel>().Add(boost.Id, 3600);
        game.Play(
            """tap "Warehouse" """, "tap BoostIndicator/Pill", "until ActiveBoostView 5",
            $"see {boost.Presentation!.NameLocaKey.Translate()}");
    }

    [Fact]
    public void The_camera_rides_along_with_a_train_only_where_that_is_seen()
    {
        using var game = new RunningGame();
        game.Start();
        var trains = new List<TrainData>();
        game.Context.GetModel<ITrainModel>().GetTrains(trains);
        int rides = 0;
        // The callback counts rides that were really shown. The attempt is repeated because the
        // game may not be ready for a ride right after its start.
        game.Until(() =>
        {
            trains[0].TryShowTrainRide(game.Context, () => rides++);
            return rides > 0;
        });
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60");
        // The player is now on the map, where the same call must do nothing, so the count stays at
        // 1.
        trains[0].TryShowTrainRide(game.Context, () => rides++);
        Assert.Equal(1, rides);
    }

    [Fact]
    public void What_the_works_need_for_the_first_job_is_not_delivered_to_another()
    {
        const int timber = 101;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Play("see Make Planks");
        var warehouse = game.Models.Get<WarehouseModel>();
        warehouse.Add(new Article(timber, 20));
        // The step already reads "Make Planks" before the timber comes. Without the wait this
        // check would pass on the old display, before a wrong change could show.
        game.Play("wait 0.5", "see Make Planks");    // the timber is enough for the job at Garrick's Shed, but the works need it
        warehouse.Add(new Article(timber, 20));
        game.Play("until \"Deliver Timber\"");                           // now there is enough timber for the job and for the works
    }

    [Fact]
    public void What_the_works_make_for_one_job_is_made_again_for_the_next()
    {
        const int sawmill = 1, timber = 101, planks = 201;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Prepare(Stock(timber, 60));
        // Each active job wants 6 planks, and 60 timber keeps material from being the limit. The
        // single order serves one job, so the step must go on asking for planks for the next.
        foreach (var job in game.Context.GetModel<IJobModel>().GetActiveJobs()) job.RequiredArticle = new(planks, 6);
        game.Context.ProcessCommand(new OrderProductInput(sawmill, planks));
        game.Play("wait 2", "see Make Planks");
    }

    [Fact]
    public void The_next_step_leads_into_the_first_works_that_the_player_has_not_opened_yet()
    {
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        // An empty list stands for works that the player has never opened. The goal must still be
        // offered, and tapping it must lead into the factory popup.
        game.Prepare(("factories", static json => json["Factories"] = new JsonArray()));
        game.Play("until \"Make Planks\"", "tap \"Make Planks\"", "until FactoryPopup");
    }

    [Fact]
    public void Nothing_is_to_be_made_in_works_that_do_not_stand_yet()
    {
        const int steel = 202;
        using var game = new RunningGame(player: "old-bramble");
        game.Start();
        game.Play("until \"Fetch Timber\"");
        var jobs = game.Context.GetModel<IJobModel>().GetActiveJobs().ToList();
        // Jobs away from the station now want steel, whose works this player does not have yet.
        // Those at the station stay as they are, so the list still has something to show.
        foreach (var job in jobs.Where(static job => job.RegionId != Regions.Station)) job.RequiredArticle = new(steel, 8);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(jobs[0]));
        game.Play("gone \"Make Steel\"", "until GoalView");
    }

    [Theory]
    [InlineData(102, "Coal")]
    [InlineData(104, "Stone")]
    public void A_newcomer_sends_only_his_last_free_train_far_away(int good, string name)
    {
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        // The list must be filled from the player's own jobs before they are altered; otherwise
        // the later waits might meet a list that is still being built.
        game.Play("until \"Planks for Old Siding\"");
        // The job with the highest location id stands first in the list, so it is the one that
        // would draw trains to the far goods if distance were ignored.
        var first = game.Context.GetModel<IJobModel>().GetActiveJobs().MaxBy(static job => job.JobLocationId)!;
        first.RequiredArticle = new(good, 30);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(first));
        // Two trips for timber use up two of the three trains. With "1 of 3 free" the last one is
        // left, and only then may the step name the distant goods.
        game.Play("until \"Fetch Timber\"", "tap \"Fetch Timber\"", "tap DispatchButton", "tap ConfirmButton",
            "tap DispatchButton", "tap ConfirmButton");
        game.Play("see 1 of 3 free", "key Escape", "gone TrainDispatchPopup", $"see Fetch {name}");
    }

    [Fact]
    public void A_newcomer_sends_a_train_for_a_story_before_the_others_do_everyday_work()
    {
        const int timber = 101, coal = 102, noticeboard = 120;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Play("until \"Planks for Old Siding\"");
        var jobs = game.Context.GetModel<IJobModel>().GetActiveJobs().ToList();
        // The noticeboard's everyday job wants 80 timber, enough to keep several trains busy, and
        // the story jobs want 30 coal. Coal must be named first, although timber is the nearer of
        // the two.
        foreach (var job in jobs) job.RequiredArticle = job.JobLocationId == noticeboard ? new(timber, 80) : new(coal, 30);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(jobs[0]));
        game.Play("until \"Fetch Coal\"", "tap \"Fetch Coal\"", "tap DispatchButton", "tap ConfirmButton", "see 2 of 3 free");
        // One train is out for the coal, so the step must now turn to the timber and not send a
        // second train for the story.
        game.Play("key Escape", "gone TrainDispatchPopup", "until \"Fetch Timber\"");
    }

    [Fact]
    public void The_next_step_leaves_the_way_to_the_quests_free()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(("player", static json => json["PlayerLevel"] = 10));
        game.Play("""tap "Map" """, """tap "Go there" """, "until Quests 60", "until GoalView/Step");
        // Single fails when the step or the quest button is missing or appears twice, so the
        // overlap is judged between the only two that the player can see.
        var (step, quests) =
            (RunningGame.FindAll<GoalView>().Single().Object.Rect!, RunningGame.FindAll<QuestMapHudButton>().Single().Object.Rect!);
        Assert.False(HudArea.BoundsOf(step).Overlaps(HudArea.BoundsOf(quests)));
    }

    [Fact]
    public void Where_all_goods_are_far_a_newcomer_is_led_to_the_nearest()
    {
        const int coal = 102, stone = 104;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Play("until \"Planks for Old Siding\"");
        // Sorted by falling location id, the last job is the one that stands lowest in the list.
        // It alone gets coal, so the step can name coal only by going for the nearest goods and
        // not for the first job.
        var jobs = game.Context.GetModel<IJobModel>().GetActiveJobs().OrderByDescending(static job => job.JobLocationId).ToList();
        foreach (var job in jobs) job.RequiredArticle = new(job == jobs[^1] ? coal : stone, 30);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(jobs[0]));
        game.Play("until \"Fetch Coal\"");
    }

    [Fact]
    public void Goods_that_are_there_for_one_job_are_fetched_for_the_next()
    {
        const int coal = 102;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Play("until \"Planks for Old Siding\"");
        var jobs = game.Context.GetModel<IJobModel>().GetActiveJobs().ToList();
        foreach (var job in jobs) job.RequiredArticle = new(coal, 30);
        // One coal short of the 30 that a single job needs, so the first train makes that job's
        // amount complete. The next job needs its own 30, and "Fetch Coal" must therefore still
        // stand after the train has left.
        game.Models.Get<WarehouseModel>().Add(new Article(coal, 29));
        game.Play("until \"Fetch Coal\"", "tap \"Fetch Coal\"", "tap DispatchButton", "tap ConfirmButton", "see 2 of 3 free");
        game.Play("key Escape", "gone TrainDispatchPopup", "wait 0.5", "see Fetch Coal");
    }

    [Fact]
    public void A_newcomer_is_led_first_to_the_job_whose_timer_he_has_started()
    {
        const int express = 3, coal = 102, stone = 104;
        using var game = new RunningGame(player: "old-bramble");
        game.Start();
        game.Play("until \"Fetch Timber\"");
        var jobs = game.Models.Get<JobModel>();
        // An exported job is turned into one with a timer and a bonus. It keeps its id, so the old
        // job has to be removed before the changed one is added.
        var timed = jobs.GetActiveJobs().First(static job => job.ArticleId == stone).Export();
        (timed.JobType, timed.RequiredArticle, timed.Bonus) = (express, new(coal, 90), new() { Reward = timed.Reward });
        jobs.RemoveJob(timed.Id);
        var job = jobs.AddJob(timed)!;
        game.Play("wait 0.5", "see Fetch Timber");
        // Until this call the timer has not begun, and the step stayed with timber. With 20
        // minutes running, the timed job comes first; 21 minutes later the time is over and timber
        // returns.
        jobs.ActivateJob(job, game.Context.ServerTime.AddMinutes(20));
        game.Play("until \"Fetch Coal\"");
        game.Advance(TimeSpan.FromMinutes(21));
        game.Play("until \"Fetch Timber\"");
    }

    [Fact]
    public void Goods_that_lie_at_a_clearing_are_fetched_there_rather_than_where_they_pay_nothing()
    {
        const int stone = 104;
        using var game = new RunningGame(player: "old-bramble");
        game.Start();
        JobData? clearing = null;
        // A clearing may turn up only some time after the start, so the search is repeated and its
        // result kept for the comparison at the end.
        game.Until(() => (clearing = Jobs().Find(static job => job.JobType.IsDepletable)) != null);
        // With stone wanted by each job, the goods do not tell where the step leads. The target of
        // the dispatch popup does, and it must be the clearing.
        foreach (var job in Jobs()) job.RequiredArticle = new(stone, 30);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(clearing!));
        game.Play("until \"Fetch Stone\"", "tap \"Fetch Stone\"", "until TrainDispatchPopup");
        Assert.Same(clearing, game.Context.Popups.Get<TrainDispatchPopup>()!.Parameters.TripTarget);

        List<JobData> Jobs() => [.. game.Context.GetModel<IJobModel>().GetActiveJobs()];
    }

    [Theory]
    [InlineData(101)]                                                    // Wren is on its way
    [InlineData(104)]                                                    // the player does not own Old Bramble yet
    public void A_newcomer_is_not_led_to_a_job_without_a_train_for_it(int wanted)
    {
        const int timber = 101, coal = 102, noticeboard = 120;
        using var game = new RunningGame(player: "pupil");
        game.Start();
        game.Play("until \"Deliver Timber\"");
        var jobs = game.Context.GetModel<IJobModel>().GetActiveJobs().ToList();
        var asking = jobs.Find(static job => job.JobLocationId == noticeboard)!;
        // The noticeboard job wants timber, which the player has in stock, and the others want
        // coal. "Deliver Timber" would remain if only goods counted; the train demanded next
        // cannot be sent, so the step must move on to coal.
        foreach (var job in jobs) job.RequiredArticle = new(job == asking ? timber : coal, 15);
        (asking.Requirements[0].Type, asking.Requirements[0].Value) = (TrainRequirement.TrainId, wanted);
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(asking));
        game.Play("until \"Fetch Coal\"", "gone \"Deliver Timber\"");
    }

    [Fact]
    public void An_engine_on_a_logistics_track_is_not_to_be_made_stronger()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Prepare(BetterEveningLocal);
        game.Play("until \"Make Sootling stronger\"");
        // Only the engine with definition 201 is put on the track. Some engine must still be
        // proposed for strengthening, but no longer Sootling, which shows that the goal passed on
        // to another one.
        game.Prepare(("trains", static json => json["Trains"]!.AsArray().First(static one => (int)one!["DefinitionId"]! == 201)!["Route"] =
            System.Text.Json.JsonSerializer.SerializeToNode(TrainRoute.FromLogisticsTrack(1))));
        game.Play("until \"stronger\"", "gone \"Make Sootling stronger\"");
    }

    [Fact]
    public void Gold_for_a_dispatcher_is_not_to_be_spent_on_an_engine()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        (string, Action<JsonNode>) oneFewer = ("dispatcher", static json => json["Dispatchers"]![0]!["PermanentLevel"] = 2);
        // At level 11 with 6,500 gold no engine may be proposed, although the dispatcher cannot be
        // hired yet either.
        game.Prepare(oneFewer, ("player", static json => json["PlayerLevel"] = 11), Gold(6_500), BetterEveningLocal);
        game.Play("until GoalView", "gone \"stronger\"");
        // Level 12 and 12,000 gold bring the dispatcher within reach. This edit relies on the
        // earlier ones still standing, above all on the lowered dispatcher level.
        game.Prepare(("player", static json => json["PlayerLevel"] = 12), Gold(12_000));
        game.Play("tap \"Hire a dispatcher\"", "see A dispatcher for good");
    }

    [Fact]
    public void A_line_that_soon_pays_for_its_next_level_comes_before_a_dispatcher()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Prepare(("player", static json => json["PlayerLevel"] = 20), Gold(9_000), TrainsAt(level: 10));
        game.Play("wait 0.5", "gone \"Upgrade Evening Local\"");          // the upgrade of Moor Mail is better, and within reach
        game.Prepare(Gold(50_000));
        // The step must open the destination where the upgrade is bought, and it must disappear
        // once the level has been paid for.
        game.Play("tap \"Upgrade Moor Mail\"", "until DestinationPopup", "tap \"Upgrade\"", "key Escape", "gone \"Upgrade Moor Mail\"");
    }

    [Fact]
    public void A_line_for_which_no_dispatcher_is_left_is_not_worth_its_next_level()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Prepare(("player", static json => json["PlayerLevel"] = 20), Gold(4_500), TrainsAt(level: 15), Dispatchers(5));
        game.Play("until \"Upgrade Evening Local\"");
        // Nothing but the dispatcher level changes, from 5 to 1, so the loss of the goal can be
        // put down to it.
        game.Prepare(Dispatchers(1));
        game.Play("until GoalView", "gone \"Upgrade Evening Local\"");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2_500)]                                                   // enough for two levels of Tinderbox, but not of Sootling
    public void Gold_that_does_not_suffice_for_the_best_engine_is_not_to_be_spent_on_a_lesser_one(int gold)
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Prepare(Dispatchers(5), BetterEveningLocal);
        game.Play("until \"Make Sootling stronger\"");
        // Only the gold differs from the state that proposed Sootling. The check looks for
        // "stronger" without a name, so no other engine may step into its place.
        game.Prepare(Gold(gold));
        game.Play("until GoalView", "gone \"stronger\"");
    }

    [Fact]
    public void The_next_engine_to_be_made_stronger_may_have_no_line_on_the_board()
    {
        using var game = new RunningGame(player: "old-bramble");
        game.Start();
        // Gold and train parts are both provided, so the engine is not passed over for want of
        // either.
        game.Prepare(Gold(2_000), Stock(Articles.CommonTrainPart, 100));
        game.Play("until \"Make Old Bramble stronger\"");
    }

    [Fact]
    public void Containers_are_a_goal_only_while_one_costs_no_gems()
    {
        using var game = new RunningGame(player: "pupil");
        game.Start();
        game.Play("until \"Send trains out\"");
        var now = game.Context.ServerTime;
        // With no keys and the free container just taken, a box could be had only for gems, so the
        // task to open one must not be shown.
        game.Prepare(
            Stock(Articles.Keys, 0),
            ("task_lists", static json => json["TaskLists"]![0]!["Tasks"]![0]!["Type"] = "open_box"),
            ("shop", json => json["OfferContainers"] = new JsonArray(
                new JsonObject { ["DefinitionId"] = 1, ["LastBoughtAt"] = now, ["Count"] = 1 })));      // just bought for free
        game.Play("until GoalView", "gone \"Open containers\"");
        // Ten keys open a way without gems again, and the goal returns although the free container
        // is still used up.
        game.Models.Get<WarehouseModel>().Add(new Article(Articles.Keys, 10));
        game.Play("until \"Open containers\"");
    }

    /// <summary>
    /// Builds an edit that does nothing until it is handed to Prepare; it then sets the same level
    /// on each train that the player has.
    /// </summary>
    static (string, Action<JsonNode>) TrainsAt(int level) => ("trains", json =>
    {
        foreach (var train in json["Trains"]!.AsArray()) train!["Level"] = level;
    });

    /// <summary>The line is at its second level; the next one comes much later.</summary>
    static (string, Action<JsonNode>) BetterEveningLocal => ("destinations", static json =>
        json["Destinations"] = new JsonArray(new JsonObject { ["DefinitionId"] = 137, ["LocationId"] = 137, ["Level"] = 2 }));

    static (string, Action<JsonNode>) Gold(int amount) => Stock(Articles.Gold, amount);
    /// <summary>
    /// Changes the first dispatcher entry only, so the player's data must hold at least one.
    /// </summary>
    static (string, Action<JsonNode>) Dispatchers(int level) => ("dispatcher", json => json["Dispatchers"]![0]!["PermanentLevel"] = level);

    /// <summary>
    /// Sets the amount and does not add to it: Gold(0) leaves the player without gold. The article
    /// must already have an entry in the stored warehouse, or First throws.
    /// </summary>
    static (string, Action<JsonNode>) Stock(int article, int amount) => ("warehouse", json =>
        json["Articles"]!.AsArray().First(one => (int)one!["Id"]! == article)!["Amount"] = amount);

    [Fact]
    public void What_boxes_held_is_shown_once_when_nothing_is_in_the_way()
    {
        using var game = new RunningGame();
        game.Start();
        var boxes = game.Models.Get<ContainerModel>();
        // This popup stands in the way when the boxes arrive. After 1.5 seconds it must still be
        // the one in front, and only when it is gone may the boxes show.
        game.Context.Popups.Open(new RewardReceivedParameters("Before", new Reward(new Article(Articles.Gold, 7))));
        // The boxes hold 20 and 22 gold, and the second also an engine. The summary must therefore
        // show 42, the sum of both.
        boxes.Add([new(1, null, [new(Articles.Gold, 20)]), new(1, new() { DefinitionId = 103 }, [new(Articles.Gold, 22)])]);
        game.Run(1.5f);
        game.Play("see Before", "tap CollectButton", "gone RewardReceivedPopup");

        game.Until(static () => RunningGame.Find<TrainRoulettePopup>() != null);                       // the popup opens after a moment
        game.Play("until \"Copper Finch\"", "until OpenNextButton 60", "tap \"Open all\"");
        game.Play("see 42", "tap TurntableSummaryPopup/CollectButton", "gone TrainRoulettePopup");
        // An empty list means that the boxes count as shown, so they will not be presented again.
        Assert.Empty(boxes.ReceivedContainers);
    }

    [Fact]
    public void An_event_train_is_known_only_in_its_region_and_once_its_box_is_open()
    {
        using var game = new RunningGame();
        game.Start();
        var (models, turntable) = (game.Models, game.Context.Turntable);
        int kind = game.Context.Definitions.Get<TrainDefinition>(static train => train.Region == TrainPresenter.EventTrainRegion)![0].Id;
        models.Get<TrainModel>().Add(new(900, kind) { Level = 1, Region = 1 }, markAsNew: false);
        // The train was added to region 1 without a box, so its kind is known there at once.
        Assert.True(turntable.IsKnown(kind, 1));

        // The same kind is won for region 2. The box goes in before the train itself and is
        // awaited by the turntable, because a train that was there first would count as known for
        // a moment.
        var won = new TrainSessionData(901, kind) { Level = 1, Region = 2 };
        models.Get<ContainerModel>().Add([new(1, won, [])]);
        game.Until(() => turntable.UnopenedCount > 0);
        models.Get<TrainModel>().Add(won, markAsNew: true);
        // The player owns the train by now, yet its box is unopened, so calling it known would
        // give the surprise away.
        Assert.False(turntable.IsKnown(kind, 2));
    }

    [Fact]
    public void A_price_is_asked_for_once_and_paid_before_the_button_acts()
    {
        using var game = new RunningGame();
        game.Start();
        var (context, warehouse) = (game.Context, game.Models.Get<WarehouseModel>());
        int bought = 0;
        var button = EngineObject.Clone(Assets.Load<BuyButtonBehaviour>("BuyButton"), RunningGame.Find<PopupsParent>()!.Transform);
        Offer(new Article(Articles.Gems, 20));

        game.Play("tap BuyButton");
        // Clicks directly, without waiting for the question of the first tap. One Close must be
        // enough to clear the screen, and nothing may have been bought.
        button.Get<Button>()!.Click();                                   // the second click of an impatient player
        game.Play("until ConfirmationPopup", "tap ConfirmationPopup/Close", "gone ConfirmationPopup");
        Assert.Equal(0, bought);
        game.Play("tap BuyButton", "until ConfirmationPopup", "tap ConfirmationGemButton", "gone ConfirmationPopup");
        Assert.Equal(1, bought);

        // The new player has 200 gold, one less than the price. A single coin more must enable the
        // button without another Init, and gold is then paid without a question.
        Offer(new Article(Articles.Gold, 201));
        Assert.False(button.IsEnabled);
        warehouse.Add(new Article(Articles.Gold, 1));
        game.Until(() => button.IsEnabled);
        game.Play("tap BuyButton");
        Assert.Equal(2, bought);

        // The claim opens in five minutes. A little of that has passed when the text is drawn, so
        // it reads "4m", and the button must stay disabled until then.
        var start = context.ServerTime.AddMinutes(5);
        button.Init(new ClaimStrategy(context, start, ClaimButtonType.Free, showTimer: true), () => bought++);
        game.Play("see 4m");
        Assert.False(button.IsEnabled);
        game.Advance(TimeSpan.FromMinutes(5));
        // The button gets a new strategy with the same start, which now lies in the past, so it
        // must offer the claim for free.
        button.Init(new ClaimStrategy(context, start, ClaimButtonType.Free, showTimer: true), () => bought++);
        game.Play("see Free", "tap BuyButton");
        Assert.Equal(3, bought);

        void Offer(Article price) =>
            button.Init(new BuyWithArticlesStrategy(new BuyWithArticlesParameters(context, price)), () => bought++);
    }

    [Fact]
    public void The_wheel_calls_for_its_bonus_spin_while_the_player_is_in_a_region()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var now = game.Context.ServerTime;
        var events = new List<EventData>();
        game.Context.GetModel<IEventModel>().GetEvents(events);         // on some days, one of them would be announced first
        game.Context.Event.SaveSeenEvents(events.Select(static one => one.UniqueId), StorageKeys.HasSeenEventStarted);
        game.Prepare(("lucky_wheels", json =>
        {
            var wheel = json["Luckywheels"]![0]!;
            (wheel["SpinCount"], wheel["BonusSpin"], wheel["LastSpinAt"]) = (3, true, now);
        }));
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1), UseTransition.No);
        // The last spin was set to the present, so 61 minutes put it just over an hour back. The
        // popup must come although the player is away from the station.
        game.Advance(TimeSpan.FromMinutes(61));
        game.Play("until LuckyWheelBonusSpinPopup", "until LocalMap");
    }
}
