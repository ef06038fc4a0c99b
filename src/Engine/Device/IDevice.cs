namespace Engine;

/// <summary>The machine under the engine: a window with its graphics, or nothing at all in tests.</summary>
public interface IDevice : IDisposable
{
    /// <summary>The window in pixels.</summary>
    Int2 Size { get; }
    bool Focused { get; }
    bool CloseWanted { get; }
    string Clipboard { get; set; }

    /// <summary>Fills in what the player did since the last frame.</summary>
    void Read(Input input);

    int CreateTexture(int width, int height);

    /// <summary>Whole rows, 4 bytes a pixel, colours multiplied by their alpha.</summary>
    void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels);
    void DeleteTexture(int texture);

    /// <summary>A texture that cameras can draw into.</summary>
    int CreateTarget(int width, int height);

    /// <summary>Cameras first, in their order, then the interface.</summary>
    void Draw(WorldPicture world);
    void Draw(UiPicture ui);

    /// <summary>Shows what was drawn.</summary>
    void Present();

    /// <summary>Saves what the window shows now as a PNG file, where there is a window.</summary>
    void Save(string picture);

    void OpenUrl(string url);
}
