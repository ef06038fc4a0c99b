namespace Engine;

public enum Cursor { Arrow, Hand, Beam }

/// <summary>How the game fills the screen.</summary>
public enum WindowMode { Window, Borderless, FullScreen }

/// <summary>How a frozen picture looks: sharp, blurred, or blurred and gradually replacing the one before it.</summary>
public enum FrozenLook { Sharp, Frost, FadingFrost }

/// <summary>The chip that draws the game.</summary>
/// <param name="RenderTargetCount">How many pictures it can draw at once.</param>
public readonly record struct GpuInfo(string Name, string Version, int MaxTextureSize, int RenderTargetCount);

/// <summary>The machine under the engine: a window with its graphics, or nothing at all in tests.</summary>
public interface IDevice : IDisposable
{
    const int StandardDpi = 96;

    /// <summary>The size of the window in pixels. The size that is set may be larger than the screen.</summary>
    Int2 Size { get; set; }
    WindowMode Mode { get; set; }

    /// <summary>The area that nothing on the screen covers, in pixels from the lower left corner; by default, the whole window.</summary>
    Rect SafeArea => new(default, Size);

    /// <summary>The pixels of an inch, as far as the system knows them.</summary>
    int Dpi => StandardDpi;
    GpuInfo Gpu => default;

    /// <summary>Frames a second at most.</summary>
    int TargetFps { get; set; }

    /// <summary>How many samples of each pixel of the world are drawn. The first value depends on what the machine can do.</summary>
    int Samples { get; set; }

    bool Focused { get; }

    /// <summary>
    /// Whether a script plays and nobody watches: then a machine that draws with its processor may leave out most pictures.
    /// </summary>
    bool Unattended { get; set; }

    /// <summary>
    /// Whether the game has work to do that is more urgent than its picture: then a machine that draws with its processor shows ten a
    /// second.
    /// </summary>
    bool Busy { get; set; }

    /// <summary>Whether the window leaves out this frame.</summary>
    bool SkipsFrame { get; }

    /// <summary>Whether the game should end, because the player or the game itself wants it.</summary>
    bool CloseWanted { get; set; }
    string Clipboard { get; set; }

    /// <summary>The shape of the mouse's pointer.</summary>
    Cursor Cursor { get; set; }

    /// <summary>Fills in what the player did since the last frame.</summary>
    void Read(Input input);

    int CreateTexture(int width, int height);

    /// <summary>Replaces whole rows: 4 bytes a pixel, colours multiplied by their alpha.</summary>
    void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels);
    void DeleteTexture(int texture);

    /// <summary>Copies the pixels that cameras have drawn into a target, first row on top.</summary>
    void ReadTexture(int texture, Span<byte> pixels);

    /// <summary>A texture that cameras can draw into.</summary>
    int CreateTarget(int width, int height);

    /// <summary>Draws what a camera sees. In each frame, all cameras come first, in their order, then the interface.</summary>
    void Draw(WorldPicture world);
    void Draw(UiPicture ui);

    /// <summary>Keeps a copy of what a camera has just drawn at this size.</summary>
    void Freeze(Int2 size, FrozenLook look);

    /// <summary>
    /// Shows the frozen copy over the world, stretched to the window's present size. With a cover of 1, it hides the world completely.
    /// </summary>
    void DrawFrozen(float cover);

    /// <summary>Makes sure that this frame is drawn, even if <see cref="Unattended"/>.</summary>
    void RequestFrame();

    /// <summary>Shows what was drawn.</summary>
    void Present();

    /// <summary>Saves what the window shows now as a PNG file, where there is a window.</summary>
    void Save(string picture);

    /// <summary>Copies what the window shows now, 4 bytes a pixel, first row on top. False where there is no window.</summary>
    bool Copy(Span<byte> pixels);

    /// <summary>The processor time that drawing has taken so far.</summary>
    TimeSpan Drawing { get; }

    /// <summary>
    /// Lets the sound card call this method for the sound that it plays next. The result is false when there is no sound card.
    /// </summary>
    Task<bool> Listen(SoundFill fill);

    /// <summary>Decodes a sound file; on any thread.</summary>
    SoundSamples ReadSound(string file);

    /// <summary>Opens an address outside the game. Returns false when the machine has no program for it.</summary>
    bool OpenUrl(string url);
}
