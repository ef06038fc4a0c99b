/*
 * Checks the job list, the dispatch popup and the times that jobs and articles report. The tests
 * start a RunningGame, some with a named player, change models directly and then look at the
 * result: through the JobCards on screen, through Play scripts, or through GetTimeToFinish and
 * GetSupplyTime. Cards are read only once the popup is Open.
 */
using Definitions;
using Hollowmere.Models.Logistics;

namespace Hollowmere.GameTests;

public sealed class JobListTests
{
    [Fact]
    public void Jobs_of_one_kind_stand_in_the_order_of_the_times_on_their_cards()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Context.Popups.Open(new JobListParameters());
        game.Until(() => game.Context.Popups.Peek() is { State: PopupState.Open });

        // Reading order: higher cards first, then left to right. Y is rounded so that cards of one
        // row with tiny differences count as equal and X decides. ToLookup keeps this order within
        // a kind.
        var kinds = RunningGame.FindAll<JobCard>().Where(static card => card.Object.ActiveInTree && card.Job != null)
            .OrderByDescending(static card => MathF.Round(card.Transform.Position.Y)).ThenBy(static card => card.Transform.Position.X)
            .Select(static card => card.Job!).ToLookup(static job => job.JobType.PriorityInJobList);
        // With fewer cards of a kind the order check below could pass by chance.
        Assert.Contains(kinds, static kind => kind.Count() > 2);
        Assert.All(kinds, kind =>
        {
            var times = kind.Select(job => job.GetTimeToFinish(game.Context)).ToList();
            Assert.Equal(times.Order(), times);
        });
    }

    [Fact]
    public void The_list_begins_with_an_order_that_can_be_handed_over()
    {
        using var game = new RunningGame(player: "trader");
        game.Start();
        game.Context.Popups.Open(new JobListParameters(BeginsWithOrders: true));
        game.Play("until ReadyContractCard", "gone \"Town orders\"");
    }

    [Fact]
    public void All_cards_stay_below_the_headings_when_one_has_gone()
    {
        using var game = new RunningGame();
        game.Start();
        var jobs = game.Models.Get<JobModel>();
        var more = jobs.GetActiveJobs().First(game.Context.Jobs.IsJobSuitableForJobList).Export();
        // The exported job still carries the id of its source, so it needs one of its own before
        // it is added beside it.
        more.Id = "more";
        var added = jobs.AddJob(more)!;
        game.Context.Popups.Open(new JobListParameters());
        game.Until(() => game.Context.Popups.Peek() is { State: PopupState.Open });
        // Three cards with one distinct height, so all stand in a single row. After the removal
        // the remaining two must still share one.
        Assert.Equal((3, 1), CountCardsAndLines());
        jobs.RemoveJob(added);
        // Gives the list time to react to the removal before the cards are counted again.
        game.Run(1);
        Assert.Equal((2, 1), CountCardsAndLines());

        static (int, int) CountCardsAndLines()
        {
            var cards = RunningGame.FindAll<JobCard>().Where(static card => card.Object.ActiveInTree && card.Job != null).ToList();
            return (cards.Count, cards.Select(static card => MathF.Round(card.Transform.Position.Y)).Distinct().Count());
        }
    }

    [Fact]
    public void A_job_that_pays_only_a_new_line_shows_no_reward_beside_it()
    {
        const int eveningLocal = 137;
        using var game = new RunningGame();
        game.Start();
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
        game.Context.Popups.Open(new TrainDispatchParameters(job));
        // Seeing the text first proves that the script can find it, so its absence further down
        // has a meaning.
        game.Play("see Your reward");
        // Closed at once, so that the old popup can't satisfy the "until" below.
        game.Context.Popups.CloseAll(instant: true);

        var changed = job.Export();
        changed.Reward = new(new Item(ItemCategory.UnlockedContent, eveningLocal, 1, 0));
        game.Models.Get<JobModel>().UpdateJob(changed);
        game.Context.Popups.Open(new TrainDispatchParameters(job));
        game.Play("until TrainDispatchPopup", "wait 1", "gone \"Your reward\"");
    }

    [Fact]
    public void A_job_waits_until_a_suitable_train_is_back()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var (context, fleet, wait) = (game.Context, game.Models.Get<TrainModel>(), TimeSpan.FromMinutes(10));
        var jobs = context.GetModel<IJobModel>().GetActiveJobs().Where(static job => !job.JobType.IsDepletable).ToList();
        // The fewest suitable trains, but at least one, since all of them are sent away below.
        var job = jobs.Where(job => TrainsFor(job).Count > 0).MinBy(job => TrainsFor(job).Count)!;
        var trains = TrainsFor(job);
        int load = trains.Sum(train => fleet.GetArticleAmountByTripTarget(train, job));
        // Stock for one unit more than all suitable trains carry together, so that the trains and
        // not the warehouse set the times.
        game.Models.Get<WarehouseModel>().Add(new Article(job.ArticleId, load + 1));
        var trip = job.GetTravelTime(context);

        job.RequiredArticle = new(job.ArticleId, 1);
        // One unit fits into one idle train, so only the travel time counts.
        Assert.Equal(trip, job.GetTimeToFinish(context));
        foreach (var train in trains)
            fleet.SetOnTrip(train.InstanceId, job, new TrainLoad(new(job.ArticleId, 1), requireCollect: true), wait.TotalSeconds);
        // Shows that the wait below is not caused by full slots.
        Assert.False(fleet.AreSlotsFull(job.ContentCategoryId, context.ServerTime));
        AssertNear(wait + trip);
        job.RequiredArticle = new(job.ArticleId, load + 1);
        // All trains together move "load" units in one round, so the last unit needs a second
        // round: ten minutes of waiting and two travel times.
        AssertNear(wait + 2 * trip);
        job.RequiredArticle = new(job.ArticleId, 1);
        game.Advance(wait);
        Assert.Equal(trip, job.GetTimeToFinish(context));                // a train that only has to be unloaded can leave at once

        List<TrainData> TrainsFor(JobData job) => context.GetManager<TripPresenter>()!.GetTrainsFor(job);
        // The clock may run on while the test works, so up to five seconds less are accepted, but
        // nothing above the given time.
        void AssertNear(TimeSpan time) => Assert.InRange(job.GetTimeToFinish(context), time - TimeSpan.FromSeconds(5), time);
    }

    [Fact]
    public void A_job_counts_the_load_of_a_logistics_track_if_it_is_there_before_a_train()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var (context, tracks) = (game.Context, game.Models.Get<LogisticsModel>());
        // The long duration makes the track slower than a train after Dispatch, so that it counts
        // only once SpeedUp has been called.
        var definition = context.Definitions.Get<LogisticsTrackDefinition>()!.First(static one => one.Duration > 3600);
        var track = new TrackData(definition);
        tracks.Add(track);
        // Exactly 20 above the stock, so 20 are missing until the 24 on the track count.
        var wanted = new Article(definition.ArticleId, context.GetModel<IWarehouseModel>().GetAmount(definition.ArticleId) + 20);
        var byTrain = wanted.GetSupplyTime(context);
        // Leaves a clear gap to the ten seconds that the track is given below.
        Assert.True(byTrain > TimeSpan.FromSeconds(20));

        track.Dispatch(1, 24, context.ServerTime);
        Assert.Equal(byTrain, wanted.GetSupplyTime(context));
        Assert.Equal(20, wanted.GetSupply(context).Missing);
        track.SpeedUp(context.ServerTime.AddSeconds(10));
        Assert.Equal(0, wanted.GetSupply(context).Missing);
        Assert.InRange(wanted.GetSupplyTime(context), TimeSpan.FromSeconds(5), TimeSpan.FromSeconds(10));
        track.SpeedUp(context.ServerTime);
        Assert.Equal(TimeSpan.Zero, wanted.GetSupplyTime(context));
        // Stock plus 25 is one more than the stock and the track's 24 together, so something still
        // has to be fetched.
        Assert.True(wanted.WithAmount(wanted.Amount + 5).GetSupplyTime(context) > TimeSpan.Zero);

        var warehouse = game.Models.Get<WarehouseModel>();
        // Empties the stock, so that the job's 20 have to come from the 24 on the track.
        warehouse.Remove(wanted.WithAmount(warehouse.GetAmount(wanted.Id)));
        var job = context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
        job.RequiredArticle = new(wanted.Id, 20);
        context.Popups.Open(new TrainDispatchParameters(job));
        // The script names Wool, so it depends on the article of the definition picked above.
        // Collecting 24 covers the 20, and after Escape the dispatch popup has to go on to
        // choosing a train.
        game.Play(
            "see 24 Wool, ready to collect", "tap \"Get Wool\"", "tap \"Collect 24\"", "key Escape", "gone LogisticsCenterPopup",
            "see Choose a train to deliver Wool");
    }
}
