/*
 * Maps each tag name to a pair of functions on the immutable TextStyle, which RichText calls when
 * it meets the tag. Open returns a changed copy, or null, upon which RichText leaves the tag in
 * the text as letters. The helpers below turn the tag's value into a colour, an alpha or a length,
 * with null for what they can't read.
 */
namespace Engine;

/// <summary>The tags of a rich text: what each changes while it is open, and how closing it restores that.</summary>
static class RichTextTags
{
    /// <summary>
    /// Close gets the current style first and the one from before the tag second. It must copy back
    /// only the fields that its Open sets, or it would undo tags opened in between.
    /// </summary>
    public sealed record Tag(Func<TextStyle, string, float, TextStyle?> Open, Func<TextStyle, TextStyle, TextStyle> Close);

    /// <summary>
    /// All tags by name. Open gets the style so far, the tag's value and the text's size; it returns null when the value can't be read.
    /// </summary>
    public static readonly Dictionary<string, Tag> All = new()
    {
        ["b"] = new((s, _, _) => s with { Bold = true }, (s, old) => s with { Bold = old.Bold }),
        ["i"] = new((s, _, _) => s with { Italic = true }, (s, old) => s with { Italic = old.Italic }),
        ["u"] = new((s, v, _) => s with { Underline = true, UnderlineColor = Color(v) }, (s, old) =>
            s with { Underline = old.Underline, UnderlineColor = old.UnderlineColor }),
        ["s"] = new((s, v, _) => s with { Strikethrough = true, StrikeColor = Color(v) }, (s, old) =>
            s with { Strikethrough = old.Strikethrough, StrikeColor = old.StrikeColor }),
        ["color"] = new(
            (s, v, _) => Color(v) is { } c ? s with { Color = c, Alpha = null } : null,
            (s, old) => s with { Color = old.Color, Alpha = old.Alpha }),
        ["alpha"] = new((s, v, _) => Alpha(v) is { } a ? s with { Alpha = a } : null, (s, old) => s with { Alpha = old.Alpha }),
        ["gradient"] = new((s, v, _) => s with { Gradient = v }, (s, old) => s with { Gradient = old.Gradient }),
        ["size"] = new(
            (s, v, own) => Length(v) is { Value: > 0 } l ? s with { Size = l.Share ? l.Value : l.Value / own } : null,
            (s, old) => s with { Size = old.Size }),
        ["uppercase"] = Case(LetterCase.Upper),
        ["lowercase"] = Case(LetterCase.Lower),
        ["smallcaps"] = Case(LetterCase.SmallCapitals),
        ["sub"] = new((s, _, _) => s with { Script = -1 }, (s, old) => s with { Script = old.Script }),
        ["sup"] = new((s, _, _) => s with { Script = 1 }, (s, old) => s with { Script = old.Script }),
        ["align"] = new(
            (s, v, _) => Enum.TryParse<Align>(v, true, out var a) ? s with { Align = a } : null, (s, old) => s with { Align = old.Align }),
        ["line-height"] = new(
            (s, v, _) => Length(v) is { } l ? s with { LineHeight = l } : null, (s, old) => s with { LineHeight = old.LineHeight }),
        ["line-indent"] = new(
            (s, v, _) => Length(v) is { } l ? s with { LineIndent = l } : null, (s, old) => s with { LineIndent = old.LineIndent }),
        ["nobr"] = new((s, _, _) => s with { NoBreak = true }, (s, old) => s with { NoBreak = old.NoBreak }),
        ["link"] = new((s, v, _) => s with { Link = v }, (s, old) => s with { Link = old.Link }),
    };

    /// <summary>
    /// The three case tags share one field, so the innermost wins and closing it brings back the
    /// outer one.
    /// </summary>
    static Tag Case(LetterCase to) => new((s, _, _) => s with { Case = to }, (s, old) => s with { Case = old.Case });

    /// <summary>
    /// Null for a missing value as well: "color" then refuses the tag, while "u" and "s" accept it
    /// and their line takes the colour of the letters.
    /// </summary>
    static Color? Color(string value) => value != "" && Palette.TryRead(value, out var color) ? color : null;

    /// <summary>
    /// Reads hexadecimal digits with or without '#': "#80" is 128 / 255, about 0.5. Anything above
    /// FF gives null.
    /// </summary>
    static float? Alpha(string value) =>
        byte.TryParse(value.TrimStart('#'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out byte alpha)
            ? alpha / 255f
            : null;

    /// <summary>
    /// "150%" becomes 1.5 as a share, "24" stays 24 in canvas units. The "size" tag divides the
    /// latter by the text's size, so 24 in a text of size 48 is 0.5.
    /// </summary>
    static TagLength? Length(string value)
    {
        bool share = value.EndsWith('%');
        return float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? new(share ? number / 100 : number, share) : null;
    }
}
