namespace Hollowmere.Ui;

/// <summary>Makes a row that goes on sideways larger where there is room for it above: it shows fewer things, and they can be read.</summary>
public sealed class GrowIntoHeight : Behaviour
{
    /// <summary>What stands there.</summary>
    [Wire] float _above;

    /// <summary>Below one it also becomes smaller where the room is short.</summary>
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
