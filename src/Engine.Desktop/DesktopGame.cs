using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>A game in its window.</summary>
public sealed class DesktopGame : IDisposable
{
    const float LongestFrame = 0.1f, PictureFrame = 1 / 60f;
    const int Settled = 30;                                              // frames until a picture is as it will stay

    readonly DesktopDevice _device;
    readonly Host _host;

    internal DesktopGame(DesktopDevice device, string content) => (_device, _host) = (device, new Host(device, content));

    /// <summary>Plays until the player closes the window; or, for a picture, until that is saved.</summary>
    public void Run(string scene, string picture = "")
    {
        Scenes.Load(scene);
        long last = Stopwatch.GetTimestamp();
        while (!_device.CloseWanted && !_host.Quits)
        {
            float passed = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            Loop.Frame(picture == "" ? MathF.Min(passed, LongestFrame) : PictureFrame);
            if (picture != "" && Clock.Frame == Settled)
            {
                _device.Save(picture);
                return;
            }
            _device.Present();
        }
    }

    public void Dispose() => _host.Dispose();
}
