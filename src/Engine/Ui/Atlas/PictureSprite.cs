using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that is painted into the atlas at each size at which it is shown, so that it is always sharp. Workers paint it.
/// </summary>
public abstract class PictureSprite : Sprite
{
    readonly Dictionary<Int2, AtlasPlace> _places = [];
    readonly Dictionary<Int2, Task<SKBitmap>> _paintings = [];
    int _generation;

    /// <summary>Whether the picture can be painted at this width now. Called in every frame in which it is missing.</summary>
    protected virtual bool IsReady(int width) => true;

    /// <summary>Paints the picture over the whole canvas, whose size is given in pixels. May be called on any thread.</summary>
    protected abstract void Paint(SKCanvas canvas, int width, int height);

    /// <summary>Reads the picture ahead. Returns false while that isn't finished: then call it again in a later frame.</summary>
    public virtual bool Prepare() => IsReady(0);

    public override void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default)
    {
        if (box.Width <= 0 || box.Height <= 0) return;
        var part = look.Part ?? new(0, 0, 1, 1);
        var whole = box.Size / part.Size * mesh.Scale;
        if (Find(new((int)MathF.Max(1, whole.X + 0.5f), (int)MathF.Max(1, whole.Y + 0.5f)), mesh) is not { } place) return;
        var shown = new Rect(place.Part.Min + part.Min * place.Part.Size, part.Size * place.Part.Size);
        float corner = MathF.Min(look.Corner, MathF.Min(box.Width, box.Height) / 2);
        mesh.Picture(
            box, shown, place.Texture, color, look.Bottom ?? color,
            corner > 0 || look.Effect == UiLook.Shine ? box : null, corner, look.Effect);
    }

    internal override void Leave()
    {
        Task.WaitAll([.. _paintings.Values]);                            // the workers still read what is freed now
        foreach (var painting in _paintings.Values) painting.Result.Dispose();
        _paintings.Clear();
        base.Leave();
    }

    /// <summary>
    /// Returns the picture's place in the atlas. While the picture is being painted at this size, it is the place of the nearest size.
    /// </summary>
    AtlasPlace? Find(Int2 size, UiMesh mesh)
    {
        var ui = Host.Current.Get<Interface>();
        if (_generation != ui.Atlas.Generation)
        {
            _places.Clear();
            _generation = ui.Atlas.Generation;
        }
        if (_places.TryGetValue(size, out var place)) return place;
        if (Finished(size, ui.Painting, mesh.AtOnce) is { } bitmap)
        {
            using (bitmap) return _places[size] = ui.Atlas.Add(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());
        }
        mesh.Waits = true;
        if (_places.Count > 0) return Nearest(size.X);
        mesh.HasMissingPicture = true;
        return null;
    }

    /// <summary>Returns the place of the nearest width. While a picture grows, a far smaller one would look blurred.</summary>
    AtlasPlace Nearest(int width) => _places.Values.MinBy(place => Math.Abs(place.Size.X - width));

    SKBitmap? Finished(Int2 size, PaintBudget time, bool atOnce)
    {
        if (!_paintings.TryGetValue(size, out var painting))
        {
            if (!IsReady(size.X)) return null;
            _paintings[size] = painting = Task.Run(() => Paint(size));
            time.Expect(painting);
        }
        if (!painting.IsCompleted && !(atOnce && time.HasWaited)) return null;
        _paintings.Remove(size);
        return painting.Result;
    }

    SKBitmap Paint(Int2 size)
    {
        int largest = AtlasPage.Side / 2;                                // larger pictures are enlarged by the graphics chip
        float shrink = MathF.Min(1, largest / (float)Math.Max(size.X, size.Y));
        var drawn = new Int2(Math.Max(1, (int)(size.X * shrink)), Math.Max(1, (int)(size.Y * shrink)));
        var bitmap = new SKBitmap(drawn.X, drawn.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        Paint(canvas, drawn.X, drawn.Y);
        return bitmap;
    }
}
