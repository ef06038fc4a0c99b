using Corvane.Common.Localization;

namespace Hollowmere.Presentation;

/// <summary>
/// Lets the shared fonts look for missing letters where the player's language has them: Chinese and Japanese write many of
/// the same signs, each in its own way.
/// </summary>
public sealed class FontManagerBehaviour : ManagerBehaviourBase<FontManager>
{
    [Wire]
    sealed class FontOverrideData
    {
        public string LanguageCode { get; set; } = "";
        public List<Font> FallbackFonts { get; set; } = [];
    }

    [Wire] List<Font> _primaryFonts = [];
    [Wire] List<FontOverrideData> _override = [];

    readonly Dictionary<Font, List<Font>> _ownFallbacks = [];

    public void AddFontAsset(Font fontAsset) => _ownFallbacks.TryAdd(fontAsset, fontAsset.Fallbacks);

    protected override void WhenStarted()
    {
        _primaryFonts.ForEach(AddFontAsset);
        LocalizationProvider.RegisterLanguageChangedEvent(ApplyOverrides);
        ApplyOverrides();
    }

    protected override void WhenDestroyed()
    {
        LocalizationProvider.UnregisterLanguageChangedEvent(ApplyOverrides);
        foreach (var (font, fallbacks) in _ownFallbacks) font.Fallbacks = fallbacks;
    }

    public void ApplyOverrides()
    {
        string language = Context.Localization.SelectedLocale;
        var special = _override.Find(one => one.LanguageCode == language)?.FallbackFonts;
        foreach (var (font, fallbacks) in _ownFallbacks) font.Fallbacks = special ?? fallbacks;
    }
}
