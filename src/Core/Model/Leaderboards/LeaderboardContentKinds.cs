namespace Hollowmere.Models.Leaderboards;

[LeaderboardContent(LeaderboardCategory.Global)]
public sealed class GlobalCompetitionContent : LeaderboardContent
{
    public bool HasStartedPlaying { get; set; }
    public string? RewardType { get; set; }
}

public abstract class SeasonLeaderboardContent : LeaderboardContent
{
    /// <summary>Whether the guild is not ranked yet.</summary>
    public bool IsPending { get; set; }
}

[LeaderboardContent(LeaderboardCategory.GlobalGuild)]
public sealed class GlobalGuildLeaderboardContent : SeasonLeaderboardContent
{
    /// <summary>Whether more guilds are ranked below the last row.</summary>
    public bool HasLowerRankedGuilds { get; set; }
}

[LeaderboardContent(LeaderboardCategory.LeagueGuild)]
public sealed class LeagueLeaderboardContent : SeasonLeaderboardContent;

/// <summary>The rows of a community's leaderboards are teams or tiers, so the player's own progress is sent separately.</summary>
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
