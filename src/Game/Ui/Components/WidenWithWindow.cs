namespace Hollowmere.Ui;

/// <summary>Widens a panel with a horizontally scrolling row in a wide window, as far as the row needs it.</summary>
public sealed class WidenWithWindow : Behaviour
{
    [Wire] ScrollView _scrollRect = null!;
    [Wire] float _widest = 2304;

    float _width;
    Canvas? _canvas;

    protected override void WhenCreated() => _width = Object.Rect!.SizeDelta.X;

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        float spare = (_canvas ??= GetInParents<Canvas>()!).Size.X - Canvas.Reference.X;
        float needed = panel.Size.X - _scrollRect.Viewport.Size.X + _scrollRect.Content.Size.X;
        float width = Math.Clamp(MathF.Min(_width + spare, needed), _width, _widest);
        if (width != panel.SizeDelta.X) panel.SizeDelta = panel.SizeDelta with { X = width };
    }
}
