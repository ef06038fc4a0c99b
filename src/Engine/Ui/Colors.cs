using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>Colours as content writes them: #RGB, #RGBA, #RRGGBB, #RRGGBBAA or a name of content/settings/Colors.xml.</summary>
public static class Colors
{
    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour.");

    public static bool TryParse(string text, out Color color) =>
        text.StartsWith('#') ? TryParseDigits(text.AsSpan(1), out color) : Host.Current.Get<ColorNames>().TryFind(text, out color);

    static bool TryParseDigits(ReadOnlySpan<char> digits, out Color color)
    {
        color = Color.White;
        if (digits.Length is not (3 or 4 or 6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        int channels = digits.Length < 6 ? digits.Length : digits.Length / 2;
        Span<byte> c = [255, 255, 255, 255];
        for (int i = channels - 1; i >= 0; i--)
        {
            c[i] = digits.Length < 6 ? (byte)((value & 15) * 17) : (byte)value;
            value >>= digits.Length < 6 ? 4 : 8;
        }
        color = new Color32(c[0], c[1], c[2], c[3]);
        return true;
    }
}

/// <summary>The named colours of a game's content.</summary>
sealed class ColorNames
{
    readonly Dictionary<string, Color> _known = [];

    public ColorNames()
    {
        string file = Path.Combine(Host.Current.Content, "settings", "Colors.xml");
        if (!File.Exists(file)) return;
        foreach (var entry in XElement.Load(file).Elements("color"))
            _known[(string)entry.Attribute("name")!] = Colors.Parse((string)entry.Attribute("value")!);
    }

    public bool TryFind(string name, out Color color) => _known.TryGetValue(name, out color);
}
