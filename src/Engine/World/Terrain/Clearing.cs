using System.Numerics;

namespace Engine;

/// <summary>A rectangle of ground that belongs to something else: nothing is sprinkled over it.</summary>
public sealed class Clearing : Behaviour
{
    /// <summary>Along x and z of the object.</summary>
    [Wire]
    public Vector2 Area { get; set; } = new(10);

    public bool Covers(Vector3 point, float margin)
    {
        var at = Transform.ToLocal(point);
        return MathF.Abs(at.X) < Area.X / 2 + margin && MathF.Abs(at.Z) < Area.Y / 2 + margin;
    }

    protected internal override void WhenEnabled() => Host.Current.Get<WorldState>().Clearings.Add(this);
    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Clearings.Remove(this);
}
