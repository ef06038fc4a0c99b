namespace Hollowmere.Models.RailRush;

/// <summary>What a score of at least the threshold adds to a reward.</summary>
public readonly record struct BonusRewardItem(int Threshold, Item Item);

[Table("railrush_stage")]
public sealed class RailRushStageDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward, _bonusReward;

    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>The stage that follows a tutorial stage; 0 after the last.</summary>
    [Column("next_stage_id")] public int NextStageId { get; init; }
    [Column("asset_name")] public string AssetName { get; init; } = "";

    /// <summary>The span of scores over which the bonus items are spread.</summary>
    [Column("reward_target")] public int RewardTarget { get; init; }

    /// <summary>The score that earns the last bonus item.</summary>
    [Column("reward_target_threshold")] public int RewardTargetThreshold { get; init; }

    /// <summary>The score if every train paid the most that it can. A higher one is refused as impossible.</summary>
    [Column("most_score")] public int MostScore { get; init; }
    [Column("allowed_video_reward")] public bool AllowedVideoReward { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }
    [Column("bonus_rewards")] public string? BonusRewardRaw { get; init; }
    [Column("is_tutorial")] public bool IsTutorial { get; init; }
    [Column("cooldown_override")] public int CooldownOverride { get; init; }

    public int Key => Id;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
    public Reward BonusReward => _bonusReward ??= Parser.ParseReward(BonusRewardRaw);

    public List<BonusRewardItem> GetBonusRewards()
    {
        int count = BonusReward.Count;
        return [.. BonusReward.Select((item, i) => new BonusRewardItem(RewardTargetThreshold - Below(count - 1 - i), item))];

        int Below(int steps) => (int)MathF.Ceiling((float)((double)RewardTarget / count * steps));
    }
}
