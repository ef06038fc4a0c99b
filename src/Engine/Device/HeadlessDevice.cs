namespace Engine;

/// <summary>A machine without window, graphics, mouse and keyboard, for tests and the server.</summary>
public sealed class HeadlessDevice(int width = 1280, int height = 720) : IDevice
{
    int _lastTexture;

    public Int2 Size { get; set; } = new(width, height);
    public bool Focused { get; set; } = true;
    public bool Unattended { get; set; }
    public bool Busy { get; set; }
    public bool SkipsFrame => false;
    public bool CloseWanted { get; set; }
    public WindowMode Mode { get; set; }
    public int TargetFps { get; set; } = 60;
    public int Samples { get; set; } = Device.SmoothSamples;
    public string Clipboard { get; set; } = "";
    public Cursor Cursor { get; set; }

    /// <summary>The safe area of a screen whose edges are covered; null if nothing is.</summary>
    public Rect? SafeAreaOverride { get; set; }
    public Rect SafeArea => SafeAreaOverride ?? new(default, Size);

    public string? OpenedUrl { get; private set; }

    /// <summary>What a window would show of the interface.</summary>
    public UiPicture? Interface { get; private set; }

    /// <summary>Sets what is pressed, moved and typed in each frame.</summary>
    public Action<Input> Hands { get; set; } = static _ => { };

    /// <summary>Decodes sounds for a test that listens. If null, sounds are silent.</summary>
    public Func<string, SoundSamples>? Sounds { get; set; }

    /// <summary>Fills a buffer with the sound that is heard next.</summary>
    public SoundFill? FillSound { get; private set; }

    public void Read(Input input) => Hands(input);
    public int CreateTexture(int width, int height) => ++_lastTexture;
    public void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels) { }
    public void DeleteTexture(int texture) { }
    public void ReadTexture(int texture, Span<byte> pixels) => pixels.Clear();
    public int CreateTarget(int width, int height) => ++_lastTexture;
    public void Draw(WorldPicture world) => world.Count();
    public void Draw(UiPicture ui) => Interface = ui;
    public void Freeze(Int2 size, FrozenLook look) { }
    public void DrawFrozen(float cover) { }
    public void RequestFrame() { }
    public void Present() { }
    public void Save(string picture) { }
    public bool Copy(Span<byte> pixels) => false;
    public TimeSpan Drawing => default;
    public SoundSamples ReadSound(string file) => Sounds!(file);

    public Task<bool> Listen(SoundFill fill)
    {
        FillSound = fill;
        return Task.FromResult(Sounds != null);
    }

    public bool OpenUrl(string url)
    {
        OpenedUrl = url;
        return true;
    }

    public void Dispose() { }
}
