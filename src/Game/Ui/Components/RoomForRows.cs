namespace Hollowmere.Ui;

/// <summary>Asks the surrounding column for the height at which all rows of the panel's list are visible.</summary>
public sealed class RoomForRows : Behaviour
{
    [Wire] ScrollView _scrollRect = null!;
    [Wire] LayoutItem _item = null!;

    protected override void EveryFrameLate()
    {
        float height = Object.Rect!.Size.Y - _scrollRect.Viewport.Size.Y + _scrollRect.Content.Size.Y;
        if (MathF.Abs(height - _item.Preferred.Y) > 0.5f) _item.Preferred = new(-1, height);
    }
}
