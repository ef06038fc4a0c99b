namespace Engine;

/// <summary>A shape that rays hit; as a zone it reports what enters and leaves it.</summary>
public abstract class Collider : Component
{
    [Wire]
    public bool Zone { get; set; }

    /// <summary>Around the shape, in the world.</summary>
    public abstract Bounds Bounds { get; }
}
