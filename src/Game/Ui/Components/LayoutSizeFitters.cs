namespace Corvane.Common.Utils;

/// <summary>Beside a row or a column.</summary>
public sealed class SimpleLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] LineLayout? _layout;

    LineLayout Line => _layout ??= Get<LineLayout>() ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(SimpleLayoutSizeFitter)} but no row or column.");

    public override Insets Padding => Line.Pad;
    public override float GetSpacing() => Line.Gap;

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform, Axis) = (true, Line.Object.Rect!, Line.Main);
    }

    protected override float GetSizeAlongAxis(List<Rect> rects)
    {
        if (rects.Count == 0) return 0;
        float size = Padding.Along(Axis) + GetSpacing() * (rects.Count - 1);
        foreach (var rect in rects) size += Along(rect.Size, Axis);
        return size;
    }
}

/// <summary>Beside a grid; only the number of its children counts.</summary>
public sealed class GridLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] Grid? _layout;

    Grid Cells => _layout ??= Get<Grid>() ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(GridLayoutSizeFitter)} but no grid.");

    public override Insets Padding => Cells.Pad;
    public override float GetSpacing() => Along(Cells.Gap, GetAxis());

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform) = (true, Cells.Object.Rect!);
        Axis = Cells.Start == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal;
    }

    protected override float GetSizeAlongAxis(List<Rect> rects)
    {
        if (rects.Count == 0) return 0;
        int lines = (rects.Count + Cells.PerLine - 1) / Cells.PerLine;
        return Along(Cells.Cell, Axis) * lines + GetSpacing() * (lines - 1) + Padding.Along(Axis);
    }
}

/// <summary>Beside a group whose lines break where they are full.</summary>
public sealed class FlowLayoutSizeFitter : LayoutSizeFitter
{
    [Wire] FlowLayoutGroup? _layout;

    FlowLayoutGroup Flow => _layout ??= Get<FlowLayoutGroup>() ?? throw new InvalidOperationException($"{Object.Path} has a {nameof(FlowLayoutSizeFitter)} but no flowing group.");

    public override Insets Padding => Flow.Pad;
    public override float GetSpacing() => GetAxis() == Axis.Vertical ? Flow.SpacingY : Flow.SpacingX;

    protected override void Init()
    {
        if (Initialized) return;
        (Initialized, LayoutTransform) = (true, Flow.Object.Rect!);
        Axis = Flow.StartAxis == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal;
    }

    protected override float GetSizeAlongAxis(List<Rect> rects)
    {
        var across = Axis == Axis.Vertical ? Axis.Horizontal : Axis.Vertical;
        var lines = new FlowLines(Along(LayoutTransform.Size, across), across == Axis.Horizontal ? Flow.SpacingX : Flow.SpacingY);
        float size = Padding.Along(Axis), extent = 0;
        foreach (var rect in rects)
        {
            if (lines.Add(Along(rect.Size, across)))
            {
                size += extent + GetSpacing();
                extent = 0;
            }
            extent = MathF.Max(extent, Along(rect.Size, Axis));
        }
        return size + extent;
    }
}

/// <summary>Finds where the lines of a flowing group break.</summary>
struct FlowLines(float room, float gap)
{
    /// <summary>How much of the line is used.</summary>
    public float Used { get; private set; }

    /// <summary>Whether the item begins a new line.</summary>
    public bool Add(float length)
    {
        float start = Used > 0 ? Used + gap : 0;
        bool breaks = start > 0 && start + length > room;
        Used = (breaks ? 0 : start) + length;
        return breaks;
    }
}
