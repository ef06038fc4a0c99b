using SkiaSharp;

namespace Engine;

/// <summary>A PNG file or a picture from the net.</summary>
public sealed class BitmapSprite(SKImage image) : PictureSprite
{
    /// <summary>
    /// How pictures are reduced: from the nearest of the prepared smaller versions. Mixing the two nearest
    /// ones costs eight times as much and looks no better.
    /// </summary>
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    public override Vector2 Size => new(image.Width, image.Height);
    internal override bool Opaque => image.AlphaType == SKAlphaType.Opaque;

    protected override void Paint(SKCanvas canvas, int width, int height) =>
        canvas.DrawImage(image, new SKRect(0, 0, width, height), Smooth);

    internal override void Leave()
    {
        base.Leave();
        image.Dispose();
    }
}
