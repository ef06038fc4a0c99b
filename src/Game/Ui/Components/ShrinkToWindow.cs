namespace Hollowmere.Ui;

/// <summary>Scales a panel down if its texts are so large that it doesn't fit the window.</summary>
public sealed class ShrinkToWindow : Behaviour
{
    /// <summary>The space that stays free at both sides of the panel together, and above and below it together.</summary>
    [Wire] Vector2 _margin = new(48, 0);

    Canvas? _canvas;

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        var room = ((_canvas ??= GetInParents<Canvas>()!).Size - _margin) / panel.Size;
        float scale = MathF.Min(1, MathF.Min(room.X, room.Y));
        if (scale != panel.LocalScale.X) panel.LocalScale = new(scale);
    }
}
