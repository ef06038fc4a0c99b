using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A game in its window.</summary>
public sealed class DesktopGame : IDisposable
{
    const float LongestFrame = 0.1f, PictureFrame = 1 / 60f;
    const double Patience = 60;
    const int IconSide = 64;
    const int CalmFrame = 20;                                            // after the game is ready: until then it has no time
    const int Settled = 30;                                              // frames until a picture is as it will stay

    readonly DesktopDevice _device;
    readonly Host _host;
    volatile bool _signalled;
    int _calm;

    internal DesktopGame(DesktopDevice device, string content) => (_device, _host) = (device, new Host(device, content));

    /// <summary>The model whose picture stands for the game among the windows.</summary>
    public string Icon { get; set; } = "";

    /// <summary>Before all other windows, as where the player has called it.</summary>
    public void ComeForward() => _device.ComeForward();

    /// <summary>Plays until the player closes the window; or, for a picture, until that is saved.</summary>
    /// <param name="ready">What the picture and the window's icon wait for, the picture not for ever.</param>
    public void Run(string scene, string picture = "", Func<bool>? ready = null)
    {
        using PosixSignalRegistration interrupt = CloseOn(PosixSignal.SIGINT), shutdown = CloseOn(PosixSignal.SIGTERM),
            hangup = CloseOn(PosixSignal.SIGHUP);                        // its terminal was closed
        LostDisplay.Heed(Leave);
        int settled = 0;
        _device.Smooth |= picture != "";                                 // nobody counts its frames
        var first = Scenes.Load(scene);
        long last = Stopwatch.GetTimestamp();
        while (!_device.CloseWanted && !_signalled)
        {
            float passed = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
            last = Stopwatch.GetTimestamp();
            Loop.Frame(picture == "" ? MathF.Min(passed, LongestFrame) : PictureFrame);
            if (_host.Failure is { } failure) throw failure;
            if (first.Task.IsFaulted) throw new UnplayableException($"The game cannot start without its scene '{scene}'.");
            if (picture != "" && (Clock.Real > Patience || ready?.Invoke() != false)) settled++;
            if (settled >= Settled && (Canvas.AllPainted || Clock.Real > Patience))
            {
                _device.Save(picture);
                return;
            }
            _device.Present();
            if (_calm < CalmFrame && ready?.Invoke() != false && ++_calm == CalmFrame) Settle();
        }
        _host.Loop.LoseFocus();
    }

    /// <summary>As at any other end, but for the window: there is none any more.</summary>
    void Leave()
    {
        _host.Loop.LoseFocus();
        _host.Leave();
    }

    /// <summary>The first signal ends the game as its close button does, with all saved; a second one ends it at once.</summary>
    PosixSignalRegistration CloseOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, call => (call.Cancel, _signalled) = (!_signalled, true));

    /// <summary>What the start has put off.</summary>
    void Settle()
    {
        _device.Rehearse();
        LargePages.Settle();
        if (Icon == "") return;
        byte[] pixels = new byte[IconSide * IconSide * 4];
        _host.Get<ModelPictures>().Draw(Icon, IconSide, pixels);
        _device.ShowIcon(pixels, IconSide);
    }

    public void Dispose() => _host.Dispose();
}
