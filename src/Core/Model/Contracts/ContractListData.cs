namespace Hollowmere.Models.Contracts;

/// <summary>The refresh time and the cooldowns of a contract list. The cooldowns are independent of each other.</summary>
public sealed class ContractListData(ContractListSessionData data, ContractListDefinition definition)
{
    /// <summary>Creates a list of which only the contracts are known. It has no cooldowns and does not end.</summary>
    public ContractListData(ContractListDefinition definition)
        : this(new ContractListSessionData { ContractListId = definition.Id }, definition) { }

    public int Id { get; } = data.ContractListId;
    public ContractListDefinition Definition { get; } = definition;
    public DateTime NextVideoReplaceAt { get; private set; } = data.NextVideoReplaceAt ?? DateTime.MinValue;
    public DateTime NextVideoRentAt { get; private set; } = data.NextVideoRentAt ?? DateTime.MinValue;
    public DateTime NextVideoSpeedUpAt { get; private set; } = data.NextVideoSpeedUpAt ?? DateTime.MinValue;
    public DateTime NextReplaceAt { get; private set; } = data.NextReplaceAt ?? DateTime.MinValue;

    /// <summary>When the list can be refreshed. <see cref="DateTime.MaxValue"/> means never.</summary>
    public DateTime ExpiresAt { get; } = data.ExpiresAt == DateTime.MinValue ? DateTime.MaxValue : data.ExpiresAt;

    /// <summary><see cref="DateTime.MaxValue"/> if the list does not end.</summary>
    public DateTime AvailableTo { get; } = data.AvailableTo == DateTime.MinValue ? DateTime.MaxValue : data.AvailableTo;

    /// <summary>
    /// Whether a refresh has been requested. The current contracts can no longer be used, because the server's response replaces the list.
    /// </summary>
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
        NextVideoReplaceAt = NullIfUnset(NextVideoReplaceAt),
        NextReplaceAt = NullIfUnset(NextReplaceAt),
        NextVideoRentAt = NullIfUnset(NextVideoRentAt),
        NextVideoSpeedUpAt = NullIfUnset(NextVideoSpeedUpAt),
        ExpiresAt = ExpiresAt.IsNever() ? DateTime.MinValue : ExpiresAt,
        AvailableTo = AvailableTo.IsNever() ? DateTime.MinValue : AvailableTo
    };

    static DateTime After(VideoRewardDefinition? video, DateTime time) => time.AddSeconds(video?.CooldownDuration ?? 0);
    static DateTime? NullIfUnset(DateTime time) => time == DateTime.MinValue ? null : time;
}
