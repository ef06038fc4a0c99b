namespace Corvane.Common.Utils;

/// <summary>Stores switches and times in the preferences, which only hold numbers and texts.</summary>
public static class PlayerPrefsExt
{
    const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    public static bool GetBool(string key, bool defaultValue) => Preferences.Get(key, defaultValue ? 1 : 0) == 1;

    public static void SetBool(string key, bool value)
    {
        Log.Debug($"Key '{key}' was set to {value}");
        Preferences.Set(key, value ? 1 : 0);
    }

    public static string GetString(string key, string defaultValue) => Preferences.Get(key, defaultValue);

    /// <summary>Logs the value, so it is not for secrets.</summary>
    public static void SetString(string key, string value)
    {
        Log.Debug($"Key '{key}' was set to {value}");
        Preferences.Set(key, value);
    }

    /// <summary>Reads a time, which is stored with a precision of one second.</summary>
    public static DateTime GetDateTime(string key, DateTime defaultValue) =>
        DateTime.TryParseExact(Preferences.Get(key), BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture, Universal, out var time)
            ? time
            : defaultValue;

    public static void SetDateTime(string key, DateTime value) =>
        SetString(key, value.AsUtc().ToString(BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture));
}
