using Corvane.Common.Ads;

namespace Definitions;

/// <summary>A place in the game where the player is rewarded for watching a video.</summary>
[Table("video_reward")]
public sealed class VideoRewardDefinition : DefinitionBase, ISingleKeyDefinition, IAdData
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>Seconds between two videos.</summary>
    [Column("cool_down_duration")] public int CooldownDuration { get; init; }

    [Column("placement")] public string? Placement { get; init; }
    [Column("fake_reward_error_codes")] public string? FakeRewardErrorCodesRaw { get; init; }

    public int Key => Id;
    public IReadOnlyList<int> FakeRewardErrorCodes => field ??= DefinitionUtils.ParseInts(FakeRewardErrorCodesRaw, ';');

    public bool RewardWhenFailed(AdFailReason failReason) =>
        failReason == AdFailReason.None || FakeRewardErrorCodes.Contains((int)failReason);
}

/// <summary>The ids of the table's rows.</summary>
public static class VideoRewardCategory
{
    public const int Contract = 1, JobReplacement = 2, DailyReward = 3, Achievement = 6, SpeedUpProduct = 7, BuildingTaskReplacement = 8;
    public const int EventMilestone = 10, OfferContainer = 11, Calendar = 12, TaskListReplacement = 13, ContractRental = 16, StagedOffer = 17;
    public const int RailRush = 31;
}
