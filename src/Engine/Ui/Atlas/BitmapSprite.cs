using SkiaSharp;

namespace Engine;

/// <summary>A PNG file or a picture from the net.</summary>
public sealed class BitmapSprite(SKImage image) : PictureSprite
{
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public override Vector2 Size => new(image.Width, image.Height);
    internal override bool Opaque => image.AlphaType == SKAlphaType.Opaque;

    protected override void Paint(SKCanvas canvas, int width, int height) =>
        canvas.DrawImage(image, new SKRect(0, 0, width, height), Smooth);

    internal override void Leave()
    {
        image.Dispose();
        base.Leave();
    }
}

/// <summary>A model of the world, its picture taken when it is first seen.</summary>
public sealed class ModelSprite(string model) : PictureSprite
{
    const int Side = 512;

    SKImage? _image;

    public override Vector2 Size => new(Side);

    protected override void Paint(SKCanvas canvas, int width, int height)
    {
        _image ??= SKImage.FromPixelCopy(
            new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul), Host.Current.Get<ModelPictures>().Draw(model, Side));
        canvas.DrawImage(_image, new SKRect(0, 0, width, height), BitmapSprite.Smooth);
    }

    internal override void Leave()
    {
        _image?.Dispose();
        base.Leave();
    }
}
