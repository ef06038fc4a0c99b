using System.Globalization;
using Hollowmere;
using Hollowmere.Backend;

namespace Corvane.Common.Utils;

/// <summary>Preferences of further types.</summary>
public static class PlayerPrefsExt
{
    const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    public static bool GetBool(string key, bool defaultValue) => Preferences.Get(key, defaultValue ? 1 : 0) == 1;

    public static void SetBool(string key, bool value)
    {
        Log.Debug($"Key '{key}' was set to {value}");
        Preferences.Set(key, value ? 1 : 0);
    }

    /// <summary>To the second.</summary>
    public static DateTime GetDateTime(string key, DateTime defaultValue) =>
        DateTime.TryParseExact(Preferences.Get(key), BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture, Universal, out var time) ? time : defaultValue;

    public static void SetDateTime(string key, DateTime value) =>
        Preferences.Set(key, value.ToUniversalTime().ToString(BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture));
}
