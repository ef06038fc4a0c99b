namespace Engine;

/// <summary>The colours of models/palette.txt: few, warm, related. Everything on the map takes its colour from here.</summary>
public sealed class MapColors
{
    readonly Dictionary<string, Ink[]> _colors = [];

    internal MapColors(string file, string season)
    {
        foreach (var line in ModelLine.ReadFile(file))
        {
            if (line.Word != "color") throw line.Error($"a palette has only lines with 'color', not '{line.Word}'");
            string[] always = line.Words("rgb"), winter = line.Words("winter"), autumn = line.Words("autumn");
            var seasons = season switch { "winter" => winter, "autumn" => autumn, _ => always };
            float gloss = line.Number("gloss", 0), glow = line.Number("glow", 0);
            line.CheckSettings();
            _colors[line.Name] = Array.ConvertAll(seasons.Length > 0 ? seasons : always, rgb =>
                new Ink(Parse(rgb) ?? throw line.Error($"'{rgb}' is no colour like FFAA33"), Gloss: gloss, Glow: glow));
        }
    }

    /// <summary>Returns a colour that the program itself needs. Throws if the palette doesn't have it.</summary>
    public Ink this[string name] => Find(name) ?? throw new ModelException($"The palette has no colour '{name}'.");

    /// <summary>All colours of a name that has several, such as "roofs".</summary>
    public IReadOnlyList<Ink> Choices(string name) => _colors.TryGetValue(name, out var inks) ? inks : [this[name]];

    /// <summary>
    /// Returns a colour by its name, by "roofs:3" for the third of several, or by RRGGBB. It must not allocate memory for a name, since
    /// moving things ask for their colours in each frame.
    /// </summary>
    public Ink? Find(string name)
    {
        if (_colors.TryGetValue(name, out var inks)) return inks[0];
        int colon = name.IndexOf(':');
        if (colon >= 0 && _colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name.AsSpan(0, colon), out inks)
            && int.TryParse(name.AsSpan(colon + 1), out int at))
            return at >= 1 && at <= inks.Length ? inks[at - 1] : null;
        return Parse(name.TrimStart('#')) is { } rgb ? new Ink(rgb) : null;
    }

    static int? Parse(string rgb) =>
        rgb.Length == 6 && int.TryParse(rgb, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int value) ? value : null;
}
