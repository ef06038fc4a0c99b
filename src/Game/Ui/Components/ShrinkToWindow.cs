namespace Hollowmere.Ui;

/// <summary>Makes a panel smaller for which the window has no room because its texts are large.</summary>
public sealed class ShrinkToWindow : Behaviour
{
    /// <summary>At both sides together.</summary>
    [Wire] float _margin = 48;

    Canvas? _canvas;

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        float room = (_canvas ??= GetInParents<Canvas>()!).Size.X - _margin, scale = MathF.Min(1, room / panel.Size.X);
        if (scale != panel.LocalScale.X) panel.LocalScale = new(scale);
    }
}
