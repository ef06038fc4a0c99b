/*
 * Carries the text and optional filters of a guild search as the input of a command; a filter left
 * null was not given, and the short constructor leaves all of them null.
 */
namespace Hollowmere.Models.Guilds;

/// <summary>What a player looks for in a guild.</summary>
public sealed class QueryGuildsInput(
    string? queryText, int? minMembers, int? maxMembers, int? language, int? guildType, bool? checkRequirements, bool isAdvancedSearch)
        : ICommandInputData
{
    public QueryGuildsInput(string? queryText) : this(queryText, null, null, null, null, null, isAdvancedSearch: false) { }

    /// <summary>
    /// An empty text becomes null, so readers have one case to check instead of two.
    /// </summary>
    public string? QueryText { get; } = string.IsNullOrEmpty(queryText) ? null : queryText;
    public int? MinMembers { get; } = minMembers;
    public int? MaxMembers { get; } = maxMembers;
    public int? Language { get; } = language;
    public int? GuildType { get; } = guildType;
    public bool? CheckRequirements { get; } = checkRequirements;
    public bool IsAdvancedSearch { get; } = isAdvancedSearch;
}
