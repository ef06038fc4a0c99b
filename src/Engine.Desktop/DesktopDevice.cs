using System.Diagnostics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A real window with its graphics, mouse, keys and sound card. There can be one in a process, on its main thread.</summary>
public sealed unsafe class DesktopDevice : IDevice
{
    readonly Dictionary<int, uint> _textures = [];
    readonly Dictionary<int, ColorTarget> _targets = [];
    readonly Dictionary<int, Int2> _sizes = [];
    readonly Hands _hands = new();
    readonly Speaker _speaker = new();
    readonly ScreenPass _screen;
    readonly WorldRenderer _world;
    readonly UiRenderer _ui;
    int _lastTexture;

    public DesktopDevice(string title, int width = 1280, int height = 720)
    {
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        RaylibLog.OpenWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);                             // Escape is the game's own back key
        Raylib.SetTargetFPS(60);
        Raylib.BeginDrawing();
        _screen = new();
        _world = new(_screen, _textures, _targets);
        _ui = new(_textures);
    }

    /// <summary>Opens the window of a game and gives it this folder of content.</summary>
    public static DesktopGame Start(string content, string title = "Hollowmere", int width = 1280, int height = 720) =>
        new(new DesktopDevice(title, width, height), content);

    public Int2 Size => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    public bool Focused => Raylib.IsWindowFocused();
    public bool CloseWanted => Raylib.WindowShouldClose();
    public string Clipboard { get => Raylib.GetClipboardText_(); set => Raylib.SetClipboardText(value); }

    /// <summary>Samples for each pixel of the world: 4 for smooth edges, 1 for speed.</summary>
    public int Samples { get => _world.Samples; set => _world.Samples = value; }

    public void Read(Input input) => _hands.Read(input, Size);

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

    public void Draw(WorldPicture world) => _world.Draw(world);
    public void Draw(UiPicture ui) => _ui.Draw(ui, Size);

    public void Present()
    {
        Raylib.EndDrawing();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
    }

    /// <summary>Saves what the window shows now as a PNG file.</summary>
    public void Save(string picture)
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, picture);
        Raylib.UnloadImage(image);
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
        _speaker.Dispose();
        _world.Dispose();
        Raylib.CloseWindow();
    }
}
