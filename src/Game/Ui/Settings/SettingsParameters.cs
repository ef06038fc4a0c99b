using Hollowmere.Models.MessageBoard;

namespace Hollowmere.Ui;

/// <param name="TabId">None for the usual page.</param>
[PopupData(PopupIds.Settings)]
public sealed record SettingsParameters(string? TabId)
{
    public const string SettingsTab = "settings_settings", NewsTab = "settings_news";

    /// <summary>To be shown first.</summary>
    public BoardMessage? SelectedMessage { get; set; }
}
