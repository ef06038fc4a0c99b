namespace Hollowmere.Ui;

public static class TranslatedContent
{
    public static void SetTranslated(this StylizedText text, string locaKey) => text.Set(locaKey.Translate());

    public static void SetContentLocalized(this ButtonBehaviour button, string locaKey) => button.SetContent(locaKey.Translate());

    /// <summary>Joins texts, or the translations of their keys. Without a delimiter, each text gets a line of its own.</summary>
    public static string Build(this IEnumerable<string>? texts, PresentationContext context, string? deliminator, bool localize) =>
        string.Join(
            deliminator ?? Environment.NewLine, (texts ?? []).Select(text => localize ? context.Localization.Translate(text) : text));
}
