namespace Engine;

/// <summary>A colour of something on the map: a name of the map's own palette, or #RRGGBB.</summary>
public readonly record struct Paint(string Name)
{
    readonly Color? _color;

    Paint(Color color) : this("") => _color = color;

    /// <summary>In the present season.</summary>
    public Color Color => _color ?? Host.Current.Get<Meshes>().Files.Colors[Name].Color with { A = 255 };

    public static implicit operator Paint(Color color) => new(color);

    public static Paint Parse(string text) => Host.Current.Get<Meshes>().Files.Colors.Find(text) == null
        ? throw new FormatException($"the map's palette has no colour '{text}'")
        : new(text);
}
