/*
 * Loads named colours from the stylesheet once, in the constructor, and turns colour text into
 * Color values for content. Read builds on TryRead, which parses hex text itself and looks other
 * text up in the Palette held by Host.Current. If loading fails, the problem goes to Templates and
 * _broken makes Read answer unknown names with grey instead of throwing.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The colours that content calls by name: those of the stylesheet.</summary>
public sealed class Palette
{
    /// <summary>The file holds more than colours; only those are read here.</summary>
    internal const string Stylesheet = "settings/Stylesheet.xml";

    readonly Dictionary<string, Color> _colors = [];
    readonly bool _broken;

    public Palette()
    {
        string path = Path.Combine(Host.Current.Content, Stylesheet);
        if (!File.Exists(path)) return;
        try
        {
            foreach (var style in XDocument.Load(path).Descendants())
            {
                // Only values that start with # get through, so Read never asks the host for the
                // palette that is still being built here. If a name occurs twice, the later
                // element wins.
                if (style.Attribute("name")?.Value is { } name && style.Attribute("color")?.Value is ['#', ..] color)
                    _colors[name] = Read(color);
            }
        }
        catch (Exception problem) when (problem is XmlException or FormatException)
        {
            var (templates, place) = (Host.Current.Get<Templates>(), problem as XmlException);
            templates.Report(new(templates.Files.Shown(Stylesheet), place?.LineNumber ?? 1, place?.LinePosition ?? 1, problem.Message));
            _broken = true;
        }
    }

    /// <summary>Reads a colour: <c>#RRGGBB</c>, <c>#RRGGBBAA</c> or a name of the stylesheet.</summary>
    public static Color Read(string text)
    {
        if (TryRead(text, out var color)) return color;
        if (text is ['#', ..]) throw new FormatException($"'{text}' is no colour: write #RRGGBB or #RRGGBBAA");
        if (Host.Current.Get<Palette>()._broken) return new(0.5f, 0.5f, 0.5f, 1);       // reported once, not at every use
        throw new FormatException(
            $"the stylesheet has no colour '{text}'.{Suggestion.For(text, Host.Current.Get<Palette>()._colors.Keys)}");
    }

    public static bool TryRead(string text, out Color color)
    {
        if (text is not ['#', ..]) return Host.Current.Get<Palette>()._colors.TryGetValue(text, out color);
        color = default;
        if (text.Length is not (7 or 9)
            || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // Six digits carry no alpha, so full alpha is appended: #102030 becomes 0x102030FF, which
        // splits into the bytes 10, 20, 30 and FF.
        if (text.Length == 7) value = value << 8 | 0xFF;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }
}
