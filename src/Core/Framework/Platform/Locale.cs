namespace Corvane.Common.Utils;

/// <summary>What the player's machine speaks, and where.</summary>
public static class Locale
{
    public static string LanguageCode => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    /// <summary>None when the machine names no country.</summary>
    public static string? CountryCode =>
        CultureInfo.CurrentCulture is { IsNeutralCulture: false, Name: not "" } culture
            ? new RegionInfo(culture.Name).TwoLetterISORegionName
            : null;
}
