using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>A letter in the atlas; the offset leads from the pen, on whole pixels, to its lower left corner.</summary>
readonly record struct GlyphPicture(AtlasPlace Place, int Left, int Bottom);

/// <summary>
/// Draws letters at their size in pixels, and at four places within a pixel, so that the gaps between them stay even. An outline
/// is a wider letter to stand below. Its outline is drawn, not its text: some fonts show seams otherwise.
/// </summary>
sealed class GlyphCache : IDisposable
{
    public const int Shifts = 4;

    readonly record struct Key(FontFace Face, ushort Glyph, short Size, short Wider, byte Shift, bool Slanted);

    readonly Atlas _atlas = Host.Current.Get<Atlas>();
    readonly Dictionary<Key, GlyphPicture> _known = [];
    readonly SKPaint _fill = new() { IsAntialias = true, Color = SKColors.White };
    readonly SKPaint _stroke = new()
    {
        IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round,
    };
    SKBitmap _sheet = new(128, 128, SKColorType.Rgba8888, SKAlphaType.Premul);
    byte[] _pixels = [];
    int _generation;

    /// <summary>Size and the width of the outline are in pixels; the shift is in quarters of one.</summary>
    public GlyphPicture Get(FontFace face, ushort glyph, float size, float wider, int shift, bool slanted)
    {
        if (_generation != _atlas.Generation)
        {
            _known.Clear();
            _generation = _atlas.Generation;
        }
        var key = new Key(face, glyph, (short)(size * 8 + 0.5f), (short)(wider * 8 + 0.5f), (byte)shift, slanted);
        ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(_known, key, out bool known);
        if (!known) place = Draw(key);
        return place;
    }

    GlyphPicture Draw(Key key)
    {
        float size = key.Size / 8f, wider = key.Wider / 8f;
        using var font = new SKFont(key.Face.Typeface, size)
        {
            Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true, SkewX = key.Slanted ? -0.2f : 0,
        };
        using var path = font.GetGlyphPath(key.Glyph);
        if (path == null || path.IsEmpty) return default;
        var bounds = path.TightBounds;
        bounds.Offset(key.Shift / (float)Shifts, 0);
        bounds.Inflate(wider, wider);
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        Fit(width, height);
        using (var canvas = new SKCanvas(_sheet))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(key.Shift / (float)Shifts - left, -top);
            canvas.DrawPath(path, _fill);
            _stroke.StrokeWidth = wider * 2;
            if (wider > 0) canvas.DrawPath(path, _stroke);
        }
        return new(_atlas.Add(width, height, Copy(width, height)), left, -top - height);
    }

    void Fit(int width, int height)
    {
        if (width <= _sheet.Width && height <= _sheet.Height) return;
        int side = Math.Max(width, height) * 2;
        _sheet.Dispose();
        _sheet = new(side, side, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    ReadOnlySpan<byte> Copy(int width, int height)
    {
        if (_pixels.Length < width * height * 4) _pixels = new byte[width * height * 4];
        var sheet = _sheet.GetPixelSpan();
        for (int row = 0; row < height; row++) sheet.Slice(row * _sheet.RowBytes, width * 4).CopyTo(_pixels.AsSpan(row * width * 4));
        return _pixels.AsSpan(0, width * height * 4);
    }

    public void Dispose()
    {
        _fill.Dispose();
        _stroke.Dispose();
        _sheet.Dispose();
    }
}
