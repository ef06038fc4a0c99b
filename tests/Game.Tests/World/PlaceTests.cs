/*
 * Visits the region maps of a running game and checks what the signs over the places show, which
 * job or order they lead to, and how the scenery follows. A test typically reaches a region by
 * taps or the navigator, changes model data directly, raises the matching event or calls Init
 * where the change has to be announced, and then polls with Until. OpenJob, CardOf and IsGreen
 * read the markers as they are at that moment and give null if there is none, so a condition can
 * be asked again until the marker has come up.
 */
using System.Xml.Linq;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Dispatchers;
using Hollowmere.Models.Guilds;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class PlaceTests
{
    /// <summary>
    /// Ids of places on the map. Some serve other lookups too: Board and MillRow also as a job's
    /// JobLocationId, and MoorPit also as the id of a destination.
    /// </summary>
    const int Board = 120, RiverCamp = 108, MoorPit = 133, MillRow = 105;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_place_celebrates_when_its_own_job_is_done_unless_that_was_paid_elsewhere(bool isPaidAtStation)
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        ToRegion();
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First(static one => one.RegionId == 1);
        var starters = RunningGame.FindAll<LocationAnimationStarter>();
        // The progress is complete, but the job can be collected only in 10 minutes, so nothing
        // may celebrate yet. The event is raised by hand, since the date is set directly on the
        // data.
        job.AddProgress(job.GetRemainingAmount());
        job.CollectableFrom = game.Context.ServerTime.AddMinutes(10);    // the job's last train is on its way
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobCollectionTimeChanged(job));
        game.Run(0.1f);
        Assert.DoesNotContain(starters, Celebrates);
        if (isPaidAtStation) game.Play("tap StationMarkerBehavior", "until HudPanel", "gone ScreenTransitionPopup");
        game.Advance(TimeSpan.FromMinutes(11));
        if (isPaidAtStation)
        {
            game.Models.Get<JobModel>().RemoveJob(job);
            ToRegion();
        }
        bool isNextInTurn = false;
        // Ends the wait for something that must not happen. If the job was paid, the flag turns
        // true when the queue reaches this action, and the check then expects no celebration.
        // Otherwise it stays false, and only a celebration ends the wait.
        game.Context.EnqueueAction(() => isNextInTurn = isPaidAtStation);
        game.Until(() => isNextInTurn || starters.Exists(Celebrates));
        Assert.Equal(
            isPaidAtStation ? [] : [job.LocationId],
            starters.FindAll(Celebrates).Select(static one => one.GetInParents<LocalMapLocationBehaviour>()!.LocationId));

        void ToRegion() => game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");

        static bool Celebrates(LocationAnimationStarter place) => place.GetInChildren<Particles>()!.Playing;
    }

    [Fact]
    public void What_a_job_wants_cleared_lies_at_its_place_until_the_job_is_done()
    {
        const int storm = 124;
        using var game = new RunningGame(player: "young");
        game.Start();
        var jobs = game.Models.Get<JobModel>();
        game.Until(() => jobs.GetJobByJobLocationId(storm) != null);
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        var tree = RunningGame.FindAll<DynamicLocationBehaviour>()
            .Select(static place => place.GetInChildren<RegionJobLocationBehaviour>()).First(static one => one?.Object.Name == "storm")!
            .GetInChildren<Model>();
        Assert.NotNull(tree);
        // Removing the job from the model counts as its end. The very tree found before must then
        // be switched off.
        jobs.RemoveJob(jobs.GetJobByJobLocationId(storm)!);
        game.Until(() => !tree.ActiveAndEnabled);
    }

    [Fact]
    public void A_sign_says_more_to_a_hand_that_comes_to_it_not_to_one_it_comes_under()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play(
            """tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup", "scroll DestinationMarker 0");
        game.Until(static () => OpenSigns().Count == 1);
        var place = RunningGame.FindAll<LocalMapLocationBehaviour>().Single(static one => one.ShownMarker == OpenSigns()[0]);
        // Init shows the sign again under a pointer that hasn't moved. For 60 frames of 1/60 s,
        // one second, it must stay folded; it may open only when the pointer has left and come
        // back.
        place.Init();
        for (int frame = 0; frame < 60; frame++) game.Run(1 / 60f);
        Assert.Empty(OpenSigns());
        game.Play("scroll 50%,50% 0", "scroll DestinationMarker 0");
        game.Until(static () => OpenSigns().Count == 1);

        static List<Marker> OpenSigns() => RunningGame.FindAll<Marker>()
            .FindAll(static one => one.Object.Get<UnfoldOnHover>() is { Share: 1 });
    }

    /// <summary>Of the many markers in a region, one is unfolded. It leads the player from job to job.</summary>
    [Fact]
    public void The_open_sign_leads_to_what_can_be_done_and_on_when_that_is_served()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        // OpenJob takes a marker that is wider than high as the open one. It gives null while
        // there is none, so the wait goes on; two open markers at once would make it throw.
        game.Until(static () => OpenJob() is JobData);
        var job = (JobData)OpenJob()!;
        var warehouse = game.Context.GetModel<IWarehouseModel>();
        Assert.True(warehouse.HasEnough(job.RequiredArticle));
        Assert.True(IsGreen(job));

        // Single makes the test rest on there being one suitable train: with that one away,
        // nothing can be done for the job, though its goods are in the warehouse.
        int onlyTrain = game.Context.GetManager<TripPresenter>()!.GetTrainsFor(job).Single().InstanceId;
        // Only one unit is sent, so the trip occupies the train without finishing the job, and the
        // sign can return to the job once the train is back.
        game.Context.ProcessCommand(
            new DispatchTrainToJobInput(job.UniqueId, onlyTrain, job.LocationId, job.RequiredArticle.WithAmount(1)));
        game.Until(() => OpenJob() is JobContractData);                  // no other train may go to the first job
        Assert.False(IsGreen(job));
        game.Advance(TimeSpan.FromMinutes(1));
        game.Until(() => OpenJob() == job);

        job.AddProgress(job.GetRemainingAmount());
        job.CollectableFrom = game.Context.ServerTime.AddMinutes(10);    // the job's last train is on its way
        game.Context.EventAggregator.Trigger(new JobEvents.OnJobCollectionTimeChanged(job));
        game.Until(() => OpenJob() is JobContractData);
        var order = (JobContractData)OpenJob()!;
        Assert.True(warehouse.HasEnough(order.Contract.Conditions));

        // With the job waiting for its last train and the first order reserved, the sign has to go
        // on to a third.
        Reserve(order, game);
        game.Until(() => OpenJob() is { } next && next != job && next != order);

        game.Advance(TimeSpan.FromMinutes(11));
        game.Until(() => OpenJob() == job);                              // the job's reward can be collected
    }

    /// <summary>
    /// An express job whose goods are missing is no exception, since a click on it starts its bonus time. It isn't open then either.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sign_is_green_only_if_one_of_its_own_trains_can_leave(bool isExpress)
    {
        const int Coal = 102, MillRowJob = 105, Express = 3;
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        var models = game.Models;
        var (fleet, warehouse, jobs) = (models.Get<TrainModel>(), models.Get<WarehouseModel>(), models.Get<JobModel>());
        var job = jobs.GetActiveJobs().First(static job => job.JobLocationId == MillRowJob);
        // The express job is made from the ordinary one: its export gets another id, type and
        // bonus and is added in its place. Its goods are taken from the warehouse first, yet the
        // sign must turn green.
        if (isExpress)
        {
            warehouse.Remove(new Article(job.ArticleId, warehouse.GetAmount(job.ArticleId)));
            jobs.RemoveJob(job);
            var express = job.Export();
            (express.Id, express.JobType, express.Bonus) = ("express", Express, new() { Reward = new(new Article(Articles.Gold, 50)) });
            job = jobs.AddJob(express)!;
        }
        game.Until(() => IsGreen(job) == true);

        int onlyTrain = game.Context.GetManager<TripPresenter>()!.GetTrainsFor(job).Single().InstanceId;
        // Coal fills the warehouse to its capacity, so the train that comes back with 10 more
        // can't be unloaded and isn't free for the job. Taking the coal out again must be enough
        // to turn the sign green, as the test itself hasn't unloaded the train by then.
        var coal = new Article(Coal, warehouse.GetRemainingCapacity(Coal));
        warehouse.Add(coal);
        fleet.SetOnTrip(
            onlyTrain, game.Context.GetModel<IDestinationModel>().ById(MoorPit)!, new TrainLoad(new(Coal, 10), requireCollect: true),
            boostedDuration: 1);
        game.Advance(TimeSpan.FromMinutes(1));
        game.Until(() => fleet.IsWaitingForUnload(onlyTrain, game.Context.ServerTime) && IsGreen(job) == false);
        warehouse.Remove(coal);
        game.Until(() => IsGreen(job) == true);

        // All dispatchers are busy but one, whose hire ends
        var (dispatchers, others) = (models.Get<DispatcherModel>(), new List<TrainData>());
        fleet.GetTrains(others, train => train.InstanceId != onlyTrain);
        foreach (var train in others.Take(game.Context.Dispatchers.CountAll(ContentCategory.Regular)))
            fleet.SetOnTrip(train.InstanceId, job, new TrainLoad(), boostedDuration: 3600);
        fleet.UnloadAndTrySendToDepot(onlyTrain, 10);
        // The train has been unloaded and sent to the depot, so it is the lack of a dispatcher
        // that must now keep the sign from being green.
        dispatchers.SetExpirationDate(ContentCategory.Regular, 1, game.Context.ServerTime.AddSeconds(1));
        game.Until(() => IsGreen(job) == false);
        foreach (var order in RunningGame.FindAll<JobMarker>().Select(static one => one.FirstJob).OfType<JobContractData>())
            Reserve(order, game);                                        // the last that could be done now
        game.Until(() => OpenJob() is JobData);
        Assert.NotEqual(job, OpenJob());
        dispatchers.SetExpirationDate(ContentCategory.Regular, 1, DateTime.MaxValue);
        game.Until(() => IsGreen(job) == true);
        if (!isExpress) return;

        // So much that the time for the bonus would end first
        jobs.RemoveJob(job);
        var longer = job.Export();
        (longer.Id, longer.RequiredArticle) = ("longer", job.RequiredArticle.WithAmount(5000));
        job = jobs.AddJob(longer)!;
        game.Run(1);
        Assert.False(IsGreen(job));
    }

    [Fact]
    public void A_job_can_go_on_once_the_train_with_its_goods_is_back()
    {
        const int ForestSiding = 132;
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        var models = game.Models;
        var (fleet, warehouse) = (models.Get<TrainModel>(), models.Get<WarehouseModel>());
        var job = models.Get<JobModel>().GetActiveJobs().First(static job => job.JobLocationId == MillRow);
        warehouse.Remove(new Article(job.ArticleId, warehouse.GetAmount(job.ArticleId)));
        // The goods that the job wants are on the train and not in the warehouse. The load has to
        // be collected and the test doesn't do that, so the job must count the goods as at hand
        // while they are still on board.
        fleet.SetOnTrip(
            1, game.Context.GetModel<IDestinationModel>().ById(ForestSiding)!, new TrainLoad(job.RequiredArticle, requireCollect: true),
            boostedDuration: 60);
        // Both patterns fail on a null card, so a missing marker prolongs the wait and isn't taken
        // for an answer.
        game.Until(() => CardOf(job) is { IsAtHand: false });
        game.Advance(TimeSpan.FromMinutes(2));
        game.Until(() => CardOf(job) is { IsAtHand: true });
    }

    [Fact]
    public void A_sign_of_the_guild_is_green_while_one_of_its_own_dispatchers_is_free()
    {
        const int GuildHaven = 27000, FishQuay = 332;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Play("tap HudPanel/Guild", "tap \"Join\"", "see Chat", "key Escape", "gone GuildPopup");
        var (context, jobs, fleet) = (game.Context, new List<JobData>(), new List<TrainData>());
        // The query is repeated until the guild has an unfinished job; on an empty list MaxBy
        // would return null below.
        game.Until(() =>
        {
            context.GetModel<IGuildModel>()!.GetJobs(jobs, static job => !job.IsFinished());
            return jobs.Count > 0;
        });
        var largest = jobs.MaxBy(static job => job.GetRemainingAmount())!;           // the largest, since the other members deliver, too
        game.Models.Get<WarehouseModel>().Add(largest.RequiredArticle);
        context.ScreenNavigator.NavigateToRegion(context.Definitions.Get<RegionDefinition>(GuildHaven));
        game.Until(() => IsGreen(largest) == true);

        context.GetModel<ITrainModel>().GetTrains(fleet);
        // Where is evaluated lazily, so each train is checked after the dispatches before it, and
        // the count is asked again before each command. No more trains are sent once the regular
        // dispatchers are used up, and the assertion below fails if there were too few trains for
        // that.
        foreach (var train in fleet.Where(
            train => context.GetManager<TripPresenter>()!.IsValid(context.GetModel<IDestinationModel>().ById(FishQuay)!, train)))
            if (context.Dispatchers.CountAvailable(ContentCategory.Regular) > 0)
                context.ProcessCommand(new DispatchTrainToDestinationInput(train.InstanceId, FishQuay));
        Assert.Equal(0, context.Dispatchers.CountAvailable(ContentCategory.Regular));
        game.Run(1);
        // The player's regular dispatchers are all away, so the sign can't owe its green to them.
        Assert.True(IsGreen(largest));
    }

    /// <summary>A card that unfolds while the pointer only passes over it must not take a click that is meant for a marker below.</summary>
    [Theory]
    [InlineData(Board, RiverCamp, 0.2f, false)]
    [InlineData(Board, RiverCamp, 1, true)]
    [InlineData(MoorPit, MillRow, 0.2f, false)]
    [InlineData(MoorPit, MillRow, 1, true)]
    public void An_open_sign_yields_to_what_it_covers_until_its_cards_have_been_seen(int above, int below, float seconds, bool keeps)
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        game.Run(2);
        var (open, covered) = (SignOf(above), SignOf(below));
        // Aims 9 units inside the left edge and at half the height, in percent of the screen: an
        // edge at 183 on a width of 1920 gives 100 * 192 / 1920 = 10%. The var pattern matches any
        // value and only names the bounds. The invariant culture keeps the decimal point in the
        // script.
        string ToSign(Marker sign) => HudArea.BoundsOf(sign.Object.Rect!) is var at
            ? string.Create(
                CultureInfo.InvariantCulture, $"scroll {100 * (at.Min.X + 9) / Device.Size.X}%,{100 * at.Center.Y / Device.Size.Y}% 0")
            : "";
        game.Play(ToSign(open));
        // After 0.2 seconds on the open sign the pointer can pass to the covered one; after 1
        // second the open sign keeps it. In both cases a later return to the open sign must reach
        // it again.
        game.Run(seconds);
        game.Play(ToSign(covered));
        game.Run(0.1f);
        Assert.Same(keeps ? open : covered, Pointer.Target?.GetInParents<Marker>());
        game.Run(1);
        game.Play(ToSign(open));
        Assert.Same(open, Pointer.Target?.GetInParents<Marker>());

        static Marker SignOf(int location) =>
            RunningGame.FindAll<LocalMapLocationBehaviour>().Single(one => one.LocationId == location).ShownMarker!;
    }

    [Fact]
    public void An_order_appears_over_its_place_when_its_time_has_come()
    {
        const int mayorsOffice = 121;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(() => game.Context.ScreenNavigator.IsRegionActive(1) && RunningGame.Find<ScreenTransitionPopup>() == null);
        var place = RunningGame.FindAll<LocalMapLocationBehaviour>().Single(static one => one.LocationId == mayorsOffice);
        Assert.NotNull(place.ShownMarker);

        List<JobContractData> orders = [];
        game.Context.GetModel<IContractModel>().GetJobContracts(orders, static one => one.LocationId == mayorsOffice);
        // All orders of the place are put off, so Init finds nothing to show. Later the marker
        // must come up by itself: Init isn't called again after the 11 minutes.
        foreach (var order in orders) order.Contract.UsableFrom = game.Context.ServerTime.AddMinutes(10);
        place.Init();
        Assert.Null(place.ShownMarker);

        game.Advance(TimeSpan.FromMinutes(11));
        game.Until(() => place.ShownMarker != null);
    }

    [Fact]
    public void Of_two_jobs_at_a_place_everybody_is_led_to_the_right_one()
    {
        const int market = 123;
        using var game = new RunningGame(player: "young");
        game.Start();
        var context = game.Context;
        var jobs = game.Models.Get<JobModel>();
        game.Until(() => jobs.GetJobByJobLocationId(market) != null);
        var warehouse = game.Models.Get<WarehouseModel>();
        // Two job locations share one place on the map: the marker found through notice.LocationId
        // later shows the market's job first.
        var stall = jobs.GetJobByJobLocationId(market)!;
        var notice = jobs.GetJobByJobLocationId(Board)!;
        jobs.RemoveJob(notice);                                          // added again, so that it comes after the market's job
        notice = jobs.AddJob(notice.Export())!;

        // The second pay is a hundred times the first, because the notice keeps its 1,000,000 in
        // the second round and the stall has to beat it.
        foreach (var (job, pay) in ((JobData, int)[])[(notice, 1_000_000), (stall, 100_000_000)])
        {
            job.Reward = new([new Article(Articles.Gold, pay)]);         // the job that pays best for its time becomes a goal
            warehouse.Add(job.RequiredArticle);
            job.AddProgress(1);
            context.EventAggregator.Trigger(new JobEvents.OnJobProgressChanged(job));
            ToStation();
            game.Play($"""tap "for {job.LocaKey.Translate()}" """);
            ExpectDispatchTo(job);
        }

        var trains = context.GetModel<ITrainModel>();
        List<TrainData> fleet = [];
        trains.GetTrains(fleet, train => trains.IsTrainSuitableForTripTarget(train, notice));
        context.ProcessCommand(
            new DispatchTrainToJobInput(notice.UniqueId, fleet[0].InstanceId, Board, notice.RequiredArticle.WithAmount(1)));
        ToStation();
        game.Play("""tap "Trains" """, "tap FleetTrainView/JobButton");
        ExpectDispatchTo(notice);

        var place = RunningGame.FindAll<LocalMapLocationBehaviour>().Single(one => one.LocationId == notice.LocationId);
        // The market's job is finished but locked for 10 minutes, so opening the place must offer
        // the notice. After 11 minutes the marker puts the finished job first, and the place must
        // open that one.
        stall.UnlocksAt = context.ServerTime.AddMinutes(10);
        stall.AddProgress(stall.RequiredArticle.Amount - stall.Progress);
        place.Init();
        place.OpenLocation();
        ExpectDispatchTo(notice);
        game.Advance(TimeSpan.FromMinutes(11));
        game.Until(() => place.ShownMarker is JobMarker marker && marker.FirstJob == stall);    // the job's reward can be collected
        place.OpenLocation();
        ExpectDispatchTo(stall);

        void ToStation()
        {
            context.ScreenNavigator.NavigateToStation();
            game.Until(() => context.ScreenNavigator.IsStationScreenActive() && RunningGame.Find<ScreenTransitionPopup>() == null);
        }

        // Same compares objects, not ids, so the popup must hold this very job. It is closed at
        // the end, since the next wait would otherwise be met by the old popup.
        void ExpectDispatchTo(JobData job)
        {
            game.Until(() => context.Popups.IsVisible<TrainDispatchPopup>());
            Assert.Same(job, context.Popups.Get<TrainDispatchPopup>()!.Parameters.TripTarget);
            context.Popups.CloseAll(instant: true);
        }
    }

    /// <summary>Otherwise the place would stay a building site forever, or be finished too early.</summary>
    [Fact]
    public void A_place_has_a_look_for_each_job_of_its_story()
    {
        // The number of jobs for each kind of story, keyed by the name of its XML element. The
        // quest of the place must have as many milestones, for example 3 for a Story.
        Dictionary<string, int> jobs = new() { ["ShortStory"] = 2, ["Story"] = 3, ["LongStory"] = 5 };
        using var game = new RunningGame();
        game.Start();
        var stories = Directory.EnumerateFiles(Path.Combine(RunningGame.Content, "world/Regions")).Select(XDocument.Load)
            .SelectMany(static region => region.Descendants("Place").Elements())
            .Where(one => jobs.ContainsKey(one.Name.LocalName)).ToList();
        Assert.NotEmpty(stories);
        Assert.All(stories, story =>
        {
            int place = int.Parse(story.Parent!.Attribute("locationId")!.Value, CultureInfo.InvariantCulture);
            // The id stands on both sides only so that a failure names the place.
            Assert.Equal(
                (place, game.Context.Definitions.Get<RegionQuestDefinition>(place).Milestones.Count), (place, jobs[story.Name.LocalName]));
        });
    }

    /// <summary>Returns the first job of the marker that is unfolded by itself.</summary>
    static IJob? OpenJob() =>
        RunningGame.FindAll<JobMarker>().SingleOrDefault(static one => one.Object.Rect!.Size.X > one.Object.Rect.Size.Y)?.FirstJob;

    /// <summary>
    /// Takes an order out of what can be done for the next hour. The event is raised by hand, since
    /// the date is set directly on the contract.
    /// </summary>
    static void Reserve(JobContractData order, RunningGame game)
    {
        game.Context.PlayerPrefs.SetContractsSeen(order);
        order.Contract.ReservedUntil = game.Context.ServerTime.AddHours(1);
        game.Context.EventAggregator.Trigger(new ContractEvents.OnContractReserved(order.ContractId));
    }

    /// <summary>Whether the job's marker on the map is green, which means that something can be done; null if it has no marker.</summary>
    static bool? IsGreen(JobData job)
    {
        // Inactive children are included, since a Ready part that is switched off means false.
        // Left out, it would be missing and read as null, like a job with no card.
        var parts = new List<UiRect>();
        CardOf(job)?.GetAllInChildren(parts, inactive: true);
        return parts.Find(static one => one.Name == "Ready")?.Object.Active;
    }

    static JobMarkerJobView? CardOf(JobData job) =>
        RunningGame.FindAll<JobMarkerJobView>().Find(one => one.Job is JobData shown && shown.UniqueId == job.UniqueId);
}
