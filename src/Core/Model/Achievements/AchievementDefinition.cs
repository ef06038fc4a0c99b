namespace Hollowmere.Models.Achievements;

/// <summary>A goal with several levels, each with its own threshold and reward.</summary>
[Table("achievement")]
public sealed class AchievementDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("id")] public string Id { get; init; } = "";
    [Column("levels")] public string LevelsRaw { get; init; } = "";
    [Column("reward_article_id")] public string RewardArticleIdsRaw { get; init; } = "";
    [Column("reward_amount")] public string RewardArticleAmountsRaw { get; init; } = "";

    /// <summary>
    /// The player level from which the achievement is shown. An achievement with 0 does not exist until the server sends it.
    /// </summary>
    [Column("show_level")] public int ShowLevel { get; init; }

    [Column("allow_video_reward")] public bool AllowVideoReward { get; init; }

    public string Key => Id;
    public int MaxLevel => Thresholds.Count;
    IReadOnlyList<int> Thresholds => field ??= DefinitionUtils.ParseInts(LevelsRaw, ';');

    IReadOnlyList<Reward> Rewards => field ??=
    [
        .. DefinitionUtils.ParseArticles(
            DefinitionUtils.ParseInts(RewardArticleIdsRaw, ';'), DefinitionUtils.ParseInts(RewardArticleAmountsRaw, ';'))
            .Select(article => new Reward([article]))
    ];

    /// <summary>Returns the threshold of a level, counted from 1. Beyond the last level it stays the same.</summary>
    public int GetProgressForLevel(int level) => level < 1 || MaxLevel == 0 ? 0 : Thresholds[Math.Min(level, MaxLevel) - 1];

    /// <param name="level">How many levels have been collected.</param>
    public Reward GetRewardForLevel(int level) => Rewards.Count == 0 ? Reward.Empty : Rewards[Math.Clamp(level, 0, Rewards.Count - 1)];
}
