namespace Engine;

/// <summary>A shape that rays hit. As a zone it lets them pass, and reports what enters and leaves it.</summary>
public abstract class Collider : Behaviour
{
    Matrix4x4 _back;
    Bounds _bounds;
    int _placed = -1;

    [Wire]
    public bool Zone
    {
        get;
        set
        {
            bool awake = Object != null && ActiveAndEnabled;
            if (awake) Host.Current.Get<CollisionWorld>().Remove(this);
            field = value;
            if (awake) Host.Current.Get<CollisionWorld>().Add(this);
        }
    }

    /// <summary>The box around the shape, in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            return _bounds;
        }
    }

    /// <summary>The box around the shape, in its own space.</summary>
    public abstract Bounds Box { get; }

    /// <summary>The component that marks the collider as moving through zones; null if there is none.</summary>
    internal ZoneVisitor? ZoneVisitor { get; private set; }

    /// <summary>
    /// Whether a ray, given in the shape's own space, meets the shape. Tells the distance, and the normal of the surface there.
    /// </summary>
    protected abstract bool Intersects(in Ray ray, out float distance, out Vector3 normal);

    /// <summary>To be called when the shape or its place has changed.</summary>
    protected void Changed() => _placed = -1;

    /// <summary>Whether a ray meets this shape, whatever else is in its way.</summary>
    public bool Cast(in Ray ray, float furthest, out Hit hit)
    {
        hit = default;
        if (!Boxes.Intersect(Bounds, ray, out float near, out _) || near > furthest) return false;
        var own = new Ray(Vector3.Transform(ray.Origin, _back), Vector3.TransformNormal(ray.Direction, _back));
        if (!Intersects(own, out float distance, out var normal) || distance > furthest) return false;
        var up = Vector3.Normalize(Vector3.TransformNormal(normal, Matrix4x4.Transpose(_back)));
        hit = new Hit(ray.At(distance), up, distance, Boxes.Map(Box, own.At(distance), normal), this);
        return true;
    }

    /// <summary>Whether another shape, seen as a box, reaches into this one.</summary>
    internal bool Touches(Collider other)
    {
        if (!Bounds.Overlaps(other.Bounds)) return false;
        return Box.Overlaps(Boxes.Around(other.Box, other.Transform.World * _back));
    }

    protected internal override void WhenEnabled()
    {
        ZoneVisitor = GetInParents<ZoneVisitor>();
        Host.Current.Get<CollisionWorld>().Add(this);
    }

    protected internal override void WhenDisabled() => Host.Current.Get<CollisionWorld>().Remove(this);

    void Place()
    {
        if (_placed == Transform.Version) return;
        _placed = Transform.Version;
        if (!Matrix4x4.Invert(Transform.World, out _back)) _back = default;
        _bounds = Boxes.Around(Box, Transform.World);
    }
}

/// <summary>Marks an object that moves through zones. Zones report the colliders at or below it.</summary>
public sealed class ZoneVisitor : Behaviour;

/// <summary>Where a ray met something.</summary>
/// <param name="Uv">Where the point lies on that side of the shape's box, from 0 to 1 each way.</param>
public readonly record struct Hit(Vector3 Point, Vector3 Normal, float Distance, Vector2 Uv, Collider Collider);
