namespace Engine;

/// <summary>Children in cells of one size, line after line.</summary>
public sealed class Grid : LayoutGroup
{
    [Wire]
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100);
    [Wire]
    public Vector2 Gap { get; set => Set(ref field, value); }

    /// <summary>Cells of a line; 0: as many as there is room for.</summary>
    [Wire]
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Horizontal: rows are filled first.</summary>
    [Wire]
    public Axis Start { get; set => Set(ref field, value); }

    /// <summary>How many cells fit into one line.</summary>
    public int PerLine
    {
        get
        {
            if (Columns > 0) return Columns;
            float room = (Object.Rect?.Size.Along(Start) ?? 0) - Pad.Along(Start), gap = Gap.Along(Start);
            return Math.Max(1, (int)MathF.Floor((room + gap + 0.01f) / MathF.Max(1, Cell.Along(Start) + gap)));
        }
    }

    public override LayoutSize Measure(Axis axis)
    {
        int count = Items.Count, lines = (count + PerLine - 1) / PerLine, cells = axis == Start ? Math.Min(count, PerLine) : lines;
        return LayoutSize.Fixed(Length(cells, axis) + Pad.Along(axis));
    }

    public override void Place(Axis axis)
    {
        if (Object.Rect is not { } own) return;
        var items = Items;
        int perLine = PerLine, lines = (items.Count + perLine - 1) / perLine;
        float used = Length(axis == Start ? Math.Min(items.Count, perLine) : lines, axis);
        float room = own.Size.Along(axis) - Pad.Along(axis), begin = Pad.Start(axis) + MathF.Max(0, room - used) * Align.Share(axis);
        for (int i = 0; i < items.Count; i++)
        {
            int cell = axis == Start ? i % perLine : i / perLine;
            Put(items[i], axis, begin + cell * (Cell.Along(axis) + Gap.Along(axis)), Cell.Along(axis));
        }
    }

    float Length(int cells, Axis axis) => cells == 0 ? 0 : cells * (Cell.Along(axis) + Gap.Along(axis)) - Gap.Along(axis);
}
