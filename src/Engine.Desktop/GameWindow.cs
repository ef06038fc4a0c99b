namespace Engine.Desktop;

/// <summary>The window itself: its size, mode, cursor and icon.</summary>
sealed unsafe class GameWindow
{
    const int SmallestWidth = 960, SmallestHeight = 540;

    /// <summary>
    /// The size of the window before it filled the screen. In the desktop's units, since right after a change of mode the density is not
    /// known yet.
    /// </summary>
    Int2 _windowed;

    public GameWindow(string title, int width, int height)
    {
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0));
        (width, height) = (Math.Max(width, SmallestWidth), Math.Max(height, SmallestHeight));
        RaylibLog.OpenWindow(width, height, title);
        FitDensity(width, height);
        Raylib.SetExitKey(KeyboardKey.Null);                             // Escape is the game's own back key
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
    }

    /// <summary>The size in pixels. On a dense screen, these can be more than the desktop's units.</summary>
    public Int2 Size
    {
        get => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        set => Raylib.SetWindowSize(Math.Max(SmallestWidth, (int)(value.X / Density)), Math.Max(SmallestHeight, (int)(value.Y / Density)));
    }

    public float Density => Raylib.GetRenderWidth() / MathF.Max(1, Raylib.GetScreenWidth());

    public WindowMode Mode
    {
        get => Raylib.IsWindowFullscreen() ? WindowMode.FullScreen
            : Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) ? WindowMode.Borderless : WindowMode.Window;
        set
        {
            if (value == Mode) return;
            if (Mode == WindowMode.Window) _windowed = new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            else Toggle(Mode);
            if (value == WindowMode.Window) Raylib.SetWindowSize(_windowed.X, _windowed.Y);
            else Toggle(value);
        }
    }

    public Cursor Cursor
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Raylib.SetMouseCursor(
                value switch { Cursor.Hand => MouseCursor.PointingHand, Cursor.Beam => MouseCursor.IBeam, _ => MouseCursor.Default });
        }
    }

    public void BringToFront()
    {
        if (Raylib.IsWindowMinimized()) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    public void ShowIcon(byte[] pixels, int side)
    {
        fixed (byte* data = pixels) Raylib.SetWindowIcon(Picture(data, new(side, side)));
    }

    /// <summary>Saves what was drawn as a PNG file.</summary>
    public void Save(string file)
    {
        Rlgl.DrawRenderBatchActive();
        byte* pixels = Rlgl.ReadScreenPixels(Size.X, Size.Y);
        try
        {
            PictureFile.Write(file, (nint)pixels, Size);
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Copy(Span<byte> pixels)
    {
        Rlgl.DrawRenderBatchActive();
        byte* read = Rlgl.ReadScreenPixels(Size.X, Size.Y);
        new ReadOnlySpan<byte>(read, pixels.Length).CopyTo(pixels);
        Raylib.MemFree(read);
    }

    static Raylib_cs.Image Picture(byte* pixels, Int2 size) =>
        new() { Data = pixels, Width = size.X, Height = size.Y, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };

    /// <summary>Enlarges the window on a dense screen, where it would be tiny. macOS does that by itself.</summary>
    static void FitDensity(int width, int height)
    {
        var scale = OperatingSystem.IsMacOS() ? Vector2.One : Raylib.GetWindowScaleDPI();
        int monitor = Raylib.GetCurrentMonitor();
        if (scale.X <= 1) return;
        scale = Vector2.Min(scale, new(Raylib.GetMonitorWidth(monitor) / (float)width, Raylib.GetMonitorHeight(monitor) / (float)height));
        Raylib.SetWindowSize((int)(width * scale.X), (int)(height * scale.Y));
    }

    static void Toggle(WindowMode mode)
    {
        if (mode == WindowMode.FullScreen) Raylib.ToggleFullscreen(); else Raylib.ToggleBorderlessWindowed();
    }
}
