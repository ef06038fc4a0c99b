using Hollowmere.Models.Boosts;
using Hollowmere.Models.Consumable;
using Hollowmere.Models.Jobs;

namespace Hollowmere.CoreTests.Model;

public sealed class JobTests
{
    const int Station = 101;
    const int Logs = 101;
    const int PlainType = 2;
    const int TimedType = 3;
    const int ExpeditionType = 71;
    const int DepletableType = 72;
    const int StrongCoffee = 1;

    [Fact]
    public void A_job_is_paid_when_the_train_that_finished_it_is_back()
    {
        var game = GameWith(Job(PlainType, amount: 14));
        game.Refuse(Send(1, 10) with { UniqueId = "other" }, JobErrors.Missing);
        game.Refuse(Send(9, 10), TrainErrors.NotFound);
        game.Refuse(new CollectJobRewardInput(Station), JobErrors.NotCollectable);

        // Each train carries 10; the second brings what is left.
        game.Do(Send(1, 10));
        game.Pass(TimeSpan.FromSeconds(10));
        game.Do(Send(2, 4));
        game.Refuse(Send(3, 5), JobErrors.Finished);
        Assert.Equal(20 - 14, StockOf(game, Logs));

        game.Pass(TimeSpan.FromSeconds(59));
        game.Refuse(new CollectJobRewardInput(Station), JobErrors.NotCollectable);
        game.Pass(TimeSpan.FromSeconds(1));
        game.Do(new CollectJobRewardInput(Station));

        Assert.Equal(100, StockOf(game, Articles.Gold));
        Assert.Null(game.Model.Get<JobModel>().GetJobByJobLocationId(Station));
        Assert.Contains(game.Dispatch(), evt => evt is JobEvents.OnJobRewardCollected);
    }

    [Fact]
    public void Speeding_up_the_last_train_makes_the_job_wait_for_the_others_only()
    {
        var game = GameWith(Job(PlainType, amount: 14));
        game.Run(Send(1, 10));
        game.Pass(TimeSpan.FromSeconds(10));
        game.Run(Send(2, 4));
        game.Do(new SpeedUpTrainInput(2));
        Assert.Equal(TestGame.Start.AddSeconds(60), game.Model.Get<JobModel>().GetJobById("job")!.CollectableFrom);
    }

    [Fact]
    public void Speeding_up_a_train_never_makes_the_job_wait_longer()
    {
        var game = GameWithQuickLastTrain();
        var job = game.Model.Get<JobModel>().GetJobById("job")!;
        Assert.Equal(TestGame.Start.AddSeconds(45), job.CollectableFrom);

        game.Do(new SpeedUpTrainInput(2));
        Assert.Equal(TestGame.Start.AddSeconds(45), job.CollectableFrom);
    }

    [Fact]
    public void Speeding_up_a_train_need_not_wait_for_one_of_the_job_before()
    {
        var game = GameWithQuickLastTrain();
        game.Pass(TimeSpan.FromSeconds(45));
        game.Do(new CollectJobRewardInput(Station));

        game.Receive("Map:NewJob", new { Job = Job(PlainType, amount: 4) });
        game.Run(Send(3, 4));
        game.Do(new SpeedUpTrainInput(3));
        game.Do(new CollectJobRewardInput(Station));
    }

    [Fact]
    public void A_job_takes_no_more_than_there_is()
    {
        var game = GameWith(Job(PlainType, amount: 50), logs: 3);
        game.Do(Send(1, 5));
        Assert.Equal(3, game.Model.Get<JobModel>().GetJobById("job")!.Progress);
        Assert.Equal(0, StockOf(game, Logs));
        game.Refuse(Send(2, 5));
    }

    [Theory]
    [InlineData(20 * 60, 150)]
    [InlineData(20 * 60 + 1, 100)]
    public void The_bonus_is_paid_when_the_job_is_finished_within_its_time(int secondsUntilFinished, int gold)
    {
        var job = Job(TimedType, amount: 5);
        job.Bonus = new BonusReward { Reward = new Reward([new Article(Articles.Gold, 50)]) };
        var game = GameWith(job);
        game.Do(new ActivateJobInput(Station));

        game.Pass(TimeSpan.FromSeconds(secondsUntilFinished));
        game.Run(Send(1, 5));
        game.Pass(TimeSpan.FromMinutes(1));
        game.Do(new CollectJobRewardInput(Station));
        Assert.Equal(gold, StockOf(game, Articles.Gold));
    }

    [Fact]
    public void An_expedition_pays_for_what_one_train_brings()
    {
        var job = Job(ExpeditionType, amount: 1000);
        (job.ConditionMultiplier, job.RewardMultiplier) = (2, 3);
        var game = GameWith(job);
        int carried = game.Model.Get<TrainModel>()
            .GetArticleAmountByTripTarget(game.Model.Get<TrainModel>().GetById(1)!, game.Model.Get<JobModel>().GetJobById("job")!);

        game.Do(Send(1, carried));
        game.Pass(TimeSpan.FromMinutes(1));
        game.Do(new CollectJobRewardInput(Station));
        Assert.Equal(carried * 3 / 2, StockOf(game, Articles.Gold));
    }

    [Fact]
    public void A_depletable_job_gives_articles_and_no_more_than_a_train_carries()
    {
        var game = GameWith(Job(DepletableType, amount: 14));
        game.Do(Send(1, 1000));
        game.Do(Send(2, 1000));
        game.Refuse(Send(3, 1000), JobErrors.Finished);
        game.Pass(TimeSpan.FromMinutes(1));
        game.Do(new UnloadTrainInput(1));
        game.Do(new UnloadTrainInput(2));
        Assert.Equal(20 + 14, StockOf(game, Logs));
    }

    [Fact]
    public void Consumables_raise_the_event_points_of_a_job()
    {
        var job = Job(PlainType, amount: 1);
        job.Reward = new Reward([new Article(Articles.EventPoint, 30)]);
        var game = GameWith(job);
        game.Model.Get<ConsumableModel>().Change(Consumables.DoubleEventPoint, 10);
        game.Run(Send(1, 1));
        game.Pass(TimeSpan.FromMinutes(1));
        game.Do(new CollectJobRewardInput(Station));
        Assert.Equal(40, StockOf(game, Articles.EventPoint));
        Assert.Equal(0, game.Model.Get<ConsumableModel>().ById(Consumables.DoubleEventPoint));
    }

    [Fact]
    public void A_reward_without_room_stays_and_experience_ends_at_the_highest_level()
    {
        var job = Job(PlainType, amount: 1);
        job.Reward = new Reward([new Article(102, 482), new Article(Articles.Xp, 1000)]);
        var game = GameWith(job, level: 60);
        game.Run(Send(1, 1));
        game.Pass(TimeSpan.FromMinutes(1));
        game.Refuse(new CollectJobRewardInput(Station));
        game.Model.Get<WarehouseModel>().Remove(new Article(Logs, 1));
        game.Do(new CollectJobRewardInput(Station));
        Assert.Equal((482, 0), (StockOf(game, 102), StockOf(game, Articles.Xp)));
    }

    [Fact]
    public void An_unfinished_job_can_be_replaced_for_time_gems_or_a_video()
    {
        var game = GameWith(Job(PlainType, amount: 5));
        var jobs = game.Model.Get<JobModel>();
        game.Refuse(new ReplaceJobInstantlyInput(Station, Articles.Gems));
        game.Do(new ReplaceJobInput(Station));
        Assert.Equal(TimeSpan.FromMinutes(30), jobs.RemainingTimeToNextJobReplacement(game.Environment.ServerTime));

        game.Receive("Map:NewJob", new { Job = Job(PlainType, amount: 5) });
        game.Do(new ReplaceJobInstantlyInput(Station, Articles.VideoReward));
        Assert.Equal(TestGame.Start.AddMinutes(30), jobs.NextVideoReplaceAt);

        game.Receive("Map:NewJob", new { Job = Job(PlainType, amount: 5) });
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Gems, 3));
        game.Do(new ReplaceJobInstantlyInput(Station, Articles.Gems));
        Assert.Equal(0, StockOf(game, Articles.Gems));

        game.Receive("Map:NewJob", new { Job = Job(PlainType, amount: 5) });
        game.Run(Send(1, 5));
        game.Refuse(new ReplaceJobInput(Station));
        game.Refuse(new ReplaceJobInstantlyInput(Station, Articles.VideoReward));
    }

    [Fact]
    public void The_server_moves_a_line_on_and_changes_jobs()
    {
        var game = GameWith(Job(PlainType, amount: 5));
        game.Receive("JobLocation:Update", new { JobLocationData = new { JobLocationId = Station, Level = 2, Sequence = 3 } });
        game.Receive("Job:Update", new { Job = Job(PlainType, amount: 7) });
        game.Receive("Job:Update", new { Job = new JobSessionData { Id = "unknown" } });
        var job = game.Model.Get<JobModel>().GetJobByJobLocationId(Station)!;
        Assert.Equal(7, job.RequiredArticle.Amount);
        Assert.Equal(new JobLocationLineData(Station, 2, 3), job.GetLine(game.Model));
    }

    static DispatchTrainToJobInput Send(int trainId, int amount) => new("job", trainId, Station, new Article(Logs, amount));

    static JobSessionData Job(int type, int amount) => new()
    {
        Id = "job",
        JobLocationId = Station,
        JobType = type,
        Duration = 60,
        RequiredArticle = new Article(Logs, amount),
        Reward = new Reward([new Article(Articles.Gold, 100)]),
        ConditionMultiplier = 1,
        RewardMultiplier = 1
    };

    static int StockOf(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);

    /// <summary>A boost brings the last train of its job home before the first.</summary>
    static TestGame GameWithQuickLastTrain()
    {
        var game = GameWith(Job(PlainType, amount: 14));
        game.Run(Send(1, 10));
        game.Model.Get<BoostModel>().Add(StrongCoffee, 3600);
        game.Run(Send(2, 4));
        return game;
    }

    static TestGame GameWith(JobSessionData job, int logs = 20, int level = 5) => new(
        ("player", new PlayerSessionData { PlayerLevel = level }),
        ("jobs", new JobsSessionData { Jobs = [job] }),
        ("job_locations", new JobLocationSessionData { Lines = [new() { JobLocationId = Station, Level = 1 }] }),
        ("trains", new TrainsSessionData { Trains = [new(1, 101), new(2, 102), new(3, 103)] }),
        ("warehouse", new WarehouseSessionData { Level = 1, Articles = [new(Logs, logs)] }));
}
