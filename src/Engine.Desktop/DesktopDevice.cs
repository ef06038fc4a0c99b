using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>A real window with its graphics, mouse, keys and sound card. There can be one in a process, on its main thread.</summary>
public sealed class DesktopDevice : IDevice
{
    /// <summary>While frames are skipped (see <see cref="SkipsFrame"/>): how often one is drawn nevertheless.</summary>
    static readonly TimeSpan UnwatchedInterval = TimeSpan.FromSeconds(10), BusyInterval = TimeSpan.FromSeconds(0.1);
    static readonly TimeSpan BusyFrame = TimeSpan.FromMilliseconds(2);
    // How often an unchanged picture is drawn again: something may have covered it.
    static readonly TimeSpan RedrawInterval = TimeSpan.FromSeconds(0.25);

    readonly GameWindow _window;
    readonly MouseAndKeys _mouseAndKeys = new();
    readonly Speaker _speaker = new();
    readonly ScreenWakeLock _light = new();
    readonly Textures _textures = new();
    readonly ScreenPass _screen;
    readonly WorldRenderer _world;
    readonly UiRenderer _ui, _sheets;
    readonly FrozenPicture _frozenPicture;
    (int Version, Int2 Size, long At) _shown;
    readonly bool _inSoftware;
    long _presented;
    bool _changed, _resized, _glimpseDue;
    float _frosted;

    public DesktopDevice(string title, int width = 1280, int height = 720)
    {
        LargePages.Prepare();
        _window = new(title, width, height);
        TargetFps = 60;
        Raylib.BeginDrawing();
        _screen = new();
        _world = new(_screen, _textures);
        (_ui, _sheets) = (new(_screen, _textures), new(_screen, _textures));
        _frozenPicture = new(_screen);
        Gpu = Gl.Gpu;
        _inSoftware = Gl.IsSoftware(Gpu);
        Samples = _inSoftware ? 1 : Device.SmoothSamples;
    }

    /// <summary>Opens the window of a game and gives it this folder of content.</summary>
    public static DesktopGame Start(string content, string title = "Hollowmere", int width = 1280, int height = 720) =>
        Directory.Exists(content)
            ? new(new DesktopDevice(title, width, height), content)
            : throw new UnplayableException($"A part of the game is missing: {content}.");

    public Int2 Size { get => _window.Size; set => _window.Size = value; }
    public WindowMode Mode { get => _window.Mode; set => _window.Mode = value; }
    public Cursor Cursor { get => _window.Cursor; set => _window.Cursor = value; }
    public int Dpi => (int)(IDevice.StandardDpi * Raylib.GetWindowScaleDPI().X);
    public GpuInfo Gpu { get; }
    public int Samples { get => _world.Samples; set => _world.Samples = value; }
    public bool Focused => Unattended || Raylib.IsWindowFocused();       // a script plays on when another window has the focus
    public bool Unattended { get; set; }
    public bool Busy { get; set; }
    public bool SkipsFrame => (Unattended || Busy) && _inSoftware && !_glimpseDue;
    public bool CloseWanted { get => field || Raylib.WindowShouldClose(); set; }
    public string Clipboard { get => Raylib.GetClipboardText_() ?? ""; set => Raylib.SetClipboardText(value); }

    public int TargetFps
    {
        get;
        set
        {
            field = value;
            if (value > 0) Raylib.SetWindowState(ConfigFlags.VSyncHint); else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }
    }

    public void Read(Input input) => _mouseAndKeys.Read(input, Size, _window.Density);

    public int CreateTexture(int width, int height) => _textures.Create(width, height);
    public int CreateTarget(int width, int height) => _textures.CreateTarget(width, height);
    public void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels) =>
        _textures.Update(texture, firstRow, rows, pixels);
    public void ReadTexture(int texture, Span<byte> pixels)
    {
        using var time = new DrawingTime(this);
        _textures.Read(texture, pixels);
    }

    public void DeleteTexture(int texture) => _textures.Delete(texture);

    public TimeSpan Drawing { get; private set; }

    /// <summary>Adds the processor time from its creation to its disposal to <see cref="Drawing"/>.</summary>
    readonly ref struct DrawingTime(DesktopDevice device)
    {
        readonly TimeSpan _start = ProcessorTime.Now;

        public void Dispose() => device.Drawing += ProcessorTime.Now - _start;
    }

    public void Draw(WorldPicture world)
    {
        using var time = new DrawingTime(this);
        _changed |= world.Target == 0;
        _world.Draw(world);
    }

    public void Draw(UiPicture ui)
    {
        using var time = new DrawingTime(this);
        if (ui.Target is { } sheet)
        {
            DrawSheet(ui, sheet);
            return;
        }
        _changed |= Size != _shown.Size || _resized;                     // the window's buffer gets its new size only after a picture
        _resized = Size != _shown.Size;
        _changed |= _frosted > 0 && _frozenPicture.IsFading;
        if (SkipsFrame && !_changed) return;
        _ui.Upload(ui);
        _changed |= ui.Version != _shown.Version || _ui.HasMovingLight || Stopwatch.GetElapsedTime(_shown.At) > RedrawInterval;
        if (!_changed) return;
        _shown = (ui.Version, Size, Stopwatch.GetTimestamp());
        if (_frosted > 0) _frozenPicture.Draw(Size, _frosted);
        _ui.Draw(ui, Size);
    }

    /// <summary>Draws a canvas that is part of the world into its texture.</summary>
    void DrawSheet(UiPicture ui, RenderTarget sheet)
    {
        Rlgl.ClearColor(0, 0, 0, 0);
        ScreenPass.Begin(_textures.Target(sheet.Id).Framebuffer, sheet.Size.X, sheet.Size.Y);
        _sheets.Draw(ui, sheet.Size);
        WorldRenderer.Finish();
    }

    public void RequestFrame() => _glimpseDue = true;

    public void Freeze(Int2 size, FrozenLook look)
    {
        using var time = new DrawingTime(this);
        _frozenPicture.Keep(size, look);
    }

    /// <summary>Only stores the value: the frozen picture is drawn together with the interface, if anything has changed.</summary>
    public void DrawFrozen(float cover) => _frosted = cover;

    /// <summary>
    /// Shows what was drawn, and waits for the next frame. If the frame equals the last one, nothing was drawn and it only waits.
    /// </summary>
    public void Present()
    {
        if (_changed) Swap();
        Idle();
        Raylib.PollInputEvents();                                        // only once a frame: each call forgets the previous keys
        _light.IsHeld = !Unattended && Raylib.IsWindowFocused();
        (_changed, _frosted, _presented) = (false, 0, Stopwatch.GetTimestamp());
        _glimpseDue = Stopwatch.GetElapsedTime(_shown.At) > (Unattended ? UnwatchedInterval : BusyInterval);
    }

    void Swap()
    {
        using var time = new DrawingTime(this);
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
    }

    /// <summary>Waits until the next frame is due. A busy game hardly waits, since its work continues only with the next frame.</summary>
    void Idle()
    {
        if (TargetFps == 0) return;
        var left = (Busy ? BusyFrame : TimeSpan.FromSeconds(1.0 / TargetFps)) - Stopwatch.GetElapsedTime(_presented);
        if (left > TimeSpan.Zero) Host.Current.Loop.Idle(left);
    }

    /// <summary>Has the shaders of the frozen picture compiled before they are needed. To be called between two frames.</summary>
    internal void WarmUp() => _frozenPicture.WarmUp(Size);

    internal void ShowIcon(byte[] pixels, int side) => _window.ShowIcon(pixels, side);
    internal void BringToFront() => _window.BringToFront();

    /// <summary>Saves what the window shows now as a PNG file.</summary>
    public void Save(string picture)
    {
        Redraw();
        _window.Save(picture);
    }

    public bool Copy(Span<byte> pixels)
    {
        Redraw();
        _window.Copy(pixels);
        return true;
    }

    /// <summary>Draws the last frame again if it was left out because it equalled the one before.</summary>
    void Redraw()
    {
        if (_changed) return;
        if (_frosted > 0) _frozenPicture.Draw(Size, _frosted);
        _ui.Redraw(Size);
    }

    public Task<bool> Listen(SoundFill fill) => _speaker.Open(fill);
    public SoundSamples ReadSound(string file) => Speaker.Read(file);

    public bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https" or "mailto")) return false;
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    public void Dispose()
    {
        if (!Raylib.IsWindowReady()) return;
        _speaker.Dispose();
        _frozenPicture.Dispose();
        _world.Dispose();
        Raylib.CloseWindow();
    }
}
