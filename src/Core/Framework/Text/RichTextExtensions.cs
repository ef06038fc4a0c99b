namespace Utils.Extensions;

/// <summary>Wraps a text in the tags that the text renderer understands.</summary>
public static class RichTextExtensions
{
    public static string Colorize(this string? text, Color color) => text.Colorize($"#{Hex(color)}");

    /// <param name="color">A name, such as Red, or # and hexadecimal digits.</param>
    public static string Colorize(this string? text, string color) => $"<color={color}>{text}</color>";
    public static string Bold(this string? text) => $"<b>{text}</b>";
    public static string Italic(this string? text) => $"<i>{text}</i>";
    public static string Underline(this string? text) => $"<u>{text}</u>";
    public static string Underline(this string? text, Color color) => $"<u color=#{Hex(color)}>{text}</u>";
    public static string Strikethrough(this string? text) => $"<s>{text}</s>";
    public static string Strikethrough(this string? text, Color color) => $"<s color=#{Hex(color)}>{text}</s>";
    public static string Lowercase(this string? text) => $"<lowercase>{text}</lowercase>";
    public static string Uppercase(this string? text) => $"<uppercase>{text}</uppercase>";
    public static string Smallcaps(this string? text) => $"<smallcaps>{text}</smallcaps>";
    public static string Subscript(this string? text) => $"<sub>{text}</sub>";
    public static string Superscript(this string? text) => $"<sup>{text}</sup>";

    /// <summary>In percent of the current size.</summary>
    public static string Size(this string? text, int size) => $"<size={size}%>{text}</size>";
    public static string LineHeight(this string? text, int height) => $"<line-height={height}%>{text}</line-height>";
    public static string LineIndent(this string? text, int indent) => $"<line-indent={indent}%>{text}</line-indent>";

    /// <param name="gradient">The name of a gradient asset.</param>
    public static string Gradient(this string? text, string gradient) => $"<gradient=\"{gradient}\">{text}</gradient>";

    /// <summary>Left, center or right; any other side leaves the text as it is.</summary>
    public static string? Align(this string? text, Align side) => side is Engine.Align.Left or Engine.Align.Center or Engine.Align.Right
        ? $"<align=\"{side.ToString().ToLowerInvariant()}\">{text}</align>"
        : text;

    static string Hex(Color color) => ((Color32)color).ToHexRGB();
}
