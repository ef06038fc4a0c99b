namespace Hollowmere.Ui;

/// <summary>Gives a panel with much in it the room that a tall window has.</summary>
public sealed class HeightenWithWindow : Behaviour
{
    [Wire] float _highest = 1320;

    float _height;

    protected override void WhenCreated() => _height = Object.Rect!.SizeDelta.Y;

    protected override void WhenDisabled() => Object.Rect!.SizeDelta = Object.Rect!.SizeDelta with { Y = _height };

    protected override void EveryFrameLate()
    {
        var panel = Object.Rect!;
        float spare = ((UiRect)panel.Parent!).Size.Y - Canvas.Reference.Y, height = Math.Clamp(_height + spare, _height, _highest);
        if (height != panel.SizeDelta.Y) panel.SizeDelta = panel.SizeDelta with { Y = height };
    }
}
