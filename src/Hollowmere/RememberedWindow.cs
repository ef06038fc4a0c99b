namespace Hollowmere;

/// <summary>Opens the window in the mode and size in which the player left it, and saves them when the game ends.</summary>
sealed class RememberedWindow : IDisposable
{
    const string SettingWindow = "SETTING_WINDOW", SettingSize = "SETTING_SIZE";

    public RememberedWindow()
    {
        if (WindowSize.TryParse(Preferences.Get(SettingSize), out var size)) Device.Size = size;
        if (Enum.TryParse(Preferences.Get(SettingWindow), out WindowMode mode)) Device.Mode = mode;
    }

    public void Dispose()
    {
        Preferences.Set(SettingWindow, Device.Mode.ToString());
        if (Device.Mode == WindowMode.Window) Preferences.Set(SettingSize, WindowSize.Text(Device.Size));
    }
}
