namespace Hollowmere.Presentation;

static class GroundPlane
{
    const float LeastDescent = 0.05f;

    /// <summary>Where a ray from above meets height 0. One that looks at the sky ends far away instead.</summary>
    public static Vector3 HitBy(Ray ray) => ray.At(ray.Origin.Y / MathF.Max(LeastDescent, -ray.Direction.Y));
}
