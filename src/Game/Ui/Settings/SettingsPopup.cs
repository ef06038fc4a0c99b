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

/// <summary>The player's wishes for this machine, and who and what is playing here.</summary>
public sealed class SettingsPopup : TabbedPopup<SettingsParameters>
{
    const int ShownOfChecksum = 7;

    [Wire] Text _versionText = null!, _playerIdText = null!;
    [Wire] Button _copyButton = null!;

    public override string FaderCategory => "";

    static string PlayerId => Context.GetModel<IPlayerModel>().Id!;
    static string DataVersion => string.Concat(Context.Definitions.Version.Take(ShownOfChecksum));

    protected override void Init()
    {
        LocalizationBehaviour.Handle(_playerIdText, "GUI092")!.AddSuffix($" {PlayerId}");
        LocalizationBehaviour.Handle(_versionText, "GUI091")!.AddSuffix($" {Context.AppConfig.ClientVersion} ({DataVersion})");
        _copyButton.SetOnClickListener(CopyPlayerId);
        Init(CurrentTab ?? Parameters.TabId);
    }

    protected override string GetDefaultTab() => SettingsTabs.Settings;

    /// <summary>The template's title follows the language by itself.</summary>
    protected override void InitHeader(PopupTab tab) { }

    protected override void InitTab(PopupTab tab)
    {
        if (tab is MessageBoardTab news) news.Init(Parameters.SelectedMessage);
        else tab.Init();
    }

    static void CopyPlayerId()
    {
        Device.Clipboard = PlayerId;
        Context.Notifications.ShowTranslated("settings.copied");
    }
}
