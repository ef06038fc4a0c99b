namespace Hollowmere.Ui;

public static class SettingsTabs
{
    public const string Settings = "settings_settings", Account = "settings_account", News = "settings_news";
}

/// <param name="TabId">None for the usual page.</param>
[PopupData(PopupIds.Settings)]
public sealed record SettingsParameters(string? TabId)
{
    /// <summary>To be shown first.</summary>
    public BoardMessage? SelectedMessage { get; set; }
}
