namespace Hollowmere.Models.Contracts;

/// <summary>When a list is refreshed and what in it must wait. Its cooldowns know nothing of each other.</summary>
public sealed class ContractListData(ContractListSessionData data, ContractListDefinition definition)
{
    /// <summary>A list that is known only by its contracts: nothing waits, nothing ends.</summary>
    public ContractListData(ContractListDefinition definition)
        : this(new ContractListSessionData { ContractListId = definition.Id }, definition) { }

    public int Id { get; } = data.ContractListId;
    public ContractListDefinition Definition { get; } = definition;
    public DateTime NextVideoReplaceAt { get; private set; } = data.NextVideoReplaceAt ?? DateTime.MinValue;
    public DateTime NextVideoRentAt { get; private set; } = data.NextVideoRentAt ?? DateTime.MinValue;
    public DateTime NextVideoSpeedUpAt { get; private set; } = data.NextVideoSpeedUpAt ?? DateTime.MinValue;
    public DateTime NextReplaceAt { get; private set; } = data.NextReplaceAt ?? DateTime.MinValue;

    /// <summary>When it may be refreshed; the largest date for never.</summary>
    public DateTime ExpiresAt { get; } = data.ExpiresAt == DateTime.MinValue ? DateTime.MaxValue : data.ExpiresAt;

    /// <summary>The largest date when it does not end.</summary>
    public DateTime AvailableTo { get; } = data.AvailableTo == DateTime.MinValue ? DateTime.MaxValue : data.AvailableTo;

    /// <summary>Its contracts are as good as gone: the server's answer replaces the list.</summary>
    public bool IsRefreshRequested { get; internal set; }

    public bool HasExpired(DateTime time) => IsRefreshRequested || ExpiresAt <= time;
    public bool IsAvailable(DateTime time) => AvailableTo > time;
    public bool CanReplace(DateTime time) => Definition.ReplacementId != 0 && NextReplaceAt <= time;
    public bool CanVideoReplace(DateTime time) => Definition.ReplacementVideoRewardId != 0 && NextVideoReplaceAt <= time;
    public bool CanSpeedUp(DateTime time) => Definition.SpeedUpVideoRewardId != 0 && NextVideoSpeedUpAt <= time;
    bool CanRent(DateTime time) => Definition.RentVideoRewardId != 0 && NextVideoRentAt <= time;

    public TimeSpan GetTimeUntilNextReplacement(DateTime time) => time >= NextReplaceAt ? TimeSpan.Zero : NextReplaceAt - time;

    public bool TryReplace(DateTime time)
    {
        if (!CanReplace(time)) return false;
        NextReplaceAt = time.AddSeconds(Definition.Replacement?.DelayAfterReplaced ?? 0);
        return true;
    }

    public bool TryVideoReplace(DateTime time)
    {
        if (!CanVideoReplace(time)) return false;
        NextVideoReplaceAt = After(Definition.ReplacementVideoReward, time);
        return true;
    }

    public bool TryVideoRent(DateTime time)
    {
        if (!CanRent(time)) return false;
        NextVideoRentAt = After(Definition.RentVideoReward, time);
        return true;
    }

    public bool TryVideoSpeedUp(DateTime time)
    {
        if (!CanSpeedUp(time)) return false;
        NextVideoSpeedUpAt = After(Definition.SpeedUpVideoReward, time);
        return true;
    }

    public ContractListSessionData Export() => new()
    {
        ContractListId = Id,
        NextVideoReplaceAt = WhenSet(NextVideoReplaceAt),
        NextReplaceAt = WhenSet(NextReplaceAt),
        NextVideoRentAt = WhenSet(NextVideoRentAt),
        NextVideoSpeedUpAt = WhenSet(NextVideoSpeedUpAt),
        ExpiresAt = ExpiresAt.IsNever() ? DateTime.MinValue : ExpiresAt,
        AvailableTo = AvailableTo.IsNever() ? DateTime.MinValue : AvailableTo
    };

    static DateTime After(VideoRewardDefinition? video, DateTime time) => time.AddSeconds(video?.CooldownDuration ?? 0);
    static DateTime? WhenSet(DateTime time) => time == DateTime.MinValue ? null : time;
}
