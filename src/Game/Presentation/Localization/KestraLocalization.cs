namespace Corvane.Common.Localization;

/// <summary>The game's translations: read while it starts, in the language that the player chose last time.</summary>
public sealed class KestraLocalization : LocalizationBase
{
    public KestraLocalization() => LocalizationProvider.SetActiveInstance(this);

    public override async Task Initialize()
    {
        var fallback = Config.GetLanguageFileByLocale(FallbackLocale)!;
        var selected = StartLocale == FallbackLocale ? fallback : Config.GetLanguageFileByLocale(StartLocale)!;
        var loading = TryLoad(fallback, "Fallback localization");
        var loadingSelected = selected == fallback ? loading : TryLoad(selected, "Localization");
        await Task.WhenAll(loading, loadingSelected, Task.Run(PrepareFormatter));
        FallbackLanguageFile = fallback;
        ChangeLanguage(await loadingSelected ? selected : fallback);
    }

    public override bool SetSelectedLocale(string languageCode)
    {
        try
        {
            if (!base.SetSelectedLocale(languageCode)) return false;
        }
        catch (Exception problem) when (IsUnreadable(problem))
        {
            Warn($"Localization table not loaded! locale={languageCode}", problem);
            return false;
        }
        Preferences.Set(LocalizationUtils.LanguageSetting, languageCode);
        return true;
    }

    /// <summary>
    /// Formats all texts of the game like <see cref="LocalizationBase.SmartTranslate"/>, since any may contain plural forms.
    /// </summary>
    public override string Translate(string? translationCode, params object?[] args) => SmartTranslate(translationCode, args);

    /// <summary>Loads a language. If its file can't be read, it has no texts.</summary>
    static async Task<bool> TryLoad(LanguageFile file, string kind)
    {
        try
        {
            await file.LoadAside();
            return true;
        }
        catch (Exception problem) when (IsUnreadable(problem))
        {
            file.LoadEmpty();
            Warn($"{kind} table not loaded! table={file.Path} locale={file.Locale}", problem);
            return false;
        }
    }

    static bool IsUnreadable(Exception problem) => problem is ContentException or IOException or UnauthorizedAccessException;

    static void Warn(string text, Exception problem) => Log.Warning($"{text}\n{problem.Message}", "Localization");
}
