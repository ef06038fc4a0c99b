using Hollowmere.Backend;
using Hollowmere.Models;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Player;
using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.CoreTests.Model;

/// <summary>A new player plays for an hour, by commands alone and on the shipped content.</summary>
public sealed class FirstHourTests
{
    static readonly TimeSpan Step = TimeSpan.FromSeconds(5);

    readonly TestGame _game = TestGame.NewPlayer();
    readonly List<string> _refused = [];
    int _collected;
    int _unloaded;
    int _upgraded;

    TrainModel Trains => _game.Model.Get<TrainModel>();
    WarehouseModel Warehouse => _game.Model.Get<WarehouseModel>();
    JobModel Jobs => _game.Model.Get<JobModel>();
    DateTime Now => _game.Environment.ServerTime;

    [Fact]
    public void Trains_earn_the_first_levels()
    {
        for (var played = TimeSpan.Zero; played < TimeSpan.FromHours(1); played += Step)
        {
            _game.Pass(Step);
            Trains.SendArrivedToDepot();
            Unload();
            CollectJobs();
            Upgrade();
            Dispatch();
            if (_game.Dispatch().Any(evt => evt is PlayerEvents.OnPlayerNeedsLevelUp)) Send(new PlayerLevelUpInput());
        }

        Assert.Empty(_refused);
        Assert.True(_collected >= 20, $"{_collected} jobs");
        Assert.True(_unloaded >= 50, $"{_unloaded} loads");
        Assert.True(_upgraded >= 3, $"{_upgraded} upgrades");
        Assert.InRange(_game.Model.Get<PlayerModel>().Level, 4, 12);
    }

    void Unload()
    {
        var waiting = new List<TrainData>();
        Trains.GetWaitingForUnload(waiting, ContentCategory.Any);
        foreach (var train in waiting)
        {
            if (Warehouse.GetRemainingCapacity(Trains.GetCargo(train.InstanceId).Id) == 0) continue;
            Send(new UnloadTrainInput(train.InstanceId));
            _unloaded++;
        }
    }

    void CollectJobs()
    {
        foreach (var job in Jobs.GetActiveJobs().Where(job => job.IsCollectable(Now)).ToArray())
        {
            Send(new CollectJobRewardInput(job.JobLocationId));
            _collected++;
            ReceiveNextJob(job);
        }
    }

    void Upgrade()
    {
        var trains = new List<TrainData>();
        Trains.GetTrains(trains, train => Trains.IsUpgradeable(train, 1));
        if (trains.Count == 0) return;
        Send(new UpgradeTrainInput(trains[0].InstanceId));
        _upgraded++;
    }

    /// <summary>What is in stock goes to jobs; the other trains fetch what the jobs still need.</summary>
    void Dispatch()
    {
        foreach (var job in Jobs.GetActiveJobs().Where(job => !job.IsFinished()).ToArray())
        {
            while (Trains.GetTripTargetDispatchErrorState(Now, job) == TrainDispatchError.None && FreeTrainFor(job) is { } train)
            {
                int carried = Trains.GetArticleAmountByTripTarget(train, job);
                int amount = Math.Min(Math.Min(carried, Warehouse.GetAmount(job.ArticleId)), job.GetRemainingAmount());
                Send(new DispatchTrainToJobInput(job.UniqueId, train.InstanceId, job.JobLocationId, new Article(job.ArticleId, amount)));
            }
            if (job.GetRemainingAmount() == 0 || DestinationFor(job.ArticleId) is not { } destination) continue;
            while (Trains.GetTripTargetDispatchErrorState(Now, destination) == TrainDispatchError.None && FreeTrainFor(destination) is { } train)
                Send(new DispatchTrainToDestinationInput(train.InstanceId, destination.Definition.Id));
        }
    }

    TrainData? FreeTrainFor(ITripTarget target) => Trains.GetSuitableTrainsForTripTarget(target, filterDispatchable: false, ordered: true)
        .Find(train => Trains.CanBeDispatched(train.InstanceId, Now));

    DestinationData? DestinationFor(int articleId) =>
        _game.Model.Definitions.Find<DestinationDefinition>(row => row.ArticleId == articleId && row.RegionId == 1) is { } definition
            ? _game.Model.Get<DestinationModel>().ById(definition.Id)
            : null;

    void Send(ICommandInputData input)
    {
        if (!_game.Run(input)) _refused.Add($"{Now:T} {input}");
    }

    /// <summary>The server's part: the line goes on, from its last level at the first again.</summary>
    void ReceiveNextJob(JobData done)
    {
        using var server = new SQLiteConnection(BuiltContent.Server, SQLiteOpenFlags.ReadOnly);
        int level = _game.Model.Get<PlayerModel>().Level;
        var rules = server.Query<JobRule>("SELECT * FROM server_job WHERE job_location_id = ? AND level_from <= ? AND level_to >= ? ORDER BY level",
            done.JobLocationId, level, level);
        var next = rules.Find(rule => rule.Level > done.JobLevel) ?? rules[_collected % rules.Count];
        _game.Receive("Map:NewJob", new
        {
            Job = new JobSessionData
            {
                Id = $"job-{_collected}",
                JobLocationId = done.JobLocationId,
                JobLevel = next.Level,
                JobType = next.JobType,
                Duration = next.Duration,
                RequiredArticle = new Article(next.ArticleId, next.Amount),
                Requirements = JsonConvert.DeserializeObject<List<JobRequirementData>>(next.Requirements)!,
                Reward = JsonConvert.DeserializeObject<Reward>(next.Reward, BackendFacade.JsonSerializerSettings),
                ConditionMultiplier = 1,
                RewardMultiplier = 1
            }
        });
    }

    sealed class JobRule
    {
        [Column("level")] public int Level { get; set; }
        [Column("job_type")] public int JobType { get; set; }
        [Column("article_id")] public int ArticleId { get; set; }
        [Column("amount")] public int Amount { get; set; }
        [Column("duration")] public int Duration { get; set; }
        [Column("requirements")] public string Requirements { get; set; } = "";
        [Column("reward")] public string Reward { get; set; } = "";
    }
}
