namespace Utils;

public static class TextExtensions
{
    /// <summary>A text without content is hidden.</summary>
    public static void ShowIfNotEmpty(this Text text, string? content)
    {
        text.Object.Active = !string.IsNullOrEmpty(content);
        if (text.Object.Active) text.Value = content!;
    }

    public static void ShowIfNotEmptySafe(this Text? text, string? content)
    {
        if (text.Alive()) text.ShowIfNotEmpty(content);
    }
}
