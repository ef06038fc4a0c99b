namespace Hollowmere.Models.Milestones;

/// <summary>A reward on a track. Rewards are equal if they are at the same mark of the same track.</summary>
[Table("milestone_reward")]
public sealed class MilestoneRewardDefinition
    : DefinitionBase, IComparable<MilestoneRewardDefinition>, IEquatable<MilestoneRewardDefinition>
{
    Reward? _reward;

    [Column("milestone_id")] public int MilestoneId { get; init; }

    /// <summary>The reward's position in the order of claims, from 1.</summary>
    [Column("milestone_level")] public int Level { get; init; }

    /// <summary>The progress that the reward requires.</summary>
    [Column("milestone_count")] public int MarkAmount { get; init; }

    /// <summary>The progress that the reward requires of the gating milestone.</summary>
    [Column("referenced_by_milestone_count")] public int ReferencedByMilestoneCount { get; init; }

    /// <summary>How many empty places are drawn before the reward.</summary>
    [Column("space_before")] public int SpaceBefore { get; init; }

    [Column("rewards")] public string? RewardRaw { get; init; }

    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
    public MilestoneDefinition Milestone => field ??= Definitions.Get<MilestoneDefinition>(MilestoneId);

    public int CompareTo(MilestoneRewardDefinition? other) =>
        other is null ? 1 : (MilestoneId, Level).CompareTo((other.MilestoneId, other.Level));

    public bool Equals(MilestoneRewardDefinition? other) =>
        other is not null && (MilestoneId, MarkAmount) == (other.MilestoneId, other.MarkAmount);

    public override bool Equals(object? obj) => Equals(obj as MilestoneRewardDefinition);
    public override int GetHashCode() => HashCode.Combine(MilestoneId, MarkAmount);
    public static bool operator ==(MilestoneRewardDefinition? a, MilestoneRewardDefinition? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(MilestoneRewardDefinition? a, MilestoneRewardDefinition? b) => !(a == b);
}
