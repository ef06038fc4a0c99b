namespace Corvane.Common.Localization;

/// <summary>Translations that are loaded synchronously, for messages that are needed before the game's own localization is ready.</summary>
public sealed class Localization : LocalizationBase
{
    /// <param name="defaultLanguageFile">By default the player's language is used, and English for texts that it lacks.</param>
    /// <param name="setActiveInstance">Whether code without a context uses this instance from now on.</param>
    public Localization(LanguageFile? defaultLanguageFile, bool setActiveInstance)
    {
        FallbackLanguageFile = defaultLanguageFile ?? Config.GetLanguageFileByLocale(FallbackLocale)!;
        FallbackLanguageFile.Load();
        ChangeLanguage(defaultLanguageFile ?? Config.GetLanguageFileByLocale(StartLocale)!);
        if (setActiveInstance) LocalizationProvider.SetActiveInstance(this);
    }

    public override Task Initialize() => Task.CompletedTask;

    public override string Translate(string? translationCode, params object?[] args) => FormatArgs(TextOf(translationCode), args);
}
