using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models.Player;

namespace Hollowmere.Ui;

/// <summary>The player's wishes for this machine, and who and what is playing here.</summary>
public sealed class SettingsPopup : TabbedPopup<SettingsParameters>
{
    const int ShownOfChecksum = 7;

    [Wire] Text _versionText = null!, _playerIdText = null!;
    [Wire] Button _copyButton = null!;

    public override uint Priority => PopupPriority.Low;

    static string PlayerId => Context.GetModel<IPlayerModel>().Id!;
    static string DataVersion => string.Concat(Context.Definitions.Version.Take(ShownOfChecksum));

    protected override void Init()
    {
        LocalizationBehaviour.Handle(_playerIdText, "GUI092")!.AddSuffix($" {PlayerId}");
        LocalizationBehaviour.Handle(_versionText, "GUI091")!.AddSuffix($" {Context.AppConfig.ClientVersion} ({DataVersion})");
        _copyButton.SetOnClickListener(CopyPlayerId);
        Init(Parameters.TabId);
    }

    protected override string GetDefaultTab() => SettingsTabs.Settings;

    /// <summary>The template's title follows the language by itself.</summary>
    protected override void InitHeader(PopupTab tab) { }

    /// <summary>A page that fails must not keep the player from the others.</summary>
    protected override void InitTabs()
    {
        foreach (var tab in Tabs)
        {
            try
            {
                tab.Init();
            }
            catch (Exception problem)
            {
                Log.Error(
                    $"Failed to initialize tab `{tab.Object.Name}` with exception: {problem.Message}\n\n{problem.StackTrace}", "Settings");
            }
        }
    }

    static void CopyPlayerId()
    {
        Device.Clipboard = PlayerId;
        FloatingNotificationTextProvider.ShowText("settings.copied".Translate());
    }
}
