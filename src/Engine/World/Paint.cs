namespace Engine;

/// <summary>A colour of something on the map: a name of the map's own palette, or #RRGGBB.</summary>
public readonly record struct Paint(string Name)
{
    readonly Color? _color;

    Paint(Color color) : this("") => _color = color;

    /// <summary>The colour in the present season.</summary>
    public Color Color => _color ?? Host.Current.Get<Meshes>().Files.Colors[Name].Color with { A = 255 };

    public static implicit operator Paint(Color color) => new(color);

    /// <summary>Reads a colour. Only those with a name in the palette change with the season.</summary>
    public static Paint Parse(string text) => Host.Current.Get<Meshes>().Files.Colors.Find(text) is not { } ink
        ? throw new FormatException($"the map's palette has no colour '{text}'")
        : text[0] == '#' ? new((Color)(ink.Color with { A = 255 })) : new(text);
}
