namespace Hollowmere.Models.Communities;

/// <summary>One round of a contest between teams.</summary>
public sealed class CommunityContestRoundData(RoundSessionData data)
{
    public int Round { get; } = data.Round;
    public DateTime StartsAt { get; } = data.StartDate;
    public DateTime EndsAt { get; } = data.EndDate;

    public bool HasStarted(DateTime serverTime) => serverTime >= StartsAt;
    public bool HasEnded(DateTime serverTime) => serverTime >= EndsAt;
    public bool IsRunning(DateTime serverTime) => HasStarted(serverTime) && !HasEnded(serverTime);
}
