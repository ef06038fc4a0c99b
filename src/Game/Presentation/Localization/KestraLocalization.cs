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
            Load(fallback, "Fallback localization"), selected == fallback ? Task.CompletedTask : Load(selected, "Localization"),
            Task.Run(PrepareFormatter));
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

    /// <summary>Loads a language. If its file can't be read, its texts are missing, but the game starts.</summary>
    static async Task Load(LanguageFile file, string kind)
    {
        try
        {
            await file.LoadAside();
        }
        catch (Exception problem) when (problem is ContentException or IOException or UnauthorizedAccessException)
        {
            file.LoadEmpty();
            Log.Warning($"{kind} table not loaded! table={file.Path} locale={file.Locale}. {problem.Message}", "Localization");
        }
    }
}
