namespace Hollowmere;

/// <summary>The game opens as large as the player left it.</summary>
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
