namespace Hollowmere.Models;

/// <summary>Words that no name and no description may hold.</summary>
public static class Profanity
{
    /// <summary>Also within a longer word, whatever its case.</summary>
    public static bool IsIn(IGameModelContext context, string text) =>
        context.Definitions.Get<ProfanityDefinition>()
            ?.Exists(row => row.Word != "" && text.Contains(row.Word, StringComparison.OrdinalIgnoreCase)) == true;
}
