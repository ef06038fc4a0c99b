using System.Globalization;
using Engine;

namespace Hollowmere;

/// <summary>The game opens as large as the player left it.</summary>
sealed class RememberedWindow : IDisposable
{
    const string SettingWindow = "SETTING_WINDOW", SettingSize = "SETTING_SIZE";

    public RememberedWindow()
    {
        string[] size = Preferences.Get(SettingSize).Split('x');
        if (size.Length == 2 && int.TryParse(size[0], CultureInfo.InvariantCulture, out int width) && int.TryParse(size[1], CultureInfo.InvariantCulture, out int height))
            Device.Size = new(width, height);
        if (Enum.TryParse(Preferences.Get(SettingWindow), out WindowMode mode)) Device.Mode = mode;
    }

    public void Dispose()
    {
        Preferences.Set(SettingWindow, Device.Mode.ToString());
        if (Device.Mode == WindowMode.Window) Preferences.Set(SettingSize, string.Create(CultureInfo.InvariantCulture, $"{Device.Size.X}x{Device.Size.Y}"));
    }
}
