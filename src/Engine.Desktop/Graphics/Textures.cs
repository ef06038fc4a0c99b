namespace Engine.Desktop;

/// <summary>The textures on the graphics card, by the numbers that the engine knows them by.</summary>
sealed unsafe class Textures
{
    const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    readonly Dictionary<int, Entry> _all = [];
    int _last;

    readonly record struct Entry(uint Id, Int2 Size, ColorTarget? Target);

    public int Create(int width, int height)
    {
        uint id = Rlgl.LoadTexture(null, width, height, Format, 1);
        Gl.SetLinearFilter(id);
        return Add(new(id, new(width, height), null));
    }

    /// <summary>Creates a texture that can be drawn into.</summary>
    public int CreateTarget(int width, int height)
    {
        var target = new ColorTarget(width, height, Format, depth: true);
        return Add(new(target.Texture, new(width, height), target));
    }

    public uint? Find(int texture) => _all.TryGetValue(texture, out var entry) ? entry.Id : null;

    public ColorTarget Target(int texture) =>
        _all[texture].Target ?? throw new ArgumentException("Nothing can be drawn into this texture.", nameof(texture));

    public void Update(int texture, int firstRow, int rows, ReadOnlySpan<byte> pixels)
    {
        var (id, size, _) = _all[texture];
        if (pixels.Length < rows * size.X * 4) throw new ArgumentException("Too few pixels for these rows.", nameof(pixels));
        fixed (byte* data = pixels) Rlgl.UpdateTexture(id, 0, firstRow, size.X, rows, Format, data);
    }

    /// <summary>First row on top; the graphics card keeps what was drawn the other way round.</summary>
    public void Read(int texture, Span<byte> pixels)
    {
        var (id, size, _) = _all[texture];
        int row = size.X * 4;
        void* read = Rlgl.ReadTexturePixels(id, size.X, size.Y, Format);
        var theirs = new ReadOnlySpan<byte>(read, row * size.Y);
        for (int y = 0; y < size.Y; y++) theirs.Slice((size.Y - 1 - y) * row, row).CopyTo(pixels[(y * row)..]);
        Raylib.MemFree(read);
    }

    public void Delete(int texture)
    {
        if (!_all.Remove(texture, out var entry)) return;
        if (entry.Target != null) entry.Target.Dispose();
        else Rlgl.UnloadTexture(entry.Id);
    }

    int Add(in Entry entry)
    {
        _all[++_last] = entry;
        return _last;
    }
}
