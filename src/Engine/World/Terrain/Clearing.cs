namespace Engine;

/// <summary>A rectangle of ground that belongs to something else: nothing is sprinkled over it.</summary>
public sealed class Clearing : Behaviour
{
    (int Version, Matrix4x4 ToLocal)? _known;

    /// <summary>Along x and z of the object.</summary>
    [Wire]
    public Vector2 Area { get; set; } = new(10);

    /// <summary>
    /// The transform from the world to this rectangle. It is cached until the object moves, since every tree of the map needs it.
    /// </summary>
    internal Matrix4x4 ToLocal
    {
        get
        {
            if (_known?.Version != Transform.Version)
                _known = (Transform.Version, Matrix4x4.Invert(Transform.World, out var back) ? back : default);
            return _known.Value.ToLocal;
        }
    }

    public bool Covers(Vector3 point, float margin)
    {
        var at = Vector3.Transform(point, ToLocal);
        return MathF.Abs(at.X) < Area.X / 2 + margin && MathF.Abs(at.Z) < Area.Y / 2 + margin;
    }

    protected internal override void WhenEnabled() => Host.Current.Get<WorldState>().Clearings.Add(this);
    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Clearings.Remove(this);
}
