/*
 * Stores volumes, interface scale and edge smoothing in the preferences and applies them to the
 * audio groups, the canvas and the device. The float setters go through Keep, which must store
 * before it calls ApplyDesktop, because that method reads the values back from the preferences.
 * LoadSavedValues calls ApplyDesktop too, which brings saved values into effect.
 */
namespace Hollowmere.Presentation;

/// <summary>Additional settings on a desktop.</summary>
public sealed partial class SettingsManager
{
    const string SettingMusicVolume = "SETTING_MUSIC_VOLUME";
    const string SettingSoundVolume = "SETTING_SOUND_VOLUME";
    const string SettingUiSize = "SETTING_UI_SIZE";
    const string SettingPicture = "SETTING_PICTURE";

    /// <summary>0 to 1.</summary>
    public float MusicVolume { get => Preferences.Get(SettingMusicVolume, 1f); set => Keep(SettingMusicVolume, value); }
    public float SoundVolume { get => Preferences.Get(SettingSoundVolume, 1f); set => Keep(SettingSoundVolume, value); }

    /// <summary>The scale of texts and buttons, 0.8 to 1.3.</summary>
    public float UiSize { get => Preferences.Get(SettingUiSize, 1f); set => Keep(SettingUiSize, value); }

    /// <summary>Whether edges are smoothed. The default depends on the machine.</summary>
    public bool SmoothPicture
    {
        get => Device.Antialiasing;
        set
        {
            PlayerPrefsExt.SetBool(SettingPicture, value);
            Device.Antialiasing = value;
        }
    }

    void Keep(string key, float value)
    {
        Preferences.Set(key, value);
        ApplyDesktop();
    }

    void ApplyDesktop()
    {
        Assets.Load<AudioGroup>("Music").Volume = MusicVolume;
        Assets.Load<AudioGroup>("Sounds").Volume = SoundVolume;
        Canvas.PlayerSize = UiSize;
        // Without a saved choice the device's present value serves as the default, so the
        // assignment leaves it as it was.
        Device.Antialiasing = PlayerPrefsExt.GetBool(SettingPicture, Device.Antialiasing);
    }
}
