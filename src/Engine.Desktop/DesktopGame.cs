using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A game in its window.</summary>
public sealed class DesktopGame : IDisposable
{
    const float LongestFrame = 0.1f, PictureFrame = 1 / 60f;
    const double PictureTimeout = 60;
    const int IconSide = 64;
    const int SettleFrame = 20;                                          // how many frames after the game is ready Settle is called
    const int FramesUntilStill = 30;                                     // after these, a picture no longer changes

    readonly DesktopDevice _device;
    readonly Host _host;
    volatile bool _signalled;
    int _calm;

    internal DesktopGame(DesktopDevice device, string content) => (_device, _host) = (device, new Host(device, content));

    /// <summary>The model whose picture is the window's icon.</summary>
    public string Icon { get; set; } = "";

    /// <summary>Brings the window in front of all others, for example after a click on a notification.</summary>
    public void BringToFront() => _device.BringToFront();

    /// <summary>Runs the game until the player closes the window or, if a picture was requested, until that is saved.</summary>
    /// <param name="ready">Whether the game is ready. The icon waits for that, and the picture too, but only for a limited time.</param>
    public void Run(string scene, string picture = "", Func<bool>? ready = null)
    {
        using PosixSignalRegistration interrupt = CloseOn(PosixSignal.SIGINT), shutdown = CloseOn(PosixSignal.SIGTERM),
            hangup = CloseOn(PosixSignal.SIGHUP);                        // sent when the game's terminal is closed
        DisplayLossHandler.Install(Leave);
        int settled = 0;
        if (picture != "") _device.Samples = Device.SmoothSamples;       // for a single picture, the frame rate does not matter
        var first = Scenes.Load(scene);
        long last = Stopwatch.GetTimestamp();
        while (!_device.CloseWanted && !_signalled)
        {
            float passed = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            Loop.Frame(picture == "" ? MathF.Min(passed, LongestFrame) : PictureFrame);
            if (_host.Failure is { } failure) throw failure;
            if (first.Task.IsFaulted) throw new UnplayableException($"The game cannot start without its scene '{scene}'.");
            if (picture != "" && (Clock.Real > PictureTimeout || ready?.Invoke() != false)) settled++;
            if (settled >= FramesUntilStill && (Canvas.AllPainted || Clock.Real > PictureTimeout))
            {
                _device.Save(picture);
                return;
            }
            _device.Present();
            if (_calm < SettleFrame && ready?.Invoke() != false && ++_calm == SettleFrame) Settle();
        }
        _host.Loop.LoseFocus();
    }

    /// <summary>Ends the game after its display was lost: as at any other end, but without the window, which no longer exists.</summary>
    void Leave()
    {
        _host.Loop.LoseFocus();
        _host.Leave();
    }

    /// <summary>The first signal ends the game as its close button does, with all saved; a second one ends it at once.</summary>
    PosixSignalRegistration CloseOn(PosixSignal signal) =>
        PosixSignalRegistration.Create(signal, call => (call.Cancel, _signalled) = (!_signalled, true));

    /// <summary>Does what was put off while the game started.</summary>
    void Settle()
    {
        _device.WarmUp();
        LargePages.RestoreThreshold();
        if (Icon == "") return;
        byte[] pixels = new byte[IconSide * IconSide * 4];
        _host.Get<ModelPictures>().Draw(Icon, IconSide, pixels);
        _device.ShowIcon(pixels, IconSide);
    }

    public void Dispose() => _host.Dispose();
}
