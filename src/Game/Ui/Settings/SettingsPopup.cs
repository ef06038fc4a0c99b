namespace Hollowmere.Ui;

public static class SettingsTabs
{
    public const string Settings = "settings_settings", Account = "settings_account", News = "settings_news";
}

/// <param name="TabId">The page to show; null for the default one.</param>
[PopupData(PopupIds.Settings)]
public sealed record SettingsParameters(string? TabId)
{
    /// <summary>The message to show first.</summary>
    public BoardMessage? SelectedMessage { get; set; }
}

/// <summary>The settings of the game on this machine, the player's account and their messages.</summary>
public sealed class SettingsPopup : TabbedPopup<SettingsParameters>
{
    const int ShownOfChecksum = 7;

    [Wire] Text _versionText = null!, _playerIdText = null!;
    [Wire] Button _copyButton = null!;
    [Wire] Image _picture = null!;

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

    protected override void InitHeader(PopupTab tab)
    {
        base.InitHeader(tab);
        Context.Assets.LoadSprite(_picture, tab is MessageBoardTab ? "icon/letter" : "icon/gear");
    }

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
