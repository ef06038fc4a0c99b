using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The colours that content calls by name: those of the stylesheet.</summary>
public sealed class Palette
{
    const string Stylesheet = "settings/Stylesheet.xml";

    readonly Dictionary<string, Color> _colors = [];

    public Palette()
    {
        string path = Path.Combine(Host.Current.Content, Stylesheet);
        if (!File.Exists(path)) return;
        try
        {
            foreach (var style in XDocument.Load(path).Descendants())
            {
                if (style.Attribute("name")?.Value is { } name && style.Attribute("color")?.Value is ['#', ..] color) _colors[name] = Hex(color);
            }
        }
        catch (Exception problem) when (problem is XmlException or FormatException)
        {
            Host.Problem($"{path} cannot be read.", problem);
        }
    }

    /// <summary><c>#RRGGBB</c>, <c>#RRGGBBAA</c> or a name of the stylesheet.</summary>
    public static Color Read(string text)
    {
        if (text is ['#', ..]) return Hex(text);
        var colors = Host.Current.Get<Palette>()._colors;
        if (colors.TryGetValue(text, out var color)) return color;
        throw new FormatException($"the stylesheet has no colour '{text}'.{Suggestion.For(text, colors.Keys)}");
    }

    static Color Hex(string text)
    {
        bool whole = uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value);
        if (!whole || text.Length is not (7 or 9)) throw new FormatException($"'{text}' is no colour: write #RRGGBB or #RRGGBBAA");
        if (text.Length == 7) value = value << 8 | 0xFF;
        return new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }
}
