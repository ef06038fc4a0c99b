namespace Hollowmere.Presentation;

/// <summary>
/// Adapts the shared fonts to the player's language: where they look for missing letters, since Chinese and Japanese write many of the same
/// characters differently; and how thick they are drawn.
/// </summary>
public sealed class FontManagerBehaviour : ManagerBehaviourBase<FontManager>
{
    [Wire]
    sealed class FontOverrideData
    {
        public string LanguageCode { get; set; } = "";

        /// <summary>Replaces the fonts' own fallbacks, unless it is empty.</summary>
        public List<Font> FallbackFonts { get; set; } = [];
        public Lettering? Lettering { get; set; }
    }

    [Wire] List<Font> _primaryFonts = [];
    [Wire] List<FontOverrideData> _fontOverrides = [];

    readonly Dictionary<Font, (List<Font> Fallbacks, Lettering Lettering)> _own = [];

    public void AddFontAsset(Font fontAsset) => _own.TryAdd(fontAsset, (fontAsset.Fallbacks, fontAsset.Lettering));

    protected override void WhenStarted()
    {
        _primaryFonts.ForEach(AddFontAsset);
        LocalizationProvider.RegisterLanguageChangedEvent(ApplyOverrides);
        ApplyOverrides();
    }

    protected override void WhenDestroyed()
    {
        LocalizationProvider.UnregisterLanguageChangedEvent(ApplyOverrides);
        Apply(null);
    }

    public void ApplyOverrides()
    {
        string language = Context.Localization.SelectedLocale;
        Apply(_fontOverrides.Find(one => one.LanguageCode == language));
    }

    void Apply(FontOverrideData? special)
    {
        foreach (var (font, own) in _own)
        {
            font.Fallbacks = special is { FallbackFonts.Count: > 0 } ? special.FallbackFonts : own.Fallbacks;
            font.Lettering = special?.Lettering ?? own.Lettering;
        }
    }
}
