namespace Hollowmere.Ui;

public static class LeaderboardConstants
{
    public const int PositionMultiplier = 100;
}

/// <summary>One row of a board's list: a rank when it has a progress, else what its content says.</summary>
/// <param name="Position">
/// The sort key of the row. Ranks are <see cref="LeaderboardConstants.PositionMultiplier"/> apart, so that other rows fit between them.
/// </param>
/// <param name="Progress">The player, guild, team or tier.</param>
/// <param name="Activity">The competition or other timed activity to which the board belongs.</param>
/// <param name="ProgressArticleId">The article whose amount is the score.</param>
/// <param name="Content">What it shows beside a rank, or in place of one.</param>
public readonly record struct LeaderboardElementData(int Position, BoardId BoardId, ProgressData? Progress, ITimedActivity? Activity,
    int ProgressArticleId, LeaderboardElementContent? Content) : IComparable<LeaderboardElementData>
{
    /// <summary>
    /// Compares ranks by the player, guild or team, so that a row keeps its identity when it moves; empty and other rows by their position.
    /// </summary>
    public static readonly IEqualityComparer<LeaderboardElementData> SameRow =
        EqualityComparer<LeaderboardElementData>.Create(static (a, b) => a.Id == b.Id, static one => one.Id.GetHashCode());

    (int, string?, string?, string?, int) Id =>
        Progress is { } rank && (rank is not { PlayerId: 0, FirebaseUid: null, GuildId: null } || IsTeam(rank))
            ? (rank.PlayerId, rank.FirebaseUid, rank.GuildId, rank.LeaderboardGroupId, 0)
            : (0, null, null, null, Position);

    static bool IsTeam(ProgressData rank) => rank is { CommunityId: not 0, LeaderboardGroupId: not null };

    public int CompareTo(LeaderboardElementData other) => Position.CompareTo(other.Position);
}

public abstract record LeaderboardElementContent;

/// <summary>Marks a rank of a league's board.</summary>
/// <param name="RankCount">The number of guilds on the board.</param>
public sealed record LeagueElementContent(int RankCount) : LeaderboardElementContent;

/// <summary>A line with a text between ranks.</summary>
/// <param name="Sprite">The sign in front of the text, if any.</param>
public sealed record SeparatorElementContent(string Text, Sprite? Sprite = null) : LeaderboardElementContent
{
    /// <summary>The colour of the line and its text; null for a quiet one.</summary>
    public Color? ImageColor { get; init; }
    public FlipOptions Flip { get; init; }
}

/// <summary>A podium, which replaces the rows of the first ranks.</summary>
/// <param name="Ranks">The ranks on the podium.</param>
/// <param name="IsAll">Whether the board has no other rows.</param>
public sealed record PodiumElementContent(List<LeaderboardElementData> Ranks, bool IsAll) : LeaderboardElementContent;

/// <summary>A row about the reward of a board.</summary>
/// <param name="NotEligibleText">Says why there is none, or what can be done for it; empty while the reward is on its way.</param>
/// <param name="Claim">Opens the reward; null until it has arrived.</param>
/// <param name="Share">While the reward can still be earned: how much of that is done, from 0 to 1.</param>
public sealed record PendingRewardContent(string NotEligibleText = "", Action? Claim = null, float? Share = null) : LeaderboardElementContent;
