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

        var source = game.Context.Definitions.Get<DestinationDefinition>(one => one.ArticleId == job.ArticleId && one.RegionId == 1)!
            .Select(one => game.Context.GetModel<IDestinationModel>().ById(one.Id)).First();
        int train = trains.GetSuitableTrainsForTripTarget(source, filterDispatchable: false, ordered: true)[0].InstanceId;
        Send(new DispatchTrainToDestinationInput(train, source!.Definition.Id));
        Assert.True(trains.IsWaitingForUnload(train, game.Context.ServerTime));
        game.Context.ProcessCommand(new UnloadTrainInput(train));

        Send(new DispatchTrainToJobInput(job.UniqueId, train, job.JobLocationId, new Article(job.ArticleId, 1)));
        Assert.True(trains.CanBeDispatched(train, game.Context.ServerTime));
        Assert.Equal([train, train], returned);

        void Send(ICommandInputData input)
        {
            int before = returned.Count;
            game.Context.ProcessCommand(input);
            Assert.False(trains.CanBeDispatched(train, game.Context.ServerTime));
            game.Advance(TimeSpan.FromHours(3));
            game.Until(() => returned.Count > before);
        }
    }
}
