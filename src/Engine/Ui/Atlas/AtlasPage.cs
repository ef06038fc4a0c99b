namespace Engine;

/// <summary>One texture of the atlas, kept here until the device has it too.</summary>
sealed class AtlasPage(int texture)
{
    public const int Side = 2048;

    readonly byte[] _pixels = new byte[Side * Side * 4];
    readonly ShelfPacker _packer = new(Side);
    int _first = Side, _end;

    public int Texture => texture;

    /// <summary>Copies a picture, 4 bytes a pixel, and leaves an empty pixel around it.</summary>
    public bool TryAdd(int width, int height, ReadOnlySpan<byte> pixels, out Int2 corner)
    {
        if (!_packer.TryPlace(width + 1, height + 1, out corner)) return false;
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width * 4, width * 4).CopyTo(_pixels.AsSpan(((corner.Y + row) * Side + corner.X) * 4));
        (_first, _end) = (Math.Min(_first, corner.Y), Math.Max(_end, corner.Y + height));
        return true;
    }

    public void Clear()
    {
        _packer.Clear();
        Array.Clear(_pixels);
        (_first, _end) = (0, Side);
    }

    public void Upload(IDevice device)
    {
        if (_first >= _end) return;
        device.UpdateTexture(texture, _first, _end - _first, _pixels.AsSpan(_first * Side * 4, (_end - _first) * Side * 4));
        (_first, _end) = (Side, 0);
    }
}
