namespace Hollowmere.Presentation;

/// <summary>
/// Stores on this machine what the current player has seen, been shown or dismissed. The key of each entry contains the player's id, so
/// that two players of one machine never share an entry. The storage can be used once the model is built.
/// </summary>
public sealed partial class PlayerPrefsManager : ManagerBase, IStorage
{
    /// <summary>Raised when an entry has changed. The key does not contain the player's id.</summary>
    public readonly record struct OnPlayerPrefsChangedEvent(string Key) : IEvent;

    public bool GetBool(string keyRaw, bool defaultValue) => PlayerPrefsExt.GetBool(SaltWithPid(keyRaw), defaultValue);
    public void SetBool(string keyRaw, bool value) => PlayerPrefsExt.SetBool(SaltWithPid(keyRaw), value);
    public int GetInt(string keyRaw) => Preferences.Get(SaltWithPid(keyRaw), 0);
    public void SetInt(string keyRaw, int value) => Preferences.Set(SaltWithPid(keyRaw), value);
    public string GetString(string keyRaw) => Preferences.Get(SaltWithPid(keyRaw));
    public void SetString(string keyRaw, string value) => Preferences.Set(SaltWithPid(keyRaw), value);
    public void Delete(string keyRaw) => Preferences.Delete(SaltWithPid(keyRaw));

    /// <summary>Returns a date; DateTime.MinValue if there is none.</summary>
    public DateTime GetDateTime(string keyRaw) => PlayerPrefsExt.GetDateTime(SaltWithPid(keyRaw), DateTime.MinValue);
    public void SetDateTime(string keyRaw, DateTime value) => PlayerPrefsExt.SetDateTime(SaltWithPid(keyRaw), value);

    /// <summary>Stores a value. If it can't be serialized, the earlier one is kept.</summary>
    public void Save<T>(string name, T value)
    {
        if (value is null) Delete(name);
        else if (JsonUtils.TrySerialize(value, out string json)) SetString(name, json);
    }

    public T Load<T>(string name, T defaultValue) =>
        GetString(name) is { Length: > 0 } json && JsonUtils.TryDeserialize<T>(json, out var value) ? value! : defaultValue;

    public string SaltWithPid(string input) => $"{input}, Pid: {Context.GetModel<IPlayerModel>().Id}";

    bool Has(string keyRaw) => Preferences.Has(SaltWithPid(keyRaw));
}

public sealed partial class PresentationContext
{
    public PlayerPrefsManager PlayerPrefs => GetManager<PlayerPrefsManager>()!;
}
