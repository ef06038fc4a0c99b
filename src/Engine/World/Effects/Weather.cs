namespace Engine;

/// <summary>
/// Snow or leaves that fall over open land, about the point that one looks at. From near and far they are equally small, and as
/// the camera comes closer each keeps its place in the picture.
/// </summary>
public sealed class Weather : Behaviour
{
    /// <summary>Of the way to the ground: where the middle of their space is, and about how wide it is, to fill the picture.</summary>
    const float Before = 0.68f, Wide = 0.6f;

    /// <summary>Places that differ as if by chance.</summary>
    static readonly Vector3 Scattered = new(0.7548777f, 0.5698403f, 0.4501578f);

    static readonly Vector3 Middle = new(0.5f);

    [Wire] Mesh _thing = null!;
    [Wire] int _count = 300;

    /// <summary>Of one, as a share of the space in which they fall.</summary>
    [Wire] float _size = 0.0036f;

    /// <summary>The ways in a second along x, y and z, as shares of that space, and how far they sway.</summary>
    [Wire] Vector3 _drift = new(0.012f, -0.07f, 0.02f);
    [Wire] float _sway = 0.012f;

    [Wire] List<Paint> _paints = [Color.White];

    Batch? _batch;

    /// <summary>The middle of their space, and its way so far, in widths of that space: from afar it is wider.</summary>
    Vector3 _around, _passed;

    protected internal override void WhenDisabled()
    {
        if (_batch != null) Host.Current.Get<Scenery>().Quit(_batch);
        _batch = null;
    }

    protected internal override void EveryFrameLate()
    {
        _batch ??= Host.Current.Get<Scenery>()
            .Join(new(_thing.Shape, Host.Current.Get<WorldDefaults>().Smoke, null, Object.Layer, false, true));
        _batch.Clear();
        if (Camera.Main is not { } camera || Host.Current.Get<WorldState>().Lands.Count == 0) return;
        float space = camera.GroundDistance * Wide;
        var around = camera.Transform.Position + camera.Transform.Forward * camera.GroundDistance * Before;
        _passed += (around - _around) / space;
        _around = around;
        for (int i = 0; i < _count; i++) Fall(_batch, i, space);
    }

    /// <summary>Who leaves the space at one side comes in again at the other.</summary>
    void Fall(Batch batch, int i, float space)
    {
        float time = (float)(Clock.Now % 3600), swing = time * 1.3f + i;
        var at = Scattered * i + _drift * time + new Vector3(MathF.Sin(swing), 0, MathF.Cos(swing * 0.8f)) * _sway - _passed;
        at = _around + (at - Floor(at) - Middle) * space;
        float size = _size * space * (0.7f + i % 5 * 0.15f);
        var place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromYawPitchRoll(swing, swing * 0.7f, 0) with { Translation = at };
        batch.Put(new(place, Color.White, Color.White, _paints[i % _paints.Count].Color));
    }

    static Vector3 Floor(Vector3 v) => new(MathF.Floor(v.X), MathF.Floor(v.Y), MathF.Floor(v.Z));
}
