namespace Corvane.Common.Localization;

public static class LocalizationUtils
{
    public const string LanguageSetting = "SETTING_LANGUAGE";

    static readonly HashSet<string> Languages =
        ["ca", "cs", "da", "nl", "fr", "de", "hu", "it", "ja", "ko", "pl", "pt", "ro", "ru", "sk", "es", "sv", "tr"];

    /// <summary>Returns the language of the system's user if it is one that the game may use, otherwise English.</summary>
    public static string GetLanguageByDevice()
    {
        var culture = CultureInfo.CurrentUICulture;
        string language = culture.TwoLetterISOLanguageName;
        if (language == "zh" && !IsTraditional(culture)) return "zh-Hans";
        return Languages.Contains(language) ? language : "en";
    }

    /// <summary>Returns the name of a language in that language; null for an unknown code.</summary>
    public static string? GetNativeName(string languageCode)
    {
        if (string.IsNullOrEmpty(languageCode)) return null;
        try
        {
            return CultureInfo.GetCultureInfo(languageCode, predefinedOnly: true).NativeName;
        }
        catch (CultureNotFoundException)
        {
            return null;
        }
    }

    static bool IsTraditional(CultureInfo culture)
    {
        for (; culture.Name != ""; culture = culture.Parent)
            if (culture.Name == "zh-Hant") return true;
        return false;
    }
}
