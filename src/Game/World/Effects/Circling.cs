namespace Hollowmere.World;

/// <summary>Things that circle in the air over a place: birds that flap their wings, or balloons, which have none.</summary>
public sealed class Circling : Behaviour
{
    const float BirdSpacing = 0.17f;                                           // in radians, between one bird and the next
    const float FlatWings = 0.15f;

    [Wire] Mesh _thing = null!;
    [Wire] int _count = 7;

    /// <summary>The radius in metres, and the speed in metres per second.</summary>
    [Wire] float _radius = 30, _speed = 8;

    /// <summary>How far they rise and sink on their way.</summary>
    [Wire] float _rise = 3;

    /// <summary>Beats of the wings in a second.</summary>
    [Wire] float _flaps = 1.6f;
    [Wire] float _size = 1;

    readonly List<Transform> _all = [];

    /// <summary>
    /// The distance between one and the next, in radians. Birds fly in a flock, balloons are spread over the whole circle.
    /// </summary>
    float Apart => _flaps > 0 ? BirdSpacing : MathF.Tau / _count;

    protected override void WhenCreated()
    {
        for (int i = 0; i < _count; i++)
        {
            var one = new SceneObject(_thing.Name, Transform);
            one.Transform.LocalScale = new(_size);
            var model = one.Add<Model>();
            (model.Shadows, model.Mesh) = (_flaps == 0, _thing);
            _all.Add(one.Transform);
        }
    }

    protected override void EveryFrame()
    {
        for (int i = 0; i < _all.Count; i++) Place(_all[i], i);
    }

    void Place(Transform one, int i)
    {
        double time = Clock.Now;
        float way = (float)((time * _speed / _radius + i * Apart) % Math.Tau), wave = way * 3 + i * 2.4f;
        float radius = _radius * (1 + 0.16f * MathF.Sin(i * 1.7f + way * 2));
        one.LocalPosition = new(MathF.Sin(way) * radius, MathF.Sin(wave) * _rise, MathF.Cos(way) * radius);
        one.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, way + MathF.PI / 2);
        if (_flaps > 0) one.LocalScale = new(_size, _size * Wings((float)(time * _flaps % 1) + i * 0.31f, MathF.Cos(wave)), _size);
    }

    /// <summary>
    /// Returns the vertical scale by which a bird seems to flap its wings: they beat while it rises, and are still while it glides down.
    /// </summary>
    static float Wings(float beat, float rising) =>
        FlatWings + (1 - FlatWings) * Math.Clamp(rising + 0.6f, 0, 1) * (0.5f + 0.5f * MathF.Sin(beat * MathF.Tau));
}
