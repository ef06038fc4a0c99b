using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// Films the window while the game is played: every frame at a steady step of game time, however long the machine takes for
/// it. Without ffmpeg, or without a window, there are only the notes about the clicks.
/// </summary>
sealed class Film : IDisposable
{
    const int FramesASecond = 60;

    readonly Host _host = Host.Current;
    readonly ClickMonitor _watch = new();
    readonly string _file;
    readonly Int2 _size = Device.Size;
    readonly byte[] _pixels;
    Process? _maker;
    int _left;

    /// <summary>
    /// Whether the device was asked to draw this frame. The frame in which the film began may still show an older picture.
    /// </summary>
    bool _isWatched;

    public Film(string file, float seconds)
    {
        (_file, _left) = (file, (int)(seconds * FramesASecond));
        _pixels = new byte[_size.X * _size.Y * 4];
        _maker = Start();
        _host.Loop.ScriptedStep = 1f / FramesASecond;
        _host.Loop.Begins += Watch;
        _host.Loop.Draw += Take;
    }

    public bool Over => _left <= 0;

    /// <summary>Waits until the film is written.</summary>
    public void Dispose()
    {
        if (_host.Loop.ScriptedStep == null) return;
        (_host.Loop.ScriptedStep, _left) = (null, 0);
        _host.Loop.Begins -= Watch;
        _host.Loop.Draw -= Take;
        _watch.Dispose();
        Close();
        Tell();
    }

    Process? Start()
    {
        string[] options =
        [
            "-v", "error", "-y", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{_size.X}x{_size.Y}", "-r", $"{FramesASecond}", "-i", "-",
            "-vf", "crop=trunc(iw/2)*2:trunc(ih/2)*2", "-pix_fmt", "yuv420p", _file,
        ];
        try
        {
            return Process.Start(new ProcessStartInfo("ffmpeg", options) { RedirectStandardInput = true });
        }
        catch (Win32Exception)
        {
            Console.WriteLine($"{_file}: ffmpeg is not installed, so there are only notes.");
            return null;
        }
    }

    void Watch()
    {
        _isWatched = true;
        _host.MachineDevice.RequestFrame();
    }

    /// <summary>Adds a frame to the film. While the window has another size, the film shows the last picture.</summary>
    void Take()
    {
        if (!_isWatched) return;
        if (Device.Size == _size && !_host.MachineDevice.Copy(_pixels)) Close();
        try
        {
            _maker?.StandardInput.BaseStream.Write(_pixels);
        }
        catch (IOException)
        {
            Close();                                                     // ffmpeg has printed why
        }
        if (--_left == 0) Dispose();
    }

    void Close()
    {
        if (_maker == null) return;
        try
        {
            _maker.StandardInput.Close();
        }
        catch (IOException)
        {
            // ffmpeg has ended already.
        }
        _maker.WaitForExit();
        _maker.Dispose();
        _maker = null;
    }

    void Tell()
    {
        Console.WriteLine($"{_file}: frames until the interface had answered each click");
        foreach (var answer in _watch.Answers) Console.WriteLine(answer);
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture, $"The longest frame took {_watch.SlowestFrameTime.TotalMilliseconds:0.0} ms of the processor."));
    }
}
