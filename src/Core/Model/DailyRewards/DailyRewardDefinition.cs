namespace Hollowmere.Models.DailyRewards;

/// <summary>The train that brings a day's reward.</summary>
[Table("daily_reward")]
public sealed class DailyRewardDefinition : DefinitionBase
{
    [Column("pool_id")] public int PoolId { get; init; }

    /// <summary>The number of the day, from 0. It is also the index of the day's reward in the pool.</summary>
    [Column("day")] public int Day { get; init; }

    [Column("locomotive_id")] public int LocomotiveId { get; init; }
    [Column("wagon_ids")] public string? WagonIdsRaw { get; init; }

    public int[] WagonIds => field ??= DefinitionUtils.ParseInts(WagonIdsRaw, ';');
}
