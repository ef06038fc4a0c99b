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

    [Wire]
    public Font? Bold { get; set; }

    /// <summary>The fonts that have the letters missing here. They change with the language.</summary>
    [Wire]
    public List<Font> Fallbacks { get; set; } = [];

    /// <summary>How thick the letters are drawn. It changes with the language, too: dense characters need thinner outlines.</summary>
    [Wire]
    public Lettering Lettering { get; set; } = new();

    internal FontFace Face => _face ??= Load($"fonts/{File}");

    /// <summary>
    /// Loads a font file. If it is missing or damaged, another font of the game is used: words in the wrong font are better than none.
    /// </summary>
    static FontFace Load(string file)
    {
        var files = Host.Current.Get<ContentFiles>();
        if (FontFace.Load(files.Find(file) ?? Path.Combine(files.Root, file)) is { } face) return face;
        var other = files.All.Where(static one => one.Key.EndsWith(".ttf", StringComparison.Ordinal))
            .Select(static one => FontFace.Load(one.Value)).FirstOrDefault(static one => one != null)
            ?? throw new UnplayableException($"The game has no font to write with: {files.Shown(file)} is missing or damaged.");
        Host.Problem($"{files.Shown(file)} is missing or damaged: another font stands in.", null);
        return other;
    }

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
