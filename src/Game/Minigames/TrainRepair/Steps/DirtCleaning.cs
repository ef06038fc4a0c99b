namespace Hollowmere.Minigames.TrainRepair;

/// <summary>
/// Dirt on a surface that faces along x. The brush removes the dirt from a mask texture, whose green channel tells the shader how much
/// there is.
/// </summary>
public sealed class DirtCleaning : Behaviour
{
    const int PixelsPerMetre = 48, Blots = 40;
    const float FadeTime = 0.25f;

    [Wire] Model _model = null!;

    /// <summary>The size of the dirty side in metres, along z and y.</summary>
    [Wire] Vector2 _size;
    [Wire] Color _dirt;
    [Wire] float _brushWorldRadius = 0.4f, _largestBlot = 0.45f;

    PixelTexture _dirtMaskTexture = null!;
    byte[] _fresh = [], _mask = [];

    public void ResetDirt() => Show([.. _fresh]);

    /// <summary>Fades out the dirt that the brush has left.</summary>
    public void ClearDirt()
    {
        var left = _mask;
        Tween.Value(1, 0, FadeTime, share => Show(Array.ConvertAll(left, part => (byte)(part * share)))).On(this);
    }

    /// <summary>Wipes the whole way of the brush between two frames, so that a fast movement leaves no gaps.</summary>
    public void ApplyStroke(Vector3 from, Vector3 to)
    {
        int dabs = 1 + (int)(2 * Vector3.Distance(from, to) / _brushWorldRadius);
        for (int i = 1; i <= dabs; i++) ApplyBrushAtPosition(Vector3.Lerp(from, to, i / (float)dabs));
        Show(_mask);
    }

    protected override void WhenCreated()
    {
        var size = new Int2((int)(_size.X * PixelsPerMetre), (int)(_size.Y * PixelsPerMetre));
        _dirtMaskTexture = new(size.X, size.Y);
        _fresh = new byte[size.X * size.Y * 4];
        for (int i = 0; i < Blots; i++)
        {
            float radius = Rng.Range(0.3f, 1f) * _largestBlot;
            var reach = _size / 2 - new Vector2(radius);
            var place = new Vector3(0, Rng.Range(-reach.Y, reach.Y), Rng.Range(-reach.X, reach.X));
            ForEachPixel(_fresh, Transform.ToWorld(place), radius, static (dirt, nearness) => MathF.Min(0.7f, dirt + 0.25f * nearness));
        }
        _model.Mesh = new(nameof(DirtCleaning), BuildSide());
        _model.Mesh.SetColors([_dirt, _dirt, _dirt, _dirt]);
        _model.SharedMaterial = new(nameof(DirtCleaning), "paint") { Keywords = "PAINT" };
        _model.SharedMaterial.SetTexture("_DirtMask", _dirtMaskTexture);
        ResetDirt();
    }

    protected override void WhenDestroyed()
    {
        Destroy(_model.Mesh);
        Destroy(_dirtMaskTexture);
    }

    void ApplyBrushAtPosition(Vector3 position) => ForEachPixel(
        _mask, position, _brushWorldRadius, static (dirt, nearness) => MathF.Min(dirt, 1 - MathF.Min(1, 3 * nearness)));

    MeshBuilder BuildSide()
    {
        var mesh = new MeshBuilder();
        for (int corner = 0; corner < 4; corner++)
        {
            var at = new Vector2(corner is 1 or 2 ? 1 : 0, corner / 2);
            mesh.Add(new(0, (at.Y - 0.5f) * _size.Y, (at.X - 0.5f) * _size.X), Vector3.UnitX, new Ink(0xFFFFFF, Gloss: at.X, Sway: at.Y));
        }
        mesh.Triangle(0, 1, 2);
        mesh.Triangle(0, 2, 3);
        return mesh;
    }

    /// <summary>
    /// Changes the pixels of the dirt around a point of the world. The function gets the amount of dirt in a pixel, and how near the pixel
    /// is to the point, from 0 to 1.
    /// </summary>
    void ForEachPixel(byte[] mask, Vector3 position, float radius, Func<float, float, float> change)
    {
        var (width, height) = _dirtMaskTexture.Size;
        var size = new Vector2(width, height);
        var local = Transform.ToLocal(position);
        var (center, reach) = ((new Vector2(local.Z, local.Y) / _size + new Vector2(0.5f)) * size, new Vector2(radius) / _size * size);
        Vector2 from = Vector2.Max(center - reach, default), to = Vector2.Min(center + reach, size);
        for (int y = (int)from.Y; y < to.Y; y++)
        {
            for (int x = (int)from.X; x < to.X; x++)
            {
                float nearness = 1 - ((new Vector2(x + 0.5f, y + 0.5f) - center) / reach).LengthSquared();
                int green = (y * width + x) * 4 + 1;
                if (nearness > 0) mask[green] = (byte)(255 * Math.Clamp(change(mask[green] / 255f, nearness), 0, 1));
            }
        }
    }

    void Show(byte[] mask) => _dirtMaskTexture.SetPixels(_mask = mask);
}
