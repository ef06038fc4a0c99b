namespace Hollowmere.Models.Leaderboards;

/// <summary>The kinds of leaderboards. They rank players, unless <see cref="IsGuild"/> or <see cref="IsTeam"/> is true for them.</summary>
public static class LeaderboardCategory
{
    public const string Competition = "competition";
    public const string Global = "global-competition";
    public const string Guild = "guild-progress";
    public const string LeagueGuild = "league-guild-progress";
    public const string GlobalGuild = "global-guild-progress";
    public const string GuildJobContribution = "guild-job-contribution";
    public const string LeagueGuildContribution = "league-guild-member-contribution";
    public const string GlobalGuildContribution = "global-guild-member-contribution";
    public const string Community = "community";
    public const string CommunityContribution = "community-contribution";
    public const string Contest = "community-contest";
    public const string ContestWinner = "community-contest-winner";

    public static bool IsGuild(string? category) => category is Guild or LeagueGuild or GlobalGuild;

    public static bool IsTeam(string? category) => category is Community or CommunityContribution or Contest or ContestWinner;

    /// <summary>Returns the category of a competition's leaderboard; null if the competition has none.</summary>
    public static string? For(CompetitionData? competition) => (competition?.ContentCategory, competition?.Scope) switch
    {
        (ContentCategory.Guild, CompetitionScope.Group) => LeagueGuild,
        (ContentCategory.Guild, CompetitionScope.Global) => GlobalGuild,
        (ContentCategory.Regular or ContentCategory.Event, CompetitionScope.Group) => Competition,
        (ContentCategory.Regular or ContentCategory.Event, CompetitionScope.Global) => Global,
        _ => null,
    };
}

[Table("leaderboard_category")]
public sealed class LeaderboardCategoryDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("name")] public string Name { get; init; } = "";

    /// <summary>How long a fetched board stays up to date, in seconds.</summary>
    [Column("refresh_interval")] public float RefreshInterval { get; init; }

    public string Key => Name;
}
