namespace Hollowmere.Presentation;

/// <summary>Stores and applies the player's settings on this machine.</summary>
public sealed partial class SettingsManager : ManagerBase
{
    public const string SettingMusic = "SETTING_MUSIC_ON";
    public const string SettingSound = "SETTING_SOUND_ON";
    public const string SettingHighPerformance = "SETTING_HIGH_PERFORMANCE";
    public const string SettingPaymentConfirmation = "SETTING_PAYMANNT_CONFIRMATION_ON";
    public const string SettingNotificationCategory = "SETTING_NOTIFICATION_CATEGORY";

    static readonly string[] Trees = ["tree", "pine", "birch", "bush"];

    public const int HighFramerate = 60, LowFramerate = 30;

    /// <summary>Whether the player has to confirm that gems are spent.</summary>
    public bool PaymentGemConfirmationEnabled { get; private set; }

    /// <summary>Whether this payment has to be confirmed. Other questions about the same action then need not mention the price.</summary>
    public bool ConfirmsPaymentOf(Article price) => price.Id == Articles.Gems && PaymentGemConfirmationEnabled;

    /// <summary>Whether trees are drawn, until the game starts anew. Scenes that test trains always show them.</summary>
    public bool SessionTreeRendering
    {
        get;
        set
        {
            field = value;
            Array.ForEach(Trees, name => Mesh.Find(name).Hidden = !value && !DevTools.TestScene.ShowsTrees);
        }
    }

    /// <summary>Developers may visit regions that are still locked.</summary>
    public bool LockedRegionVisitMode { get => field && IsDevelopmentMode; set; }

    public bool IsDevelopmentMode => Context.AppConfig.IsDevelopment;

    public override void Init()
    {
        LockedRegionVisitMode = IsDevelopmentMode;
        SessionTreeRendering = true;
    }

    public override void PostInit()
    {
        Context.NotificationsService.SetCategory(GetNotificationCategory());
        UpdateFramerate();
        SendPlayerSettingsEvent();
    }

    /// <summary>Called when the texts are loaded, before there is a model.</summary>
    public void LoadSavedValues()
    {
        Context.Music.Enabled = PlayerPrefsExt.GetBool(SettingMusic, true);
        Context.Sounds.Enabled = PlayerPrefsExt.GetBool(SettingSound, true);
        PaymentGemConfirmationEnabled = PlayerPrefsExt.GetBool(SettingPaymentConfirmation, true);
        ApplyDesktop();
        UpdateClientInformation();
    }

    public bool IsMusicOn() => Context.Music.Enabled;
    public bool IsSoundOn() => Context.Sounds.Enabled;

    public void SetMusic(bool value)
    {
        PlayerPrefsExt.SetBool(SettingMusic, value);
        Context.Music.Enabled = value;
    }

    public void SetSound(bool value)
    {
        PlayerPrefsExt.SetBool(SettingSound, value);
        Context.Sounds.Enabled = value;
    }

    public bool IsHighPerformanceOn() => PlayerPrefsExt.GetBool(SettingHighPerformance, true);

    public void SetHighPerformance(bool value)
    {
        PlayerPrefsExt.SetBool(SettingHighPerformance, value);
        UpdateFramerate();
    }

    public void SetPaymentGemConfirmationOn(bool value)
    {
        PlayerPrefsExt.SetBool(SettingPaymentConfirmation, value);
        PaymentGemConfirmationEnabled = value;
    }

    /// <summary>Returns which notifications the player wants: 0 for none, 1 for simplified, 2 for advanced ones.</summary>
    public int GetNotificationCategory() => Preferences.Get(SettingNotificationCategory, 1);

    public void SetNotificationCategory(int category)
    {
        Context.NotificationsService.SetCategory(category);
        Preferences.Set(SettingNotificationCategory, category);
    }

    /// <summary>Changes the language; without a code, to that of the system.</summary>
    public void SetLanguage(string? languageCode)
    {
        Context.Localization.SetSelectedLocale(string.IsNullOrEmpty(languageCode) ? LocalizationUtils.GetLanguageByDevice() : languageCode);
        UpdateClientInformation();
    }

    void UpdateFramerate() => Device.TargetFps = IsHighPerformanceOn() ? HighFramerate : LowFramerate;

    void SendPlayerSettingsEvent() => Context.EventTracking.Send(new PlayerSettingsEvent
    {
        GemsConfirm = PaymentGemConfirmationEnabled,
        Sound = PlayerPrefsExt.GetBool(SettingSound, true),
        Music = PlayerPrefsExt.GetBool(SettingMusic, true),
        BatterySaver = !IsHighPerformanceOn(),
        Language = Context.Localization.SelectedLocale,
        DefinitionVersion = Context.Definitions.Version,
        NotificationsAllowed = Context.NotificationsService.NotificationCenter.AreNotificationsEnabled(),
        NotificationCategory = GetNotificationCategory(),
    });

    /// <summary>Tells the server the player's language, in which it answers.</summary>
    void UpdateClientInformation()
    {
        var backend = Context.CommonApplication!.Backend;
        backend.ClientInformation.Language = Context.Localization.SelectedLocale;
        backend.UpdateClientInformation();
    }
}

public sealed partial class PresentationContext
{
    public SettingsManager Settings => GetManager<SettingsManager>()!;
}
