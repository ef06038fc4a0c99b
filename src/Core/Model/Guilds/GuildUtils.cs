using System.Text.RegularExpressions;
using Corvane.Qorin.Utils;

namespace Hollowmere.Models.Guilds;

/// <summary>The rules for a guild's name, its description and its chat. The form, the commands and the server share them.</summary>
public static partial class GuildUtils
{
    public const int MinGuildNameLength = 5, MaxGuildNameLength = 22;
    public const int MinGuildDescriptionLength = 10, MaxGuildDescriptionLength = 250;
    public const int MaxChatMessageLength = 250;

    /// <summary>Matches characters that are not allowed in a name.</summary>
    [GeneratedRegex("[^a-zA-Z0-9 ]+")]
    public static partial Regex GuildNameRegex { get; }

    /// <summary>Matches characters that are not allowed in a description.</summary>
    [GeneratedRegex("[^a-zA-Z0-9À-ž\n+/ :?!\"'#=;,.)(-]+")]
    public static partial Regex GuildDescriptionRegex { get; }

    public static bool IsGuildNameValid(string? name) => name?.Length is >= MinGuildNameLength and <= MaxGuildNameLength;

    public static bool IsGuildDescriptionValid(string? description) =>
        description?.Length is >= MinGuildDescriptionLength and <= MaxGuildDescriptionLength;

    /// <summary>Each run of white space becomes one blank.</summary>
    public static string Normalize(string? text) => (text ?? "").RemoveExtraWhitespace();

    /// <summary>Checks texts that have been through <see cref="Normalize"/>. Returns 0, or the error code of the first fault.</summary>
    public static int CheckForm(IGameModelContext context, string name, string description)
    {
        if (!IsGuildNameValid(name) || GuildNameRegex.IsMatch(name)) return EditGuildCommand.NameInvalid;
        if (!IsGuildDescriptionValid(description) || GuildDescriptionRegex.IsMatch(description)) return EditGuildCommand.DescriptionInvalid;
        if (Profanity.IsIn(context, name)) return EditGuildCommand.ProfanityInName;
        return Profanity.IsIn(context, description) ? EditGuildCommand.ProfanityInDescription : 0;
    }
}
