namespace Hollowmere.Presentation;

static class GroundPlane
{
    const float LeastDescent = 0.05f;

    /// <summary>Returns where a ray from above meets height 0. If the ray points at the sky, it returns a point far away instead.</summary>
    public static Vector3 Intersect(Ray ray) => ray.At(ray.Origin.Y / MathF.Max(LeastDescent, -ray.Direction.Y));
}
