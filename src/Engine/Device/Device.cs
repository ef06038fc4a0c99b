using System.Text;

namespace Engine;

/// <summary>The machine on which the game of this thread runs.</summary>
public static class Device
{
    /// <summary>How many samples each pixel has when edges are smooth.</summary>
    public const int SmoothSamples = 4;

    public static string DataFolder => Host.Current.DataFolder;

    /// <summary>A random id of this installation. It is no secret, and tells nothing about the machine or its user.</summary>
    public static string Id => Host.Current.Get<Installation>().Id;

    /// <summary>The size of the window in pixels.</summary>
    public static Int2 Size { get => Host.Current.MachineDevice.Size; set => Host.Current.MachineDevice.Size = value; }
    public static WindowMode Mode { get => Host.Current.MachineDevice.Mode; set => Host.Current.MachineDevice.Mode = value; }

    /// <summary>Whether the game's window has the focus.</summary>
    public static bool Focused => Host.Current.Loop.Focused;

    /// <summary>The area of the window that nothing on the screen covers, in pixels from the lower left corner.</summary>
    public static Rect SafeArea => Host.Current.MachineDevice.SafeArea;

    public static int Dpi => Host.Current.MachineDevice.Dpi;
    public static GpuInfo Gpu => Host.Current.MachineDevice.Gpu;

    /// <summary>Frames a second at most.</summary>
    public static int TargetFps { get => Host.Current.MachineDevice.TargetFps; set => Host.Current.MachineDevice.TargetFps = value; }

    /// <summary>
    /// Whether the edges of the world are smooth, which takes twice the work. The first value depends on what the machine can do.
    /// </summary>
    public static bool Antialiasing { get => Samples > 1; set => Samples = value ? SmoothSamples : 1; }

    /// <summary>How many samples of each pixel of the world are drawn: 1, 2 or 4.</summary>
    public static int Samples { get => Host.Current.MachineDevice.Samples; set => Host.Current.MachineDevice.Samples = value; }

    /// <summary>Whether the game has work to do that is more urgent than its picture.</summary>
    public static bool Busy { set => Host.Current.MachineDevice.Busy = value; }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => Host.Current.MachineDevice.CloseWanted = true;

    public static string Clipboard { get => Host.Current.MachineDevice.Clipboard; set => Host.Current.MachineDevice.Clipboard = value; }

    public static bool OpenUrl(string url) => Host.Current.MachineDevice.OpenUrl(url);
}

/// <summary>A random name for this installation, made at its first start.</summary>
sealed class Installation
{
    public Installation()
    {
        string path = Path.Combine(Device.DataFolder, "device");
        Id = Read(path);
        if (Id != "") return;
        Id = Guid.NewGuid().ToString();
        AtomicFile.TryWrite(path, Encoding.ASCII.GetBytes(Id));
    }

    public string Id { get; }

    /// <summary>
    /// Returns an empty text when the file is damaged or can't be read. The id is sent in a header of each request, which allows no other
    /// characters.
    /// </summary>
    static string Read(string path)
    {
        try
        {
            return File.Exists(path) && File.ReadAllText(path).Trim() is var id
                && id.All(static one => char.IsAsciiLetterOrDigit(one) || one == '-') ? id : "";
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
