/*
 * Sends trains on trips in a running game and checks when a job counts a departure as half empty.
 * The first test follows one train to a source, through unloading and on to a job, with a local
 * helper that plays each trip to its end. The second builds variants of an active job and changes
 * the stock and the trains between its checks, so the order of its steps matters.
 */
using Hollowmere.Models.Destinations;

namespace Hollowmere.GameTests;

public sealed class TripTests
{
    [Fact]
    public void A_train_fetches_wares_and_takes_them_to_a_job()
    {
        using var game = new RunningGame();
        game.Start();
        var trains = game.Context.GetModel<ITrainModel>();
        var returned = new List<int>();
        game.Context.EventAggregator.Register<ActiveTrainManager.OnTrainTripFinishedEvent>(e => returned.Add(e.TrainId));
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First();

        // Takes a source of the very article that the job wants, so that the wares of the first
        // trip serve the second.
        var source = game.Context.Definitions.Get<DestinationDefinition>(one => one.ArticleId == job.ArticleId && one.RegionId == 1)!
            .Select(one => game.Context.GetModel<IDestinationModel>().ById(one.Id)).First();
        int train = trains.GetSuitableTrainsForTripTarget(source, filterDispatchable: false, ordered: true)[0].InstanceId;
        Send(new DispatchTrainToDestinationInput(train, source!.Definition.Id));
        Assert.True(trains.IsWaitingForUnload(train, game.Context.ServerTime));
        // The train waits for this after its first trip. The wares have to be unloaded before the
        // job can be supplied with them.
        game.Context.ProcessCommand(new UnloadTrainInput(train));

        Send(new DispatchTrainToJobInput(job.UniqueId, train, job.JobLocationId, new Article(job.ArticleId, 1)));
        Assert.True(trains.CanBeDispatched(train, game.Context.ServerTime));
        Assert.Equal([train, train], returned);

        // The train must be busy right after the command. The three hours then pass at once, and
        // the wait ends when the finished event adds an entry to returned. Counting from before
        // makes it work for the second trip as well.
        void Send(ICommandInputData input)
        {
            int before = returned.Count;
            game.Context.ProcessCommand(input);
            Assert.False(trains.CanBeDispatched(train, game.Context.ServerTime));
            game.Advance(TimeSpan.FromHours(3));
            game.Until(() => returned.Count > before);
        }
    }

    [Fact]
    public void Only_a_market_loses_by_a_train_that_saves_no_trip_by_waiting()
    {
        using var game = new RunningGame();
        game.Start();
        var (trains, known) = (game.Context.GetModel<ITrainModel>(), game.Context.GetModel<IJobModel>().GetActiveJobs().First());
        var train = trains.GetSuitableTrainsForTripTarget(known, filterDispatchable: false, ordered: true)[0];
        int load = trains.GetArticleAmountByTripTarget(train, known);
        // With a load of 20, this adds 19 articles while the job wants 21. Whether the train
        // leaves now or waits for one more, a second trip is needed, so waiting saves none.
        game.Models.Get<WarehouseModel>().Add(new Article(known.ArticleId, load - 1));

        Assert.True(JobOf(isMarket: true).WouldLeaveHalfEmpty(train, game.Context));
        Assert.False(JobOf(isMarket: false).WouldLeaveHalfEmpty(train, game.Context));

        // Five levels more let this train carry all that the job wants in one trip, so sending the
        // weaker one now does cost something.
        var stronger = new TrainSessionData(100, train.DefinitionId) { Level = train.Level + 5 };
        game.Models.Get<TrainModel>().Add(stronger, markAsNew: false);
        Assert.True(JobOf(isMarket: false).WouldLeaveHalfEmpty(train, game.Context));

        game.Models.Get<WarehouseModel>().Add(new Article(known.ArticleId, 1));
        Assert.True(
            JobOf(isMarket: false).WouldLeaveHalfEmpty(train, game.Context), "The train is full, but the stronger one could do it alone.");

        // Builds a new job from the known one at each call, with a type that is or is not a single
        // expedition and an amount one above the load of the train.
        JobData JobOf(bool isMarket)
        {
            var job = known.Export();
            job.JobType = game.Context.Definitions.Find<JobTypeDefinition>(
                type => type.IsSingleExpedition == isMarket && !type.IsDepletable)!.Id;
            job.RequiredArticle = job.RequiredArticle.WithAmount(load + 1);
            return new(job, game.Context.Definitions);
        }
    }
}
