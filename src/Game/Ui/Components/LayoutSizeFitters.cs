namespace Corvane.Common.Utils;

/// <summary>The fitter for the row or column on the same object.</summary>
public sealed class SimpleLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] LineLayout? _layout;

    LineLayout Line =>
        _layout ??= Get<LineLayout>()
            ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(SimpleLayoutSizeFitter)} but no row or column.");

    public override Insets Padding => Line.Pad;
    public override float GetSpacing() => Line.Gap;

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform, Axis) = (true, Line.Object.Rect!, Line.Main);
    }

    protected override float GetSizeAlongAxis(IReadOnlyList<ILayoutRoom> rooms)
    {
        if (rooms.Count == 0) return 0;
        float at = Padding.Start(Axis), room = LayoutTransform.Size.Along(Across) - Padding.Along(Across), share = Line.Align.Share(Across);
        foreach (var one in rooms)
        {
            float length = one.Size.Along(Axis), width = one.Size.Along(Across);
            one.Center = PointAt(at + length / 2, Padding.Start(Across) + (room - width) * share + width / 2);
            at += length + GetSpacing();
        }
        return at - GetSpacing() + Padding.Along(Axis) - Padding.Start(Axis);
    }
}

/// <summary>The fitter for the grid on the same object. Of the children only their number counts.</summary>
public sealed class GridLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] Grid? _layout;

    Grid Cells =>
        _layout ??= Get<Grid>() ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(GridLayoutSizeFitter)} but no grid.");

    public override Insets Padding => Cells.Pad;
    public override float GetSpacing() => Cells.Gap.Along(GetAxis());

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform, Axis) = (true, Cells.Object.Rect!, Cells.Start.Other());
    }

    protected override float GetSizeAlongAxis(IReadOnlyList<ILayoutRoom> rooms)
    {
        if (rooms.Count == 0) return 0;
        int perLine = Cells.PerLine, lines = (rooms.Count + perLine - 1) / perLine;
        float length = Cells.Cell.Along(Axis), width = Cells.Cell.Along(Across), gap = Cells.Gap.Along(Across);
        float left = LayoutTransform.Size.Along(Across) - Padding.Along(Across) - Math.Min(perLine, rooms.Count) * (width + gap) + gap;
        float start = Padding.Start(Across) + MathF.Max(0, left) * Cells.Align.Share(Across) + width / 2;
        for (int i = 0; i < rooms.Count; i++)
            rooms[i].Center = PointAt(
                Padding.Start(Axis) + i / perLine * (length + GetSpacing()) + length / 2, start + i % perLine * (width + gap));
        return length * lines + GetSpacing() * (lines - 1) + Padding.Along(Axis);
    }
}

/// <summary>The fitter for the <see cref="FlowLayoutGroup"/> on the same object.</summary>
public sealed class FlowLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] FlowLayoutGroup? _layout;

    FlowLayoutGroup Flow =>
        _layout ??= Get<FlowLayoutGroup>()
            ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(FlowLayoutSizeFitter)} but no flowing group.");

    public override Insets Padding => Flow.Pad;
    public override float GetSpacing() => GetAxis() == Axis.Vertical ? Flow.SpacingY : Flow.SpacingX;

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform, Axis) = (true, Flow.Object.Rect!, Flow.StartAxis.Other());
    }

    protected override float GetSizeAlongAxis(IReadOnlyList<ILayoutRoom> rooms)
    {
        var lines = new FlowLines(LayoutTransform.Size.Along(Across), Across == Axis.Horizontal ? Flow.SpacingX : Flow.SpacingY);
        float at = Padding.Start(Axis), extent = 0;
        foreach (var one in rooms)
        {
            float length = one.Size.Along(Axis), width = one.Size.Along(Across);
            if (lines.Add(width)) (at, extent) = (at + extent + GetSpacing(), 0);
            extent = MathF.Max(extent, length);
            one.Center = PointAt(at + length / 2, Padding.Start(Across) + lines.Used - width / 2);
        }
        return at + extent + Padding.Along(Axis) - Padding.Start(Axis);
    }
}

/// <summary>Finds where the lines of a flowing group break.</summary>
struct FlowLines(float room, float gap)
{
    /// <summary>How much of the line is used.</summary>
    public float Used { get; private set; }

    /// <summary>Adds an item. Returns whether it begins a new line.</summary>
    public bool Add(float length)
    {
        float start = Used > 0 ? Used + gap : 0;
        bool breaks = start > 0 && start + length > room;
        Used = (breaks ? 0 : start) + length;
        return breaks;
    }
}
