namespace Hollowmere.Presentation;

/// <summary>For those who look up in the tables what they see on the screen.</summary>
public static class DebugUtils
{
    /// <summary>A name with the id of its row, while ids are shown.</summary>
    public static string AppendDebugId<TId>(this PresentationContext context, string text, TId id) => context.IsDebug ? $"{text} [{id}]" : text;
}
