namespace Engine;

/// <summary>Where a picture stands in the atlas: its texture, its corners from 0 to 1, its size in pixels.</summary>
readonly record struct AtlasPlace(int Texture, Rect Part, Int2 Size);

/// <summary>
/// Every letter and sprite that is on the screen, each at the size at which it is shown. When all pages are full the
/// atlas forgets everything; what is still seen comes back with the next picture.
/// </summary>
sealed class Atlas : IDisposable
{
    const int MostPages = 6;                                             // the main windows of a rich player fill four pages

    readonly IDevice _device = Host.Current.MachineDevice;
    readonly List<AtlasPage> _pages = [];
    Task<byte[]>? _next;

    /// <summary>Grows when the atlas forgets everything. Places that it gave out before are then invalid.</summary>
    public int Generation { get; private set; } = 1;

    public AtlasPlace Add(int width, int height, ReadOnlySpan<byte> pixels)
    {
        foreach (var page in _pages)
        {
            if (!page.TryAdd(width, height, pixels, out var corner)) continue;
            if (page == _pages[^1] && page.IsHalfFull && _pages.Count < MostPages) _next ??= Task.Run(AtlasPage.Reserve);
            return Place(page, corner, width, height);
        }
        var empty = _pages.Count < MostPages ? Open() : Forget();
        return empty.TryAdd(width, height, pixels, out var first)
            ? Place(empty, first, width, height)
            : throw new InvalidOperationException($"A picture of {width} by {height} pixels does not fit into the atlas.");
    }

    AtlasPage Open()
    {
        _pages.Add(new(_device.CreateTexture(AtlasPage.Side, AtlasPage.Side), _next?.Result ?? AtlasPage.Empty()));
        _next = null;
        return _pages[^1];
    }

    AtlasPage Forget()
    {
        Generation++;
        foreach (var page in _pages) page.Clear();
        return _pages[0];
    }

    static AtlasPlace Place(AtlasPage page, Int2 corner, int width, int height) =>
        new(page.Texture, new((Vector2)corner / AtlasPage.Side, new Vector2(width, height) / AtlasPage.Side), new(width, height));

    /// <summary>Returns the alpha of a texture at a place from 0 to 1.</summary>
    public byte Alpha(int texture, Vector2 at) => _pages.Find(page => page.Texture == texture)?.Alpha(at) ?? byte.MaxValue;

    public void Upload(IDevice device)
    {
        foreach (var page in _pages) page.Upload(device);
    }

    public void Dispose()
    {
        foreach (var page in _pages) _device.DeleteTexture(page.Texture);
    }
}
