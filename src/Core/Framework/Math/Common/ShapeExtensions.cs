using Utils.Extensions.Math;

namespace Corvane.Common.Utils;

public static class BoundsExtensions
{
    /// <summary>A copy that has grown to hold the positions.</summary>
    public static Bounds Encapsulate(this Bounds bounds, IEnumerable<Vector3> positions)
    {
        foreach (var position in positions) bounds = bounds.Including(position);
        return bounds;
    }
}

public static class RectExtensions
{
    public static void Encapsulate(this ref IntRect rect, Int2 point) => RectIntExtensions.Encapsulate(ref rect, point);
}
