namespace Engine;

public sealed class BoxCollider : Collider
{
    [Wire]
    public Vector3 Center { get; set { field = value; Changed(); } }

    /// <summary>Half the size of the box along each axis.</summary>
    [Wire]
    public Vector3 Extent { get; set { field = value; Changed(); } } = new(0.5f);

    public override Bounds Box => new(Center, Extent);

    protected override bool Intersects(in Ray ray, out float distance, out Vector3 normal) =>
        Boxes.Intersect(Box, ray, out distance, out normal);
}

/// <summary>The triangles of a mesh: its own, or that of the model beside it.</summary>
public sealed class MeshCollider : Collider
{
    [Wire]
    public Mesh? Mesh { get; set { field = value; Changed(); } }

    public override Bounds Box => Shape?.Bounds ?? default;

    Mesh? Shape => Mesh ?? Get<Model>()?.Mesh;

    protected override bool Intersects(in Ray ray, out float distance, out Vector3 normal)
    {
        (distance, normal) = (float.MaxValue, default);
        if (Shape is not { } mesh) return false;
        var points = mesh.Vertices;
        var indices = mesh.Indices;
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            Vector3 a = points[indices[i]].Position, ab = points[indices[i + 1]].Position - a, ac = points[indices[i + 2]].Position - a;
            float at = Intersect(ray, a, ab, ac);
            if (at < 0 || at >= distance) continue;
            (distance, normal) = (at, Vector3.Cross(ac, ab));
        }
        if (Vector3.Dot(normal, ray.Direction) > 0) normal = -normal;
        return distance < float.MaxValue;
    }

    /// <summary>Returns the distance along the ray at which it meets a triangle; below 0 if it misses the triangle.</summary>
    static float Intersect(in Ray ray, Vector3 a, Vector3 ab, Vector3 ac)
    {
        var p = Vector3.Cross(ray.Direction, ac);
        float size = Vector3.Dot(ab, p);
        if (MathF.Abs(size) < 1e-12f) return -1;
        var from = ray.Origin - a;
        float u = Vector3.Dot(from, p) / size;
        if (u is < 0 or > 1) return -1;
        var q = Vector3.Cross(from, ab);
        float v = Vector3.Dot(ray.Direction, q) / size;
        return v < 0 || u + v > 1 ? -1 : Vector3.Dot(ac, q) / size;
    }
}
