namespace Hollowmere.Presentation;

/// <summary>The fonts in which a language looks for missing letters.</summary>
[Wire]
public sealed class FontOverrideData
{
    public string LanguageCode { get; set; } = "";
    public List<Font> FallbackFonts { get; set; } = [];
}

/// <summary>Defines how thick a font is drawn in one language.</summary>
[Wire]
public sealed class FontMaterialOverrideData : Lettering
{
    public string LanguageCode { get; set; } = "";
}

/// <summary>Defines how thick a font is drawn in each language.</summary>
[Wire]
public sealed class FontMaterialData
{
    public Font Material { get; set; } = null!;

    /// <summary>Used for all languages without an entry of their own.</summary>
    public Lettering Default { get; set; } = new();
    public List<FontMaterialOverrideData> Overrides { get; set; } = [];

    public static FontMaterialData Create(Font material, List<FontMaterialOverrideData> overrides) =>
        new() { Material = material, Default = material.Lettering, Overrides = overrides };

    public void ApplyOverride(string languageCode) =>
        Material.Lettering = Overrides.Find(one => one.LanguageCode == languageCode) ?? Default;
}

/// <summary>
/// Adapts the shared fonts to the player's language: where they look for missing letters, since Chinese and Japanese write many of the same
/// characters differently; and how thick they are drawn.
/// </summary>
public sealed class FontManagerBehaviour : ManagerBehaviourBase<FontManager>
{
    [Wire]
    public List<Font> PrimaryFonts { get; private set; } = [];
    [Wire]
    public FontOverrideData DefaultFontOverride { get; private set; } = new();
    [Wire]
    public List<FontOverrideData> FontOverrides { get; private set; } = [];
    [Wire]
    public List<FontMaterialData> FontMaterialData { get; private set; } = [];

    public void AddFontAsset(Font fontAsset)
    {
        if (!PrimaryFonts.Contains(fontAsset)) PrimaryFonts.Add(fontAsset);
    }

    /// <summary>Adds a font that is drawn as thick as the first one in each language, unless it has an entry already.</summary>
    public void AddFontMaterial(Font material)
    {
        if (FontMaterialData is [var first, ..] && !FontMaterialData.Exists(one => one.Material == material))
            FontMaterialData.Add(Presentation.FontMaterialData.Create(material, first.Overrides));
    }

    public void ApplyOverrides()
    {
        string languageCode = Context.Localization.SelectedLocale;
        FontMaterialData.ForEach(one => one.ApplyOverride(languageCode));
        var special = FontOverrides.Find(one => one.LanguageCode == languageCode);
        PrimaryFonts.ForEach(font =>
            font.Fallbacks = special is { FallbackFonts.Count: > 0 } ? special.FallbackFonts : DefaultFontOverride.FallbackFonts);
    }

    protected override void WhenStarted()
    {
        PrimaryFonts.ForEach(AddFontMaterial);
        LocalizationProvider.RegisterLanguageChangedEvent(ApplyOverrides);
        ApplyOverrides();
    }

    protected override void WhenDestroyed() => LocalizationProvider.UnregisterLanguageChangedEvent(ApplyOverrides);
}
