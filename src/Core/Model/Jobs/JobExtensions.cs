namespace Hollowmere.Models.Jobs;

public static class JobExtensions
{
    /// <summary>Returns what an expedition pays for a delivered amount. Calculated in single precision, as on the server.</summary>
    public static int ScaleRewardByCondition(this JobData job, int amount)
    {
        if (job.ConditionMultiplier == 0) return 0;
        float perUnit = 1f / job.ConditionMultiplier;
        float rewardPerUnit = perUnit * job.RewardMultiplier;
        float reward = rewardPerUnit * amount;
        return (int)MathF.Ceiling(reward);
    }

    /// <summary>
    /// Whether the player still sees the job. A guild keeps a job that the player has finished until the server has answered, but the job
    /// model removes it at once. So a guild's job is shown only while both have it.
    /// </summary>
    public static bool IsShown(this JobData job, IGameModelContext context) =>
        job.IsVisible(context) && context.GetReadOnly<IJobModel>().GetJobById(job.UniqueId) is not null;

    public static bool IsValidGoldJob(this JobData job, IGameModelContext context) =>
        job.JobType.IsSingleExpedition && job.JobLocation.Region is not null && job.IsVisible(context);

    public static void GetRewardArticleIds(List<JobData>? jobs, HashSet<int> ids)
    {
        foreach (var job in jobs ?? []) job.Reward.GetArticleIds(ids);
    }

    /// <summary>Returns the sprite of the job's place, in the skin that the player has chosen.</summary>
    public static string GetPlaceSpriteId(this JobData job, IGameModelContext context) =>
        job.JobLocation.GetSkinSpriteId(context) ?? job.JobLocation.SpriteId;

    /// <summary>Returns the sprite of the place in the skin that the player has chosen; null if there is none.</summary>
    public static string? GetSkinSpriteId(this JobLocationDefinition place, IGameModelContext context) =>
        context.Definitions.Find<LocationSkinDefinition>(
            context.GetReadOnly<ILocationModel>().GetLocationSkinId(place.LocationId))?.PlaceSpriteId;

    /// <summary>Whether the job is the first of its place's story, so that the place is new to the player.</summary>
    public static bool IsFirstInLine(this JobData job, IGameModelContext context) =>
        job.JobType.HasLine && job.GetLine(context) is { Level: 1, Sequence: 0 };

    /// <summary>Returns how long the player has for the job's bonus once its time runs.</summary>
    public static TimeSpan GetBonusDuration(this JobData job, IGameModelContext context) =>
        job.JobType.BonusRewardDuration + (job.GetLine(context)?.Sequence ?? 0) * job.JobType.BonusRewardDurationIncrement;

    /// <summary>
    /// Returns the player's level on the job's line and the line's length, such as "3/10". Empty for a job without a line.
    /// </summary>
    public static string GetLineProgressText(this JobData? job, IGameModelContext context) =>
        job is { JobLocation.MaxLevel: > 0 and var length, JobType.HasLine: true } && job.GetLine(context) is { } line
            ? $"{line.Level}/{length}"
            : "";
}
