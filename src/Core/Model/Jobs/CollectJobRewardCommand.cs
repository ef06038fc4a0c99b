namespace Hollowmere.Models.Jobs;

public record struct CollectJobRewardInput(int JobLocationId) : ICommandInputData;

[Command(CommandName)]
public sealed class CollectJobRewardCommand : CommandBase<GameModelContext, CollectJobRewardInput>
{
    const string CommandName = "Job:Collect";

    protected override ValidationResult Validate(CollectJobRewardInput input)
    {
        if (Context.Get<JobModel>().GetJobByJobLocationId(input.JobLocationId) is not { } job) return Fail(JobErrors.Missing);
        return !job.JobLocation.IsOfGuild && job.IsCollectable(Context.ServerTime) ? Pass() : Fail(JobErrors.NotCollectable);
    }

    protected override ICommandOutputData? Execute(CollectJobRewardInput input)
    {
        var jobs = Context.Get<JobModel>();
        var job = jobs.GetJobByJobLocationId(input.JobLocationId)!;
        var items = new List<Item>();
        int maxXp = jobs.GetMaxJobXp();
        bool fits = CheckAndAddItems(job.Reward, items, maxXp);
        if (job.IsBonusCollectable(Context.ServerTime)) fits &= CheckAndAddItems(job.Bonus!.Reward, items, maxXp);
        if (!fits) return null;

        var reward = ApplyEventPointConsumable(new Reward(items).Normalize());
        Context.AddReward(reward, RewardOptions.ApplyBoosts);
        jobs.RemoveJob(job);
        BringTrainsHome(job);
        Context.EventAggregator.TriggerAsync(new JobEvents.OnJobRewardCollected(job, reward));
        if (JobSettings.LogCollect) Log.Debug($"Collected job={job.UniqueId}.", CommandName);
        return CommandOutput.Server;
    }

    /// <summary>
    /// Brings back the trains that are still on their way to this job. If a boost has shortened the last trip, an earlier train may still
    /// be out, and the place's next job would have to wait for it.
    /// </summary>
    void BringTrainsHome(JobData job)
    {
        var (trains, late) = (Context.Get<TrainModel>(), new List<TrainData>());
        trains.GetEnRouteTo(late, job);
        foreach (var train in late) trains.SpeedUpTrain(train.InstanceId);
    }

    /// <summary>
    /// Copies the items of a reward, without the experience that exceeds the player's maximum. Returns whether the warehouse has room for
    /// them.
    /// </summary>
    bool CheckAndAddItems(Reward source, List<Item> target, int maxXp)
    {
        var articles = new List<Article>();
        foreach (var item in source)
        {
            bool isXp = item.Id == ItemCategory.Article && item.Value == Articles.Xp;
            if (!isXp) target.Add(item);
            else if (maxXp > 0) target.Add(item.WithAmount(Math.Min(item.Amount, maxXp)));
            if (item.Id == ItemCategory.Article) articles.Add(item);
        }
        return Context.Get<WarehouseModel>().SimulateChanges(articles, null);
    }

    /// <summary>
    /// Uses up consumables to add event points: one point for each consumable, and at most as many points as the job pays.
    /// </summary>
    Reward ApplyEventPointConsumable(Reward reward)
    {
        int index = reward.Items?.FindIndex(item => item.Id == ItemCategory.Article && item.Value == Articles.EventPoint) ?? -1;
        if (index < 0) return reward;

        var consumables = Context.Get<ConsumableModel>();
        var points = reward[index];
        int most = (points.Amount * ArticleUtils.GetMultiplier(Context, Articles.EventPoint)).CeilToInt();
        int used = Math.Min(most, consumables.ById(Consumables.DoubleEventPoint));
        if (used < 1) return reward;

        reward.SetMetadata(RewardMetadata.DoubleEventPoints,
            new Item(ItemCategory.Consumable, Consumables.DoubleEventPoint, used, 0));
        consumables.Change(Consumables.DoubleEventPoint, -used);
        reward.Items![index] = points with { Amount = points.Amount + used };
        return reward;
    }
}
