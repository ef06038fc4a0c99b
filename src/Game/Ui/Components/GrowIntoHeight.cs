namespace Hollowmere.Ui;

/// <summary>Enlarges a row that scrolls sideways if there is room above it: it then shows fewer things, but they are readable.</summary>
public sealed class GrowIntoHeight : Behaviour
{
    /// <summary>The height of what is above the row.</summary>
    [Wire] float _above;

    /// <summary>The smallest scale. Below 1, the row also shrinks if there is too little room.</summary>
    [Wire] float _least = 1;

    protected override void EveryFrameLate()
    {
        var row = Object.Rect!;
        var room = ((UiRect)row.Parent!).Size;
        float scale = MathF.Max(_least, (room.Y - _above) / row.SizeDelta.Y);
        if (scale == row.LocalScale.X && row.SizeDelta.X == room.X * (1 / scale - 1)) return;
        row.LocalScale = new(scale);
        row.SizeDelta = row.SizeDelta with { X = room.X * (1 / scale - 1) };
    }
}
