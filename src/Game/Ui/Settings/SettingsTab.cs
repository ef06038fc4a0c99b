namespace Hollowmere.Ui;

/// <summary>Binds the settings to their controls. The page stores no settings: each time it is shown, it reads them anew.</summary>
public sealed class SettingsTab : PopupTab
{
    [Wire] ToggleBehaviour _confirmGemButton = null!, _musicButton = null!, _soundButton = null!;
    [Wire] VolumeSlider _musicVolume = null!, _soundVolume = null!;
    [Wire] Choice _highPerformanceButton = null!, _pictureChoice = null!, _uiSizeChoice = null!;
    [Wire] SettingsLanguageButton _languageButton = null!;
    [Wire] SettingsNotificationsButton _notificationsButton = null!;
    [Wire] WindowSettings _window = null!;
    [Wire] Button _supportButton = null!;

    /// <summary>The sizes of texts and buttons, one for each option of the choice.</summary>
    [Wire] List<float> _uiSizes = [];

    protected override void OnShow()
    {
        var settings = Context.Settings;
        Bind(_musicButton, settings.IsMusicOn(), settings.SetMusic);
        Bind(_soundButton, settings.IsSoundOn(), settings.SetSound);
        Bind(_confirmGemButton, settings.PaymentGemConfirmationEnabled, settings.SetPaymentGemConfirmationOn);
        _musicVolume.Init(settings.MusicVolume, volume => settings.MusicVolume = volume);
        _soundVolume.Init(settings.SoundVolume, volume => settings.SoundVolume = volume);
        _highPerformanceButton.Init(settings.IsHighPerformanceOn(), settings.SetHighPerformance);
        _pictureChoice.Init(settings.SmoothPicture, smooth => settings.SmoothPicture = smooth);
        _uiSizeChoice.Init(_uiSizes.IndexOf(settings.UiSize), index => settings.UiSize = _uiSizes[index]);
        _uiSizeChoice.ShowPercents(_uiSizes);
        _languageButton.Init(Context.Localization.SelectedLocale);
        _notificationsButton.Init();
        // The older rules for notifications have no categories to choose from
        _notificationsButton.SetActive(Context.Definitions.GetSetting("notification", GameSettingKey.Version).Get(1) == 2);
        _window.Init();
        _supportButton.SetOnClickListener(OpenSupport);
    }

    /// <summary>Follows the M key, which also switches the music.</summary>
    protected override void EveryFrame()
    {
        if (_musicButton.State != Context.Settings.IsMusicOn()) Bind(_musicButton, Context.Settings.IsMusicOn(), Context.Settings.SetMusic);
    }

    void Bind(ToggleBehaviour toggle, bool isOn, Action<bool> change) => toggle.Init(isOn, value =>
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        change(value);
    });

    void OpenSupport()
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        Context.OpenSupport([]);
    }
}
