using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture that is drawn into the atlas at each size at which it is shown, so that it is always sharp.</summary>
public abstract class PictureSprite : Sprite
{
    readonly Dictionary<Int2, AtlasPlace> _places = [];
    int _generation;

    /// <summary>Not yet while a worker thread prepares it.</summary>
    protected virtual bool Ready => true;

    /// <summary>Fills the whole canvas, so many pixels wide and high.</summary>
    protected abstract void Paint(SKCanvas canvas, int width, int height);

    public override void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default)
    {
        mesh.Waits |= !Ready;
        if (!Ready || box.Width <= 0 || box.Height <= 0) return;
        var part = look.Part ?? new(0, 0, 1, 1);
        var whole = box.Size / part.Size * mesh.Scale;
        var place = Place(new((int)MathF.Max(1, whole.X + 0.5f), (int)MathF.Max(1, whole.Y + 0.5f)));
        var shown = new Rect(place.Part.Min + part.Min * place.Part.Size, part.Size * place.Part.Size);
        float corner = MathF.Min(look.Corner, MathF.Min(box.Width, box.Height) / 2);
        mesh.Picture(box, shown, place.Texture, color, look.Bottom ?? color, corner > 0 || look.Effect == UiLook.Shine ? box : null, corner, look.Effect);
    }

    AtlasPlace Place(Int2 size)
    {
        var atlas = Host.Current.Get<Atlas>();
        if (_generation != atlas.Generation)
        {
            _places.Clear();
            _generation = atlas.Generation;
        }
        if (_places.TryGetValue(size, out var place)) return place;
        int largest = AtlasPage.Side / 2;                                // above it the graphics chip enlarges
        float shrink = MathF.Min(1, largest / (float)Math.Max(size.X, size.Y));
        var drawn = new Int2(Math.Max(1, (int)(size.X * shrink)), Math.Max(1, (int)(size.Y * shrink)));
        using var bitmap = new SKBitmap(drawn.X, drawn.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            Paint(canvas, drawn.X, drawn.Y);
        }
        return _places[size] = atlas.Add(drawn.X, drawn.Y, bitmap.GetPixelSpan());
    }
}

/// <summary>A PNG file, a picture from the net, or what the device drew of a model.</summary>
public sealed class BitmapSprite : PictureSprite
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKImage _image;

    public BitmapSprite(SKImage image) => _image = image;

    public override Vector2 Size => new(_image.Width, _image.Height);

    protected override void Paint(SKCanvas canvas, int width, int height) => canvas.DrawImage(_image, new SKRect(0, 0, width, height), Smooth);

    internal override void Leave()
    {
        _image.Dispose();
        base.Leave();
    }
}
