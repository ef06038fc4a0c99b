namespace Hollowmere.Models.DailyRewards;

public sealed class DailyRewardSessionData
{
    public DateTime AvailableFrom { get; set; }
    public DateTime ExpireAt { get; set; }

    /// <summary>The rewards of all days of the pool.</summary>
    public List<Reward> Rewards { get; set; } = [];

    public int PoolId { get; set; }
    public int Day { get; set; }
}

/// <summary>The rewards of all days of the pool, and which of them is today's.</summary>
public sealed class DailyRewardData(DailyRewardSessionData sessionData, DailyRewardDefinition? rewardDefinition)
{
    public DateTime AvailableFrom { get; } = sessionData.AvailableFrom;
    public DateTime ExpiresAt { get; private set; } = sessionData.ExpireAt;
    public IReadOnlyList<Reward> Rewards { get; } = sessionData.Rewards;

    /// <summary>Null if there is no definition for the day. Then there is nothing to claim.</summary>
    public DailyRewardDefinition? RewardDefinition { get; } = rewardDefinition;

    public int PoolId { get; } = sessionData.PoolId;
    public int Day { get; } = sessionData.Day;

    /// <summary>Today's reward, or null if there is none.</summary>
    public Reward? Today => RewardDefinition is not null && Day >= 0 && Day < Rewards.Count ? Rewards[Day] : null;

    public bool IsValid(DateTime time) => AvailableFrom < time && time < ExpiresAt;
    public bool IsExpired(DateTime time) => ExpiresAt < time;
    public void SetExpired() => ExpiresAt = AvailableFrom;
    public bool WasClaimedInThisSession() => ExpiresAt == AvailableFrom;

    public DailyRewardSessionData Export() =>
        new() { AvailableFrom = AvailableFrom, ExpireAt = ExpiresAt, Rewards = [.. Rewards], PoolId = PoolId, Day = Day };
}
