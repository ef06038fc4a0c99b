namespace Corvane.Common.UxLibrary;

/// <summary>A horizontal gradient whose colours are set in the template only.</summary>
public sealed class HorizontalGradient : GradientEffect
{
    [Wire] Color _leftColor = Color.Black, _rightColor = Color.White;

    protected override (Color, Color, Color, Color) Corners => (_leftColor, _rightColor, _leftColor, _rightColor);
}

/// <summary>A vertical gradient whose colours are set in the template only.</summary>
public sealed class VerticalGradient : GradientEffect
{
    [Wire] Color _topColor = Color.Black, _bottomColor = Color.White;

    protected override (Color, Color, Color, Color) Corners => (_topColor, _topColor, _bottomColor, _bottomColor);
}
