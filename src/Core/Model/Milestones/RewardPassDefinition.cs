namespace Hollowmere.Models.Milestones;

/// <summary>How much of a pass the player has bought.</summary>
public enum RewardPassType { Free, Premium, Deluxe }

/// <summary>Tracks that are shown together, with chests for progress beyond their end.</summary>
[Table("reward_pass")]
public sealed class RewardPassDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _endlessChestReward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("milestone_ids")] public string? MilestoneIdsRaw { get; init; }
    [Column("deluxe_unlock_id")] public int DeluxeUnlockId { get; init; }
    [Column("endless_chest_rewards")] public string? EndlessChestRewardRaw { get; init; }

    /// <summary>The progress that earns one chest.</summary>
    [Column("endless_chest_progress")] public int EndlessChestProgress { get; init; }

    public int Key => Id;
    public IReadOnlyList<int> MilestoneIds => field ??= DefinitionUtils.ParseInts(MilestoneIdsRaw, ';');
    public Reward EndlessChestReward => _endlessChestReward ??= Parser.ParseReward(EndlessChestRewardRaw);
    public bool HasEndlessChest => !string.IsNullOrEmpty(EndlessChestRewardRaw);
}
