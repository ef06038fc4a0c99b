namespace Hollowmere.Models.Jobs;

public static class JobExtensions
{
    /// <summary>What an expedition pays for an amount. Counted in single precision, as the server does.</summary>
    public static int ScaleRewardByCondition(this JobData job, int amount)
    {
        if (job.ConditionMultiplier == 0) return 0;
        float perUnit = 1f / job.ConditionMultiplier;
        float rewardPerUnit = perUnit * job.RewardMultiplier;
        float reward = rewardPerUnit * amount;
        return (int)MathF.Ceiling(reward);
    }

    public static bool IsValidGoldJob(this JobData job, IGameModelContext context) =>
        job.JobType.IsSingleExpedition && job.JobLocation.Region is not null && job.IsVisible(context);

    public static void GetRewardArticleIds(List<JobData>? jobs, HashSet<int> ids)
    {
        foreach (var job in jobs ?? []) job.Reward.GetArticleIds(ids);
    }

    /// <summary>Its place, in the look that the player has chosen.</summary>
    public static string GetPlaceSpriteId(this JobData job, IGameModelContext context)
    {
        int skin = context.GetReadOnly<ILocationModel>().GetLocationSkinId(job.LocationId);
        return context.Definitions.Find<LocationSkinDefinition>(skin)?.PlaceSpriteId ?? job.JobLocation.AssetName;
    }

    /// <summary>Level and length of the line; empty for a job without one.</summary>
    public static string GetLineProgressText(this JobData? job, IGameModelContext context) =>
        job is { JobLocation.MaxLevel: > 0 and var length, JobType.HasLine: true } && job.GetLine(context) is { } line ? $"{line.Level}/{length}" : "";
}
