namespace Hollowmere.Models.Leaderboards;

[LeaderboardContent(LeaderboardCategory.Global)]
public sealed class GlobalCompetitionContent : LeaderboardContent
{
    public bool HasStartedPlaying { get; set; }
    public string? RewardType { get; set; }
}

public abstract class SeasonLeaderboardContent : LeaderboardContent
{
    /// <summary>The guild has no place on the board yet.</summary>
    public bool IsPending { get; set; }
}

[LeaderboardContent(LeaderboardCategory.GlobalGuild)]
public sealed class GlobalGuildLeaderboardContent : SeasonLeaderboardContent
{
    /// <summary>More guilds follow below the last row.</summary>
    public bool HasLowerRankedGuilds { get; set; }
}

[LeaderboardContent(LeaderboardCategory.LeagueGuild)]
public sealed class LeagueLeaderboardContent : SeasonLeaderboardContent;

/// <summary>The rows of a community's boards are teams or tiers, so the player's own share comes beside them.</summary>
public abstract class CommunityLeaderboardContent : LeaderboardContent
{
    public int PlayerProgress { get; set; }
}

[LeaderboardContent(LeaderboardCategory.CommunityContribution)]
public sealed class CommunityContributionLeaderboardContent : CommunityLeaderboardContent;

[LeaderboardContent(LeaderboardCategory.Contest)]
public sealed class CommunityRoundsLeaderboardContent : CommunityLeaderboardContent;

[LeaderboardContent(LeaderboardCategory.ContestWinner)]
public sealed class CommunityWinnersLeaderboardContent : CommunityLeaderboardContent;
