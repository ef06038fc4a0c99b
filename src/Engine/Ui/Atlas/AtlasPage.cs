namespace Engine;

/// <summary>One texture of the atlas. Its pixels are kept here, and changed rows are uploaded to the device.</summary>
sealed class AtlasPage(int texture, byte[] pixels)
{
    public const int Side = 2048;

    readonly ShelfPacker _packer = new(Side);
    int _first = Side, _end;

    public int Texture => texture;
    public bool IsHalfFull => _packer.Height > Side / 2;

    public static byte[] Empty() => new byte[Side * Side * 4];

    /// <summary>
    /// Allocates the pixels of a page. To be called on a worker thread, since the system takes many milliseconds to provide so much memory.
    /// </summary>
    public static byte[] Reserve()
    {
        const int Step = 4096;
        byte[] memory = Empty();
        for (int i = 0; i < memory.Length; i += Step) memory[i] = 0;
        return memory;
    }

    /// <summary>Copies a picture, 4 bytes a pixel, and leaves an empty pixel around it.</summary>
    public bool TryAdd(int width, int height, ReadOnlySpan<byte> picture, out Int2 corner)
    {
        if (!_packer.TryPlace(width + 1, height + 1, out corner)) return false;
        for (int row = 0; row < height; row++)
            picture.Slice(row * width * 4, width * 4).CopyTo(pixels.AsSpan(((corner.Y + row) * Side + corner.X) * 4));
        (_first, _end) = (Math.Min(_first, corner.Y), Math.Max(_end, corner.Y + height));
        return true;
    }

    public byte Alpha(Vector2 at) => pixels[((int)(at.Y * Side) * Side + (int)(at.X * Side)) * 4 + 3];

    public void Clear()
    {
        _packer.Clear();
        Array.Clear(pixels);
        (_first, _end) = (0, Side);
    }

    public void Upload(IDevice device)
    {
        if (_first >= _end) return;
        device.UpdateTexture(texture, _first, _end - _first, pixels.AsSpan(_first * Side * 4, (_end - _first) * Side * 4));
        (_first, _end) = (Side, 0);
    }
}
