using System.Globalization;

namespace Corvane.Common.Utils;

/// <summary>What the player's machine speaks, and where.</summary>
public static class Locale
{
    public static string LanguageCode => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    /// <summary>None when the machine names no country.</summary>
    public static string? CountryCode
    {
        get
        {
            string culture = CultureInfo.CurrentCulture.Name;
            return culture.Contains('-') ? new RegionInfo(culture).TwoLetterISORegionName : null;
        }
    }
}
