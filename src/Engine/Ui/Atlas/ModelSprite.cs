using System.Diagnostics;
using SkiaSharp;

namespace Engine;

/// <summary>A model of the world. Its picture is taken when it is first seen on this machine, and kept on the disk.</summary>
public sealed class ModelSprite(string model) : PictureSprite
{
    const int Side = 512, LargeSide = 1024;

    /// <summary>
    /// Up to how many pixels wide the small picture is used: at half its size its edges are smooth. The large one takes four times the
    /// memory.
    /// </summary>
    const int WidestSmall = Side / 2;

    readonly Picture _small = new(model, Side), _large = new(model, LargeSide);

    public override Vector2 Size => new(IsVehicle ? LargeSide : Side);

    /// <summary>Whether the model is a vehicle. Those are shown large where they are sold.</summary>
    bool IsVehicle => Mesh.Find(model).Head.Length > 0;

    protected override bool IsReady(int width) => (width > WidestSmall && IsVehicle ? _large : _small).IsReady();

    /// <summary>
    /// Reads the small picture, and makes sure that the large one is on the disk: a window would stutter as it opens if that had to be
    /// drawn then.
    /// </summary>
    public override bool Prepare() => _small.IsReady() && (!IsVehicle || _large.IsTaken());

    protected override void Paint(SKCanvas canvas, int width, int height) =>
        canvas.DrawImage((width > WidestSmall ? _large.Image : null) ?? _small.Image, new SKRect(0, 0, width, height), BitmapSprite.Smooth);

    internal override void Leave()
    {
        base.Leave();
        _small.Image?.Dispose();
        _large.Image?.Dispose();
    }

    sealed class Picture(string model, int side)
    {
        readonly PictureCache _kept = Host.Current.Get<PictureCache>();
        Task<SKImage?>? _reading;

        public SKImage? Image { get; private set; }

        public bool IsReady()
        {
            if (Image != null) return true;
            _reading ??= _kept.Read(model, side);
            if (!_reading.IsCompleted) return false;
            Image = _reading.Result ?? Take();
            return Image != null;
        }

        /// <summary>Whether the picture exists, so that it can be read quickly. If it doesn't, this method tries to draw it.</summary>
        public bool IsTaken() => Image != null || _kept.Has(model, side) || Take() != null;

        /// <summary>Draws the picture. Returns null while a worker builds the model, or the frame has no time for it.</summary>
        SKImage? Take()
        {
            var time = Host.Current.Get<Interface>().Painting;
            if (!Mesh.Find(model).Prepare() || !time.Left) return null;
            long start = Stopwatch.GetTimestamp();
            using var pixels = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Premul);
            Host.Current.Get<ModelPictures>().Draw(model, side, pixels.GetPixelSpan());
            pixels.SetImmutable();                                       // lets the image use the pixels without a copy
            var taken = SKImage.FromBitmap(pixels);
            _kept.Keep(model, taken);
            time.Spend(start);
            return taken;
        }
    }
}
