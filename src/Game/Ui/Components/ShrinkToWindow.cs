namespace Hollowmere.Ui;

/// <summary>Scales a panel down if its texts are so large that it doesn't fit the window's width.</summary>
public sealed class ShrinkToWindow : Behaviour
{
    /// <summary>The space that is left free, at both sides together.</summary>
    [Wire] float _margin = 48;

    Canvas? _canvas;

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        float room = (_canvas ??= GetInParents<Canvas>()!).Size.X - _margin, scale = MathF.Min(1, room / panel.Size.X);
        if (scale != panel.LocalScale.X) panel.LocalScale = new(scale);
    }
}
