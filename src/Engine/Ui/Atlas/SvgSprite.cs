using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A vector drawing. Reading it takes some milliseconds, so a worker thread does that.</summary>
public sealed class SvgSprite : PictureSprite
{
    readonly Task<SKSvg> _reading;

    /// <summary>
    /// Whether the drawing is a white icon, which takes the colour of the text beside it. Other drawings have colours of their own.
    /// </summary>
    public bool IsSign { get; init; }

    public SvgSprite(string path) => _reading = Task.Run(() => Read(path));

    static SKSvg Read(string path)
    {
        var svg = new SKSvg();
        try
        {
            svg.Load(path);
        }
        catch (Exception broken) when (broken is XmlException or IOException)
        {
            Host.Problem($"{path} cannot be read: {broken.Message}", null);
        }
        return svg;
    }

    protected override bool IsReady(int width) => _reading.IsCompleted;

    SKPicture? Picture => _reading.IsCompleted ? _reading.Result.Picture : null;

    public override Vector2 Size => Picture is { } picture ? new(picture.CullRect.Width, picture.CullRect.Height) : new(1);

    protected override void Paint(SKCanvas canvas, int width, int height)
    {
        if (Picture is not { } picture) return;
        var box = picture.CullRect;
        canvas.Scale(width / box.Width, height / box.Height);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(picture);
    }

    internal override void Leave()
    {
        base.Leave();
        if (_reading.IsCompleted) _reading.Result.Dispose();
    }
}
