namespace Engine;

public enum Cursor { Arrow, Hand, Beam }

/// <summary>How the game fills the screen.</summary>
public enum WindowMode { Window, Borderless, FullScreen }

/// <summary>What becomes of a picture that is kept: blurred it can also take the place of the one before it, little by little.</summary>
public enum FrozenLook { Sharp, Frost, FadingFrost }

/// <summary>The machine under the engine: a window with its graphics, or nothing at all in tests.</summary>
public interface IDevice : IDisposable
{
    /// <summary>The window in pixels. What is asked for may be more than the screen has.</summary>
    Int2 Size { get; set; }
    WindowMode Mode { get; set; }

    /// <summary>The pixels that nothing covers, from the lower left corner: all of a window.</summary>
    Rect SafeArea => new(default, Size);

    /// <summary>Frames a second at most.</summary>
    int TargetFps { get; set; }

    /// <summary>Smooths the edges of the world, for twice the work. At first what the machine can do.</summary>
    bool Smooth { get; set; }

    bool Focused { get; }

    /// <summary>A script plays: a machine that draws with its processor may leave out most pictures.</summary>
    bool Unwatched { get; set; }

    /// <summary>The game has more to do than to move its picture: a machine that draws with its processor shows ten a second.</summary>
    bool Busy { get; set; }

    /// <summary>Whether the window leaves out this frame.</summary>
    bool Skips { get; }

    /// <summary>The player wants to leave, or the game itself does.</summary>
    bool CloseWanted { get; set; }
    string Clipboard { get; set; }

    /// <summary>The shape of the mouse's pointer.</summary>
    Cursor Cursor { get; set; }

    /// <summary>Fills in what the player did since the last frame.</summary>
    void Read(Input input);

    int CreateTexture(int width, int height);

    /// <summary>Whole rows, 4 bytes a pixel, colours multiplied by their alpha.</summary>
    void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels);
    void DeleteTexture(int texture);

    /// <summary>What cameras have drawn into a target, first row on top.</summary>
    void ReadTexture(int texture, Span<byte> pixels);

    /// <summary>A texture that cameras can draw into.</summary>
    int CreateTarget(int width, int height);

    /// <summary>Cameras first, in their order, then the interface.</summary>
    void Draw(WorldPicture world);
    void Draw(UiPicture ui);

    /// <summary>Keeps a copy of what a camera has just drawn at this size.</summary>
    void Freeze(Int2 size, FrozenLook look);

    /// <summary>Shows that copy over the world, stretched to the window as it is now; 1 covers it wholly.</summary>
    void DrawFrozen(float cover);

    /// <summary>Has this frame drawn, watched or not.</summary>
    void Watch();

    /// <summary>Shows what was drawn.</summary>
    void Present();

    /// <summary>Saves what the window shows now as a PNG file, where there is a window.</summary>
    void Save(string picture);

    /// <summary>Copies what the window shows now, 4 bytes a pixel, first row on top. False where there is no window.</summary>
    bool Copy(Span<byte> pixels);

    /// <summary>The processor time that drawing has taken so far.</summary>
    TimeSpan Drawing { get; }

    /// <summary>Lets the sound card ask for what is to be heard. False, once it is known: nobody will hear it.</summary>
    Task<bool> Listen(SoundFill fill);

    /// <summary>Decodes a sound file; on any thread.</summary>
    SoundSamples ReadSound(string file);

    /// <summary>False when the machine has no program for it.</summary>
    bool OpenUrl(string url);
}
