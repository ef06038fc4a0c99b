namespace Corvane.Common.Localization;

/// <summary>The game's translations: read while it starts, in the language that the player chose last time.</summary>
public sealed class KestraLocalization : LocalizationBase
{
    public KestraLocalization() => LocalizationProvider.SetActiveInstance(this);

    public override async Task Initialize()
    {
        var fallback = Config.GetLanguageFileByLocale(FallbackLocale)!;
        var selected = StartLocale == FallbackLocale ? fallback : Config.GetLanguageFileByLocale(StartLocale)!;
        await Task.WhenAll(
            fallback.LoadAside(), selected == fallback ? Task.CompletedTask : selected.LoadAside(), Task.Run(PrepareFormatter));
        FallbackLanguageFile = fallback;
        ChangeLanguage(selected);
    }

    public override bool SetSelectedLocale(string languageCode)
    {
        if (!base.SetSelectedLocale(languageCode)) return false;
        Preferences.Set(LocalizationUtils.LanguageSetting, languageCode);
        return true;
    }

    /// <summary>
    /// Formats all texts of the game like <see cref="LocalizationBase.SmartTranslate"/>, since any may contain plural forms.
    /// </summary>
    public override string Translate(string? translationCode, params object?[] args) => SmartTranslate(translationCode, args);
}
