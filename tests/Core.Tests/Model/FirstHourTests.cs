/*
 * Simulates an hour of play in rounds of five seconds, with a simple player who does whatever the
 * models say is possible. Each round moves the clock, then unloads, collects, trades, upgrades and
 * at last dispatches trains. Send records accepted command types in _done and refusals in
 * _refused, so the test can demand that the models' queries and the commands agree: nothing
 * refused, and each kind of step done at least once. The server's part is played by
 * ReceiveNextJob, which reads the job rules from the built server database.
 */
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using SQLite;

namespace Hollowmere.CoreTests.Model;

/// <summary>A new player plays for an hour, by commands alone and on the shipped jobs.</summary>
public sealed partial class FirstHourTests
{
    /// <summary>
    /// Must divide a minute evenly, since the check once a minute waits for a round whose seconds
    /// are 0. With 5 seconds that is each twelfth of the 720 rounds.
    /// </summary>
    static readonly TimeSpan Step = TimeSpan.FromSeconds(5);

    static readonly int[] FirstPlaces = [101, 120];

    /// <summary>
    /// Each of these must have been accepted at least once within the hour. A step that silently
    /// stops being possible fails the test this way, although nothing was refused.
    /// </summary>
    static readonly Type[] Loop =
    [
        typeof(BuyContainerInput), typeof(DispatchTrainToDestinationInput), typeof(UnloadTrainInput), typeof(DispatchTrainToJobInput),
        typeof(CollectJobRewardInput), typeof(ReplaceJobInput), typeof(UpgradeTrainInput), typeof(DismantleTrainInput),
        typeof(ReserveContractInput), typeof(AcceptContractInput),
    ];

    readonly TestGame _game = TestGame.NewPlayer();
    /// <summary>
    /// Must stay empty. A step that sends a command without asking the model first will sooner or
    /// later put an entry here.
    /// </summary>
    readonly List<string> _refused = [];
    readonly List<Type> _done = [];
    int _jobs;

    TrainModel Trains => _game.Model.Get<TrainModel>();
    WarehouseModel Warehouse => _game.Model.Get<WarehouseModel>();
    JobModel Jobs => _game.Model.Get<JobModel>();
    DateTime Now => _game.Environment.ServerTime;

    [Fact]
    public void The_whole_loop_earns_the_first_levels()
    {
        // Chapter 0 lies below the levels of the rules, so each place begins with its first
        // suitable job.
        foreach (int place in FirstPlaces) ReceiveNextJob(place, chapter: 0);
        for (var played = TimeSpan.Zero; played < TimeSpan.FromHours(1); played += Step)
        {
            // The order matters: time passes first, so that trains can arrive, and arrived trains
            // must be in the depot before they are unloaded. Dispatch comes after the steps that
            // free trains and fill the stock, so that both can be used in the same round.
            _game.Pass(Step);
            Trains.SendArrivedToDepot();
            Unload();
            CollectJobs();
            ReplaceJob();
            Buy();
            Dismantle();
            Upgrade();
            ServeContracts();
            Dispatch();
            // Goes around Send, because the refusal that ends this loop is expected and must not
            // count as a failure.
            while (_game.Run(new PlayerLevelUpInput())) { }
            if (played.Seconds == 0) TryTheImpossible();
        }

        Assert.Empty(_refused);
        Assert.All(Loop, step => Assert.Contains(step, _done));
        Assert.True(_done.Count(step => step == typeof(CollectJobRewardInput)) >= 10);
        Assert.True(_game.Model.Get<PlayerModel>().Level >= 4);
    }

    void Unload()
    {
        var waiting = new List<TrainData>();
        // A train whose cargo doesn't fit into the warehouse is left waiting and looked at again
        // in the next round.
        Trains.GetWaitingForUnload(waiting, ContentCategory.Any);
        foreach (var train in waiting)
            if (Warehouse.HasEnoughStorageForUnload(Trains.GetCargo(train.InstanceId).Id)) Send(new UnloadTrainInput(train.InstanceId));
    }

    void CollectJobs()
    {
        // Copied to an array, since the loop body removes the collected job and receives a new
        // one.
        foreach (var job in Jobs.GetActiveJobs().Where(job => job.IsCollectable(Now)).ToArray())
        {
            Send(new CollectJobRewardInput(job.JobLocationId));
            // The level just finished is passed as the chapter, so the place moves on to the next
            // higher level.
            ReceiveNextJob(job.JobLocationId, job.JobLevel);
        }
    }

    void ReplaceJob()
    {
        if (!Jobs.CanReplaceJob(Now) || Jobs.GetActiveJobs().FirstOrDefault(job => job.IsReplaceable()) is not { } job) return;
        Send(new ReplaceJobInput(job.JobLocationId));
        ReceiveNextJob(job.JobLocationId, job.JobLevel);
        // Right after a replacement another one must be refused, even though a new job has just
        // arrived.
        _game.Refuse(new ReplaceJobInput(job.JobLocationId));
    }

    /// <summary>Called once a minute. Tries whatever is too early, too late or too expensive at the moment, and must be refused.</summary>
    void TryTheImpossible()
    {
        foreach (var train in Fleet())
        {
            int id = train.InstanceId;
            // Each command is tried just when the matching query says no, so a query that is
            // stricter than its command shows up here. Send catches the opposite case.
            if (!Trains.IsWaitingForUnload(id, Now)) Refuse(new UnloadTrainInput(id));
            if (!Trains.IsUpgradeable(train, 1)) Refuse(new UpgradeTrainInput(id));
            // A train that can leave is not under way, so there is nothing to speed up. One that
            // can't leave must be neither sent off nor dismantled.
            if (Trains.CanBeDispatched(id, Now)) Refuse(new SpeedUpTrainInput(id));
            else Refuse(new DispatchTrainToDestinationInput(id, DestinationFor(Logs)!.Definition.Id), new DismantleTrainInput(id));
        }
        foreach (var job in Jobs.GetActiveJobs().Where(job => !job.IsCollectable(Now)))
            Refuse(new CollectJobRewardInput(job.JobLocationId));
        foreach (var contract in Contracts.GetAll().Where(contract => !Contracts.IsAcceptable(contract.Id)))
            Refuse(new AcceptContractInput(contract.Id.ListId, contract.Id.SlotId));
    }

    void Upgrade()
    {
        var trains = new List<TrainData>();
        // Only the first is upgraded in a round, because paying for it may leave too little for
        // the others found here.
        Trains.GetTrains(trains, train => Trains.IsUpgradeable(train, 1));
        if (trains.Count > 0) Send(new UpgradeTrainInput(trains[0].InstanceId));
    }

    /// <summary>What is in stock goes to jobs; the other trains fetch what the jobs still need.</summary>
    void Dispatch()
    {
        foreach (var job in Jobs.GetActiveJobs().Where(job => !job.IsFinished()).ToArray())
        {
            // Sends trains until the job takes no more or no suitable train is free. Both are
            // asked again each time, as each dispatch changes the answers.
            while (Trains.GetTripTargetDispatchErrorState(Now, job) == TrainDispatchError.None && FreeTrainFor(job) is { } train)
            {
                int carried = Trains.GetArticleAmountByTripTarget(train, job);
                // The smallest of three limits. If the train carries 10, the stock holds 7 and the
                // job still needs 4, then 4 are sent.
                int amount = Math.Min(Math.Min(carried, Warehouse.GetAmount(job.ArticleId)), job.GetRemainingAmount());
                // A refusal ends the whole step. Nothing would have changed, so the loop would
                // pick the same train again without end.
                if (!Send(new DispatchTrainToJobInput(
                    job.UniqueId, train.InstanceId, job.JobLocationId, new Article(job.ArticleId, amount)))) return;
            }
            // Nothing is fetched for a job whose remaining need is met, or whose article has no
            // destination in region 1.
            if (job.GetRemainingAmount() == 0 || DestinationFor(job.ArticleId) is not { } destination) continue;
            while (Trains.GetTripTargetDispatchErrorState(Now, destination) == TrainDispatchError.None
                && FreeTrainFor(destination) is { } train)
                if (!Send(new DispatchTrainToDestinationInput(train.InstanceId, destination.Definition.Id))) return;
        }
    }

    /// <summary>
    /// The model returns suitable trains even if they are busy; the first in its order that can
    /// leave now is taken.
    /// </summary>
    TrainData? FreeTrainFor(ITripTarget target) => Trains.GetSuitableTrainsForTripTarget(target, filterDispatchable: false, ordered: true)
        .Find(train => Trains.CanBeDispatched(train.InstanceId, Now));

    DestinationData? DestinationFor(int articleId) =>
        _game.Model.Definitions.Find<DestinationDefinition>(row => row.ArticleId == articleId && row.RegionId == 1) is { } definition
            ? _game.Model.Get<DestinationModel>().ById(definition.Id)
            : null;

    /// <summary>Returns whether the command was accepted.</summary>
    bool Send(ICommandInputData input)
    {
        bool isDone = _game.Run(input);
        if (isDone) _done.Add(input.GetType());
        else _refused.Add($"{Now:T} {input}");
        return isDone;
    }

    void Refuse(params ICommandInputData[] inputs)
    {
        // The expected code is the one that validation gives. So this checks that running a
        // command refuses it for the same reason, not which reason that is.
        foreach (var input in inputs) _game.Refuse(input, _game.Model.CommandProcessor.Validate(input).Code);
    }

    /// <summary>Plays the server's part: sends the next job of the place's line. After its last level, the jobs are repeated.</summary>
    void ReceiveNextJob(int place, int chapter)
    {
        using var server = new SQLiteConnection(BuiltContent.Server, SQLiteOpenFlags.ReadOnly);
        int level = _game.Model.Get<PlayerModel>().Level;
        // Only rules for the player's present level count, so the choice can change with a
        // level-up. There must be at least one, or the remainder below divides by zero.
        var rules = server.Query<JobRule>(
            "SELECT * FROM server_job WHERE job_location_id = ? AND level_from <= ? AND level_to >= ? ORDER BY level",
            place, level, level);
        // The rules are sorted, so the first one above the chapter is the next level. When there
        // is none, the running job count picks one: with 3 rules and 7 jobs sent so far, 7 % 3 = 1
        // takes the second.
        var next = rules.Find(rule => rule.Level > chapter) ?? rules[_jobs % rules.Count];
        // The counter goes up with each job sent, which keeps the job ids unique across both
        // places.
        _game.Receive("Map:NewJob", new
        {
            Job = new JobSessionData
            {
                Id = $"job-{++_jobs}",
                JobLocationId = place,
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

    /// <summary>
    /// One row of server_job. The query selects all columns, and those without a property here are
    /// ignored. Requirements and Reward hold JSON, which is parsed only for the chosen rule.
    /// </summary>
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
