namespace Corvane.Common.Localization;

/// <summary>Translations that are there at once, for whoever must say something before the start has come to the game's own.</summary>
public sealed class Localization : LocalizationBase
{
    /// <param name="defaultLanguageFile">Without one it speaks the player's language, and English where that has no word.</param>
    /// <param name="setActiveInstance">All code without a context uses it from now on.</param>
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
