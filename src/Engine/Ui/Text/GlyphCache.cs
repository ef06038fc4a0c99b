using SkiaSharp;

namespace Engine;

/// <summary>A letter in the atlas; the offset leads from the pen, on whole pixels, to its lower left corner.</summary>
readonly record struct GlyphPicture(AtlasPlace Place, int Left, int Bottom);

/// <summary>
/// Draws letters at their size in pixels, and at four offsets within a pixel, so that the gaps between them stay even. An outline is a
/// wider letter that stands below. Letters are drawn as paths, not as text: with some fonts seams would show otherwise.
/// </summary>
sealed class GlyphCache : IDisposable
{
    public const int SubpixelSteps = 4;

    /// <summary>
    /// How many new letters a frame draws itself, such as those of a countdown. If a window brings more of them, workers draw the others.
    /// </summary>
    const int DrawnAtOnce = 24;

    readonly record struct Key(FontFace Face, ushort Glyph, short Size, short Wider, byte Shift, bool Slanted);

    /// <summary>A drawn letter. The picture is null for a space.</summary>
    readonly record struct Drawing(SKBitmap? Picture, int Left, int Bottom);

    static readonly SKPaint Fill = new() { IsAntialias = true, Color = SKColors.White };

    readonly Atlas _atlas = Host.Current.Get<Atlas>();
    readonly Dictionary<Key, GlyphPicture> _known = [];
    readonly Dictionary<Key, Task<Drawing>> _drawings = [];
    int _generation, _frame, _drawn;

    /// <summary>
    /// Returns a letter, or null while a worker draws it. Size and the width of the outline are in pixels, the shift is in quarters of one.
    /// </summary>
    public GlyphPicture? Get(FontFace face, ushort glyph, float size, float wider, int shift, bool slanted)
    {
        if (_generation != _atlas.Generation)
        {
            _known.Clear();
            _generation = _atlas.Generation;
        }
        var key = new Key(face, glyph, (short)(size * 8 + 0.5f), (short)(wider * 8 + 0.5f), (byte)shift, slanted);
        if (_known.TryGetValue(key, out var place)) return place;
        var painting = Host.Current.Get<Interface>().Painting;
        if (!_drawings.TryGetValue(key, out var drawing))
        {
            if (IsOneOfFew()) return _known[key] = Add(Draw(key));
            _drawings[key] = drawing = Task.Run(() => Draw(key));
            painting.Expect(drawing);
        }
        if (!drawing.IsCompleted && !painting.HasWaited) return null;
        _drawings.Remove(key);
        return _known[key] = Add(drawing.Result);
    }

    public void Dispose()
    {
        foreach (var drawing in _drawings.Values) drawing.Result.Picture?.Dispose();
    }

    bool IsOneOfFew()
    {
        if (_frame != Clock.Frame) (_frame, _drawn) = (Clock.Frame, 0);
        return _drawn++ < DrawnAtOnce;
    }

    GlyphPicture Add(Drawing drawing)
    {
        using var picture = drawing.Picture;
        return picture == null ? default
            : new(_atlas.Add(picture.Width, picture.Height, picture.GetPixelSpan()), drawing.Left, drawing.Bottom);
    }

    static Drawing Draw(Key key)
    {
        float size = key.Size / 8f, wider = key.Wider / 8f;
        using var font = new SKFont(key.Face.Typeface, size)
        {
            Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true, SkewX = key.Slanted ? -0.2f : 0,
        };
        using var path = font.GetGlyphPath(key.Glyph);
        if (path == null || path.IsEmpty) return default;
        var bounds = path.TightBounds;
        bounds.Offset(key.Shift / (float)SubpixelSteps, 0);
        bounds.Inflate(wider, wider);
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(key.Shift / (float)SubpixelSteps - left, -top);
        canvas.DrawPath(path, Fill);
        if (wider > 0) DrawLine(canvas, path, wider * 2);
        return new(picture, left, -top - height);
    }

    static void DrawLine(SKCanvas canvas, SKPath path, float width)
    {
        using var stroke = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = width,
        };
        canvas.DrawPath(path, stroke);
    }
}
