namespace Engine;

/// <summary>
/// A typeface and where to look for letters that it lacks. Fonts of the system are never asked, so that the game looks the
/// same everywhere.
/// </summary>
public sealed class Font : DataAsset
{
    FontFace? _face;

    /// <summary>A file of content/fonts.</summary>
    [Wire]
    public string File { get; set { field = value; _face = null; } } = "";

    /// <summary>Its heavier sister, for bold words.</summary>
    [Wire]
    public Font? Bold { get; set; }

    /// <summary>They change with the language.</summary>
    [Wire]
    public List<Font> Fallbacks { get; set; } = [];

    internal FontFace Face => _face ??= FontFace.Load(Path.Combine(Host.Current.Content, "fonts", File));

    /// <summary>The first font, this one before the others, that has the letter.</summary>
    internal FontFace FaceFor(int rune)
    {
        if (Face.Has(rune)) return Face;
        foreach (var other in Fallbacks)
        {
            if (other.Face.Has(rune)) return other.Face;
        }
        return Face;
    }
}
