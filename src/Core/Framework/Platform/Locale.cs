namespace Corvane.Common.Utils;

/// <summary>The language and the country in the settings of the player's machine.</summary>
public static class Locale
{
    public static string LanguageCode => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    /// <summary>Null if the settings name no country.</summary>
    public static string? CountryCode =>
        CultureInfo.CurrentCulture is { IsNeutralCulture: false, Name: not "" } culture
            ? new RegionInfo(culture.Name).TwoLetterISORegionName
            : null;
}
