namespace Hollowmere.Ui;

/// <summary>Makes a panel with much content higher if the window is tall.</summary>
public sealed class HeightenWithWindow : Behaviour
{
    [Wire] float _highest = 1320;

    float _height;

    protected override void WhenCreated() => _height = Object.Rect!.SizeDelta.Y;

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        float spare = ((UiRect)panel.Parent!).Size.Y - Canvas.Reference.Y, height = Math.Clamp(_height + spare, _height, _highest);
        if (height != panel.SizeDelta.Y) panel.SizeDelta = panel.SizeDelta with { Y = height };
    }
}
