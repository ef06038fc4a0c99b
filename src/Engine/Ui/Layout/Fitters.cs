namespace Engine;

/// <summary>Makes its rectangle as large as what it holds: the text, the row, the picture.</summary>
public sealed class SizeFitter : Behaviour, ILayoutPlacer
{
    [Wire]
    public bool Width { get; set; } = true;
    [Wire]
    public bool Height { get; set; } = true;

    public void Place(Axis axis)
    {
        if (Object.Rect is { } rect && (axis == Axis.Horizontal ? Width : Height)) rect.Fit(axis, Layout.Content(rect, axis).Preferred);
    }
}

/// <summary>Keeps the shape of its rectangle: the height follows the width, or it takes as much of its parent as it can.</summary>
public sealed class AspectFitter : Behaviour, ILayoutPlacer
{
    public enum Way { HeightByWidth, WidthByHeight, Inside, Around }

    [Wire]
    public float Ratio { get; set; } = 1;
    [Wire]
    public Way Mode { get; set; }

    public void Place(Axis axis)
    {
        if (Object.Rect is not { } rect) return;
        if (Mode == Way.HeightByWidth && axis == Axis.Vertical) rect.Fit(axis, rect.Size.X / Ratio);
        else if (Mode == Way.WidthByHeight && axis == Axis.Horizontal) rect.Fit(axis, rect.Size.Y * Ratio);
        else if (Mode >= Way.Inside && rect.Parent is UiRect parent)
        {
            bool wide = parent.Size.X / parent.Size.Y > Ratio;               // the parent is wider than this shape
            float width = wide == (Mode == Way.Inside) ? parent.Size.Y * Ratio : parent.Size.X;
            rect.Fit(axis, axis == Axis.Horizontal ? width : width / Ratio);
        }
    }
}
