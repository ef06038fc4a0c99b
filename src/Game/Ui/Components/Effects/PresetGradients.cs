namespace Corvane.Common.UxLibrary;

/// <summary>Its colours are those of the template.</summary>
public sealed class HorizontalGradient : GradientEffect
{
    [Wire] Color _leftColor = Color.Black, _rightColor = Color.White;

    protected override (Color, Color, Color, Color) Corners => (_leftColor, _rightColor, _leftColor, _rightColor);
}

/// <summary>Its colours are those of the template.</summary>
public sealed class VerticalGradient : GradientEffect
{
    [Wire] Color _topColor = Color.Black, _bottomColor = Color.White;

    protected override (Color, Color, Color, Color) Corners => (_topColor, _topColor, _bottomColor, _bottomColor);
}
