namespace Corvane.Common.Localization;

/// <summary>Gives code without a context access to the translations.</summary>
public static class LocalizationProvider
{
    static ILocalization Active =>
        Host.Current.Get<Holder>().Active ?? throw new NullReferenceException("No Localization Instance was ever created.");

    public static ILocalization? GetActiveInstance() => Host.Current.Get<Holder>().Active;
    public static void SetActiveInstance(ILocalization? instance) => Host.Current.Get<Holder>().Active = instance;

    public static void RegisterLanguageChangedEvent(Action call) => Active.RegisterLanguageChangedEvent(call);
    public static void UnregisterLanguageChangedEvent(Action call) => GetActiveInstance()?.UnregisterLanguageChangedEvent(call);

    /// <summary>Shows the texts of a file. If nothing translates yet, an instance for that file alone may be created.</summary>
    public static void ChangeLanguage(LanguageFile languageFile, bool createIfNotExists)
    {
        if (createIfNotExists && GetActiveInstance() == null) _ = new Localization(languageFile, setActiveInstance: true);
        else ((LocalizationBase)Active).ChangeLanguage(languageFile);
    }

    public static string Translate(string? translationCode, params object?[] args) => Active.Translate(translationCode, args);
    public static string SmartTranslate(string? translationCode, params object?[] args) => Active.SmartTranslate(translationCode, args);
    public static string? InverseTranslate(string value) => Active.InverseTranslate(value);
    public static Font? GetCurrentLanguageDefaultFont() => Active.GetCurrentLanguageDefaultFont();
    public static string GetCurrentLanguageFilePath() => Active.GetCurrentLanguageFilePath();

    sealed class Holder
    {
        public ILocalization? Active { get; set; }
    }
}

public static class StringExtensions
{
    /// <summary>Returns the text of a key, in which the arguments replace {0} and {1}.</summary>
    public static string Translate(this string? locaKey, params object?[] args) => LocalizationProvider.Translate(locaKey, args);
}

public static class LocalizationExtensions
{
    /// <summary>Translates a key that may be missing.</summary>
    public static string TranslateOrDefault(this string? locaKey, string defaultValue = "") =>
        string.IsNullOrEmpty(locaKey) ? defaultValue : locaKey.Translate();
}
