namespace Engine;

/// <summary>What a rectangle asks for along one axis.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flex)
{
    public static LayoutSize Fixed(float size) => new(size, size, 0);
}

/// <summary>A component whose content has a size of its own: a text, a picture, a row.</summary>
public interface ILayoutSized
{
    LayoutSize Measure(Axis axis);
}

/// <summary>A component that places its children, or sizes its own rectangle.</summary>
public interface ILayoutPlacer
{
    void Place(Axis axis);
}

/// <summary>Lays out trees of rectangles: widths first, because the heights of texts follow from them.</summary>
public static class Layout
{
    /// <summary>Lays out at once what is at and below a rectangle.</summary>
    public static void Rebuild(UiRect rect)
    {
        Place(rect, Axis.Horizontal);
        Place(rect, Axis.Vertical);
    }

    /// <summary>
    /// To be called when something has changed at a rectangle to which rows, columns or fitters above or below it may have to react.
    /// </summary>
    internal static void Changed(UiRect rect)
    {
        if (rect.Object is { Scene: not null }) LayoutQueue.Current.Add(rect);
    }

    public static LayoutSize Measure(UiRect rect, Axis axis)
    {
        var own = Own(rect, axis);
        return rect.Parts.Item is { Enabled: true } item ? item.Apply(axis, own) : own;
    }

    static LayoutSize Own(UiRect rect, Axis axis)
    {
        if (rect.Wants(axis)) return new(0, 0, 1);
        float wanted = rect.WantedSize.Along(axis);
        return wanted > 0 ? LayoutSize.Fixed(wanted) : Content(rect, axis);
    }

    /// <summary>What the components of the rectangle need, whatever was written as its size.</summary>
    internal static LayoutSize Content(UiRect rect, Axis axis)
    {
        var most = default(LayoutSize);
        foreach (var sized in rect.Parts.Sized)
        {
            if (sized is Behaviour { Enabled: false }) continue;
            var size = sized.Measure(axis);
            most = new(MathF.Max(most.Min, size.Min), MathF.Max(most.Preferred, size.Preferred), MathF.Max(most.Flex, size.Flex));
        }
        return most;
    }

    /// <summary>Lays out a rectangle and all below it along one axis. Its own size comes first, since the children share that.</summary>
    static void Place(UiRect rect, Axis axis)
    {
        if (!rect.Object.Active) return;
        var parts = rect.Parts;
        foreach (var fitter in parts.Fitters)
        {
            if (fitter is not Behaviour { Enabled: false }) fitter.Place(axis);
        }
        if (parts.Layout is { Enabled: true } layout) layout.Place(axis);
        for (int i = 0; i < rect.Count; i++)
        {
            if (rect[i] is UiRect child) Place(child, axis);
        }
    }
}
