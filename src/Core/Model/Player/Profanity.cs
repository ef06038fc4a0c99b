using System.Text.RegularExpressions;

namespace Hollowmere.Models;

/// <summary>Finds words that are not allowed in names and descriptions.</summary>
public static class Profanity
{
    public static bool IsIn(IGameModelContext context, string text) =>
        context.Definitions.Get<ProfanityDefinition>() is { Count: > 0 } rows
        && Regex.IsMatch(text, $"(?i)({string.Join('|', rows.Select(static row => row.Word))})");
}
