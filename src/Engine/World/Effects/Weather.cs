namespace Engine;

/// <summary>
/// Snow or leaves that fall over open land, around the point that the camera looks at. They look equally small from near and far, and each
/// keeps its place in the picture as the camera comes closer.
/// </summary>
public sealed class Weather : Behaviour
{
    /// <summary>
    /// The centre of the space in which they fall, and its width, as shares of the camera's distance to the ground. The
    /// width is chosen to fill the picture.
    /// </summary>
    const float CenterDistance = 0.68f, SpaceWidth = 0.6f;

    /// <summary>The steps of a quasi-random sequence, which scatters the things evenly.</summary>
    static readonly Vector3 Scattered = new(0.7548777f, 0.5698403f, 0.4501578f);

    static readonly Vector3 Middle = new(0.5f);

    [Wire] Mesh _thing = null!;
    [Wire] int _count = 300;

    /// <summary>The size of one thing, as a share of the space in which they fall.</summary>
    [Wire] float _size = 0.0036f;

    /// <summary>The movement per second along x, y and z, and how far the things sway, as shares of the space in which they fall.</summary>
    [Wire] Vector3 _drift = new(0.012f, -0.07f, 0.02f);
    [Wire] float _sway = 0.012f;

    [Wire] List<Paint> _paints = [Color.White];

    Batch? _batch;

    /// <summary>
    /// The centre of the space in which the things fall, and how far it has moved, in widths of the space.
    /// The space is wider when the camera is far away.
    /// </summary>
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
        float space = camera.GroundDistance * SpaceWidth;
        var around = camera.Transform.Position + camera.Transform.Forward * camera.GroundDistance * CenterDistance;
        _passed += (around - _around) / space;
        _around = around;
        for (int i = 0; i < _count; i++) Fall(_batch, i, space);
    }

    /// <summary>Places one thing. Whatever leaves the space on one side comes in again on the other.</summary>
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
