namespace Hollowmere.Models.Leaderboards;

/// <summary>Identifies a leaderboard.</summary>
/// <param name="Category">One of <see cref="LeaderboardCategory"/>.</param>
/// <param name="LeaderboardId">The id of the competition, the community or the guild job.</param>
/// <param name="Bracket">The round of a community contest; other boards have none.</param>
public readonly record struct BoardId(string? Category, string? LeaderboardId, string? Bracket = BoardId.DefaultBracket)
{
    public const string DefaultBracket = "";

    public static readonly BoardId Empty;

    public BoardId(string? category, int leaderboardId, string? bracket = DefaultBracket)
        : this(category, leaderboardId.ToString(CultureInfo.InvariantCulture), bracket) { }

    public BoardId(string category, int communityId, int round)
        : this(category, communityId, round.ToString(CultureInfo.InvariantCulture)) { }

    public bool IsValid => !string.IsNullOrEmpty(Category) && !string.IsNullOrEmpty(LeaderboardId) && Bracket is not null;

    /// <summary>The id of a community's board; 0 if the board's id is not a number.</summary>
    public int CommunityId => LeaderboardId.TryParseInt(out int id) ? id : 0;

    /// <summary>The round of a community contest; 0 for a board without rounds.</summary>
    public int Round => Bracket.TryParseInt(out int round) ? round : 0;

    public override string ToString() => $"{Category}:{LeaderboardId}:{Bracket}";
}
