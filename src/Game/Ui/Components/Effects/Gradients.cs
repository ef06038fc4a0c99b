using System.Runtime.InteropServices;

namespace Corvane.Common.Utils;

/// <summary>Multiplies the colours of a graphic with a colour for each corner of all that it draws.</summary>
public abstract class GradientEffect : MeshEffect
{
    protected abstract (Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight) Corners { get; }

    public override void Modify(List<UiVertex> vertices) => ModifyVertices(vertices);

    public void ModifyVertices(List<UiVertex> vertices)
    {
        if (!ActiveAndEnabled || vertices.Count == 0) return;
        var (topLeft, topRight, bottomLeft, bottomRight) = Corners;
        Vector2 min = vertices[0].Position, max = min;
        foreach (var vertex in vertices) (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        var size = max - min;
        size = new(size.X > 0 ? size.X : 1, size.Y > 0 ? size.Y : 1);
        foreach (ref var vertex in CollectionsMarshal.AsSpan(vertices))
        {
            var at = (vertex.Position - min) / size;
            vertex.Color = (Color)vertex.Color * Color.Lerp(
                Color.Lerp(bottomLeft, bottomRight, at.X), Color.Lerp(topLeft, topRight, at.X), at.Y);
        }
    }
}

public sealed class HorizontalGradient : GradientEffect
{
    [Wire] Color _leftColor, _rightColor;

    public Color LeftColor => _leftColor;
    public Color RightColor => _rightColor;

    protected override (Color, Color, Color, Color) Corners => (_leftColor, _rightColor, _leftColor, _rightColor);

    public void SetColors(Color leftColor, Color rightColor)
    {
        (_leftColor, _rightColor) = (leftColor, rightColor);
        Redraw();
    }
}

public sealed class VerticalGradient : GradientEffect
{
    [Wire] Color _topColor, _bottomColor;

    public Color TopColor => _topColor;
    public Color BottomColor => _bottomColor;

    protected override (Color, Color, Color, Color) Corners => (_topColor, _topColor, _bottomColor, _bottomColor);

    public void SetColors(Color topColor, Color bottomColor)
    {
        (_topColor, _bottomColor) = (topColor, bottomColor);
        Redraw();
    }
}

public sealed class FourwayGradient : GradientEffect
{
    [Wire] Color _topLeftColor, _topRightColor, _bottomLeftColor, _bottomRightColor;

    public Color TopLeftColor => _topLeftColor;
    public Color TopRightColor => _topRightColor;
    public Color BottomLeftColor => _bottomLeftColor;
    public Color BottomRightColor => _bottomRightColor;

    protected override (Color, Color, Color, Color) Corners => (_topLeftColor, _topRightColor, _bottomLeftColor, _bottomRightColor);

    public void SetColors(Color topLeftColor, Color topRightColor, Color bottomLeftColor, Color bottomRightColor)
    {
        (_topLeftColor, _topRightColor, _bottomLeftColor, _bottomRightColor) =
            (topLeftColor, topRightColor, bottomLeftColor, bottomRightColor);
        Redraw();
    }
}
