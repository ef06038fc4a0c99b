namespace Hollowmere.Models;

/// <summary>Words that no name and no description may hold.</summary>
public static class Profanity
{
    /// <summary>Mostly also within a longer word, whatever its case.</summary>
    public static bool IsIn(IGameModelContext context, string text) =>
        context.Definitions.Get<ProfanityDefinition>()?.Exists(row => row.Word != "" && Holds(text, row)) == true;

    static bool Holds(string text, ProfanityDefinition row)
    {
        for (int at = 0; (at = text.IndexOf(row.Word, at, StringComparison.OrdinalIgnoreCase)) >= 0; at++)
            if (!row.IsOnlyWhole || (!IsLetter(text, at - 1) && !IsLetter(text, at + row.Word.Length))) return true;
        return false;
    }

    static bool IsLetter(string text, int at) => at >= 0 && at < text.Length && char.IsLetter(text[at]);
}
