namespace Engine;

/// <summary>A machine without window, graphics or hands, for tests and the server.</summary>
public sealed class HeadlessDevice(int width = 1280, int height = 720) : IDevice
{
    int _lastTexture;

    public Int2 Size { get; set; } = new(width, height);
    public bool Focused => true;
    public bool CloseWanted => false;
    public string Clipboard { get; set; } = "";

    public string? OpenedUrl { get; private set; }

    /// <summary>What the next frame finds pressed, moved and typed.</summary>
    public Action<Input> Hands { get; set; } = static _ => { };

    public void Read(Input input) => Hands(input);
    public int CreateTexture(int width, int height) => ++_lastTexture;
    public void UpdateTexture(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels) { }
    public void DeleteTexture(int texture) { }
    public int CreateTarget(int width, int height) => ++_lastTexture;
    public void Draw(WorldPicture world) => world.Count();
    public void Draw(UiPicture ui) { }
    public void Present() { }
    public void Save(string picture) { }
    public void OpenUrl(string url) => OpenedUrl = url;
    public void Dispose() { }
}
