using System.Runtime.InteropServices;

namespace Corvane.Common.Utils;

/// <summary>Moves the four outer corners of a graphic.</summary>
public sealed class SkewedQuad : MeshEffect
{
    const float Near = 8 * float.Epsilon;

    [Flags]
    public enum Corner { None = 0, Top = 1, Bottom = 2, Right = 4, Left = 8, TopLeft = 9, TopRight = 5, BottomLeft = 10, BottomRight = 6 }

    [Wire] Vector3 _topLeftOffset, _topRightOffset, _bottomLeftOffset, _bottomRightOffset;

    public override void Modify(List<UiVertex> vertices) => ModifyVertices(vertices);

    public void ModifyVertices(List<UiVertex> vertices)
    {
        Vector2 min = default, max = default;                            // the bounds always include the origin
        foreach (var vertex in vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        foreach (ref var vertex in CollectionsMarshal.AsSpan(vertices))
        {
            var across = Same(vertex.Position.X, min.X) ? Corner.Left : Same(vertex.Position.X, max.X) ? Corner.Right : Corner.None;
            var upright = Same(vertex.Position.Y, min.Y) ? Corner.Bottom : Same(vertex.Position.Y, max.Y) ? Corner.Top : Corner.None;
            var offset = GetOffset(across | upright);
            vertex.Position += new Vector2(offset.X, offset.Y);
        }
    }

    public Vector3 GetOffset(Corner corner) => corner switch
    {
        Corner.TopLeft => _topLeftOffset,
        Corner.TopRight => _topRightOffset,
        Corner.BottomLeft => _bottomLeftOffset,
        Corner.BottomRight => _bottomRightOffset,
        _ => default,
    };

    static bool Same(float a, float b) => MathF.Abs(a - b) <= MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), Near);
}
