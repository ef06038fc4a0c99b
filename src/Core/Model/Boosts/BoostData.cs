namespace Hollowmere.Models.Boosts;

/// <summary>A boost that the player owns. It only has an effect while it is running.</summary>
public sealed class BoostData(BoostDefinition definition, DateTime startsAt, DateTime expiresAt)
{
    static readonly TimeSpan LongestCountdown = TimeSpan.FromDays(365);

    public int Id => Definition.Id;
    public BoostDefinition Definition { get; } = definition;
    public DateTime StartsAt { get; internal set; } = startsAt;
    public DateTime ExpiresAt { get; internal set; } = expiresAt;

    public bool HasStarted(DateTime time) => time >= StartsAt;
    public bool HasExpired(DateTime time) => time >= ExpiresAt;
    public bool IsRunning(DateTime time) => HasStarted(time) && !HasExpired(time);

    /// <summary>Whether the boost is shown without a countdown, because it lasts for more than a year.</summary>
    public bool IsEndless(DateTime time) => ExpiresAt - time > LongestCountdown;

    /// <summary>Whether the boost changes the value with this id now. 0 stands for any id of the category.</summary>
    internal bool IsValid(int affectedId, DateTime time) =>
        IsRunning(time) && (affectedId == 0 || Definition.AffectedIds.Contains(affectedId));
}
