using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A real window with its graphics, mouse, keys and sound card. There can be one in a process, on its main thread.</summary>
public sealed unsafe class DesktopDevice : IDevice
{
    const double StillFrame = 0.002;
    static readonly TimeSpan LongestStill = TimeSpan.FromSeconds(0.25);      // something may have covered the window

    const int SmallestWidth = 960, SmallestHeight = 540;

    readonly Dictionary<int, uint> _textures = [];
    readonly Dictionary<int, ColorTarget> _targets = [];
    readonly Dictionary<int, Int2> _sizes = [];
    readonly Hands _hands = new();
    readonly Speaker _speaker = new();
    readonly ScreenPass _screen;
    readonly WorldRenderer _world;
    readonly UiRenderer _ui;
    readonly Frost _frost;
    Int2 _windowed;
    int _lastTexture;
    (int Version, Int2 Size, long At) _shown;
    bool _changed;

    public DesktopDevice(string title, int width = 1280, int height = 720)
    {
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0));
        RaylibLog.OpenWindow(width, height, title);
        FitDensity(width, height);
        Raylib.SetExitKey(KeyboardKey.Null);                             // Escape is the game's own back key
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        TargetFps = 60;
        Raylib.BeginDrawing();
        _screen = new();
        _world = new(_screen, _textures, _targets);
        _ui = new(_textures);
        _frost = new(_screen);
        Smooth = !Gl.InSoftware;
    }

    /// <summary>Opens the window of a game and gives it this folder of content.</summary>
    public static DesktopGame Start(string content, string title = "Hollowmere", int width = 1280, int height = 720) =>
        new(new DesktopDevice(title, width, height), content);

    /// <summary>Where a window has a density of its own, these are more pixels than those of the desktop.</summary>
    public Int2 Size
    {
        get => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        set => Raylib.SetWindowSize((int)(value.X / Density), (int)(value.Y / Density));
    }

    public WindowMode Mode
    {
        get => Raylib.IsWindowFullscreen() ? WindowMode.FullScreen
            : Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) ? WindowMode.Borderless : WindowMode.Window;
        set
        {
            if (value == Mode) return;
            if (Mode == WindowMode.Window) _windowed = Size;
            else Toggle(Mode);
            if (value == WindowMode.Window) Size = _windowed;
            else Toggle(value);
        }
    }

    public int TargetFps
    {
        get;
        set
        {
            field = value;
            Raylib.SetTargetFPS(value);
        }
    }

    public bool Smooth { get => _world.Samples > 1; set => _world.Samples = value ? 4 : 1; }
    public bool Focused => Raylib.IsWindowFocused();
    public bool CloseWanted { get => field || Raylib.WindowShouldClose(); set; }
    public Cursor Cursor
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Raylib.SetMouseCursor(value switch { Cursor.Hand => MouseCursor.PointingHand, Cursor.Beam => MouseCursor.IBeam, _ => MouseCursor.Default });
        }
    }

    public string Clipboard { get => Raylib.GetClipboardText_() ?? ""; set => Raylib.SetClipboardText(value); }

    /// <summary>Only macOS enlarges windows by itself; elsewhere one would be tiny on a dense screen.</summary>
    static void FitDensity(int width, int height)
    {
        var scale = OperatingSystem.IsMacOS() ? Vector2.One : Raylib.GetWindowScaleDPI();
        int monitor = Raylib.GetCurrentMonitor();
        if (scale.X <= 1) return;
        scale = Vector2.Min(scale, new(Raylib.GetMonitorWidth(monitor) / (float)width, Raylib.GetMonitorHeight(monitor) / (float)height));
        Raylib.SetWindowSize((int)(width * scale.X), (int)(height * scale.Y));
    }

    static float Density => Raylib.GetRenderWidth() / MathF.Max(1, Raylib.GetScreenWidth());

    static void Toggle(WindowMode mode)
    {
        if (mode == WindowMode.FullScreen) Raylib.ToggleFullscreen(); else Raylib.ToggleBorderlessWindowed();
    }

    public void Read(Input input) => _hands.Read(input, Size, Density);

    public int CreateTexture(int width, int height)
    {
        uint texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Gl.Smooth(texture);
        _textures[++_lastTexture] = texture;
        _sizes[_lastTexture] = new(width, height);
        return _lastTexture;
    }

    public void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels)
    {
        int width = _sizes[texture].X;
        if (pixels.Length < rows * width * 4) throw new ArgumentException("Too few pixels for these rows.", nameof(pixels));
        fixed (byte* data = pixels) Rlgl.UpdateTexture(_textures[texture], 0, firstRow, width, rows, PixelFormat.UncompressedR8G8B8A8, data);
    }

    public void DeleteTexture(int texture)
    {
        if (!_textures.Remove(texture, out uint id)) return;
        _sizes.Remove(texture);
        if (_targets.Remove(texture, out var target)) target.Dispose();
        else Rlgl.UnloadTexture(id);
    }

    public void ReadTexture(int texture, Span<byte> pixels)
    {
        var size = _sizes[texture];
        int row = size.X * 4;
        void* read = Rlgl.ReadTexturePixels(_textures[texture], size.X, size.Y, PixelFormat.UncompressedR8G8B8A8);
        var theirs = new ReadOnlySpan<byte>(read, row * size.Y);
        for (int y = 0; y < size.Y; y++) theirs.Slice((size.Y - 1 - y) * row, row).CopyTo(pixels[(y * row)..]);
        Raylib.MemFree(read);
    }

    public int CreateTarget(int width, int height)
    {
        var target = new ColorTarget(width, height, PixelFormat.UncompressedR8G8B8A8, depth: true);
        _targets[++_lastTexture] = target;
        _textures[_lastTexture] = target.Texture;
        _sizes[_lastTexture] = new(width, height);
        return _lastTexture;
    }

    public void Draw(WorldPicture world)
    {
        _changed = true;
        _world.Draw(world);
    }

    public void Draw(UiPicture ui)
    {
        if (ui.Target is { } sheet) Draw(ui, _targets[sheet.Id], sheet.Size);
        else if (_changed || ui.Version != _shown.Version || Size != _shown.Size || Stopwatch.GetElapsedTime(_shown.At) > LongestStill)
        {
            _changed = true;
            _shown = (ui.Version, Size, Stopwatch.GetTimestamp());
            _ui.Draw(ui, Size);
        }
    }

    void Draw(UiPicture ui, ColorTarget sheet, Int2 size)
    {
        Rlgl.ClearColor(0, 0, 0, 0);
        ScreenPass.Begin(sheet.Framebuffer, size.X, size.Y, clear: true);
        _ui.Draw(ui, size);
        WorldRenderer.Finish();
    }

    public void Freeze()
    {
        _ui.DrawAgain(Size);
        _frost.Keep(Size);
    }

    public void DrawFrozen()
    {
        _changed = true;
        _frost.Draw(Size);
        WorldRenderer.Finish();
    }

    /// <summary>A picture like the last one is not drawn: the game only waits a moment for something to happen.</summary>
    public void Present()
    {
        if (!_changed)
        {
            Raylib.WaitTime(StillFrame);
            Raylib.PollInputEvents();
            return;
        }
        _changed = false;
        Raylib.EndDrawing();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
    }

    internal void ShowIcon(byte[] pixels, int side)
    {
        fixed (byte* data = pixels)
            Raylib.SetWindowIcon(new() { Data = data, Width = side, Height = side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    /// <summary>Saves what the window shows now as a PNG file.</summary>
    public void Save(string picture)
    {
        if (!_changed) _ui.DrawAgain(Size);
        Rlgl.DrawRenderBatchActive();
        var size = Size;
        var image = new Raylib_cs.Image
        {
            Data = Rlgl.ReadScreenPixels(size.X, size.Y), Width = size.X, Height = size.Y, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        bool saved = Raylib.ExportImage(image, picture);
        Raylib.UnloadImage(image);
        if (!saved) throw new IOException($"{picture} cannot be written.");
    }

    public bool Listen(SoundFill fill)
    {
        _speaker.Open(fill);
        return true;
    }

    public SoundSamples ReadSound(string file) => Speaker.Read(file);

    public void OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https" or "mailto")) return;
        using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
    }

    public void Dispose()
    {
        if (!Raylib.IsWindowReady()) return;
        _speaker.Dispose();
        _frost.Dispose();
        _world.Dispose();
        Raylib.CloseWindow();
    }
}
