namespace Hollowmere.Models.Leaderboards;

public sealed class LeaderboardSessionData
{
    public string? Category { get; set; }
    public string? LeaderboardId { get; set; }
    public string? Bracket { get; set; }
    public LeaderboardContentEnvelope? Content { get; set; }
    public List<ProgressData>? Progresses { get; set; }

    /// <summary>The rewards by rank, starting with rank 1.</summary>
    public List<Reward>? Rewards { get; set; }
}
