using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A sign of lines and areas. Reading it takes some milliseconds, so a worker thread does that.</summary>
public sealed class SvgSprite : PictureSprite, IDisposable
{
    readonly Task<SKSvg> _reading;
    readonly Interface _interface = Host.Current.Get<Interface>();

    public SvgSprite(string path)
    {
        _reading = Task.Run(() => Read(path));
        _interface.Await(_reading);
    }

    static SKSvg Read(string path)
    {
        var svg = new SKSvg();
        svg.Load(path);
        return svg;
    }

    protected override bool Ready => _reading.IsCompletedSuccessfully && _reading.Result.Picture != null;

    public override Vector2 Size => Ready ? new(Bounds.Width, Bounds.Height) : new(1);

    SKRect Bounds => _reading.Result.Picture!.CullRect;

    protected override void Paint(SKCanvas canvas, int width, int height)
    {
        canvas.Scale(width / Bounds.Width, height / Bounds.Height);
        canvas.Translate(-Bounds.Left, -Bounds.Top);
        canvas.DrawPicture(_reading.Result.Picture);
    }

    internal override void Leave()
    {
        Dispose();
        base.Leave();
    }

    public void Dispose()
    {
        if (_reading.IsCompletedSuccessfully) _reading.Result.Dispose();
    }
}
