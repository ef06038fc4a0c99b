using SkiaSharp;

namespace Engine;

/// <summary>Pictures as PNG files, packed quickly: packing them tightly takes longer than to draw them.</summary>
public static class PictureFile
{
    static readonly SKPngEncoderOptions Quick = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    /// <param name="pixels">Opaque, 4 bytes each, the first row on top.</param>
    public static void Write(string file, nint pixels, Int2 size)
    {
        using var picture = new SKPixmap(new(size.X, size.Y, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var packed = Pack(picture);
        AtomicFile.Write(file, packed.AsSpan());
    }

    internal static SKData Pack(SKPixmap picture) => picture.Encode(Quick) ?? throw new IOException("The picture cannot be packed.");
}
