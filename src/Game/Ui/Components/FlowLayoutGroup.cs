namespace Corvane.Common.Utils;

/// <summary>Arranges children of any size one after another, and begins a new line when one is full.</summary>
public sealed class FlowLayoutGroup : LayoutGroup
{
    [Wire]
    public float SpacingX { get; set => Set(ref field, value); }
    [Wire]
    public float SpacingY { get; set => Set(ref field, value); }

    /// <summary>The direction of the lines: horizontal fills rows, vertical fills columns.</summary>
    [Wire]
    public Axis StartAxis { get; set => Set(ref field, value); }

    Axis Lines => StartAxis.Other();

    public override LayoutSize Measure(Axis axis)
    {
        float longest = 0, size = Walk(place: false, axis, ref longest);
        return LayoutSize.Fixed((axis == StartAxis ? longest : size) + Pad.Along(axis));
    }

    public override void Place(Axis axis)
    {
        float longest = 0;
        Walk(place: true, axis, ref longest);
    }

    /// <summary>Returns the extent of all lines together, and places the children if that is requested.</summary>
    float Walk(bool place, Axis axis, ref float longest)
    {
        if (Object.Rect is not { } own) return 0;
        float start = 0, extent = 0;
        var lines = new FlowLines(own.Size.Along(StartAxis), Gap(StartAxis));
        foreach (var item in Items)
        {
            float length = Layout.Measure(item, StartAxis).Preferred, high = Layout.Measure(item, Lines).Preferred;
            if (lines.Add(length)) (start, extent) = (start + extent + Gap(Lines), 0);
            (extent, longest) = (MathF.Max(extent, high), MathF.Max(longest, lines.Used));
            if (place)
                Put(item, axis, Pad.Start(axis) + (axis == StartAxis ? lines.Used - length : start), axis == StartAxis ? length : high);
        }
        return start + extent;
    }

    float Gap(Axis axis) => axis == Axis.Horizontal ? SpacingX : SpacingY;
}
