namespace Hollowmere.Ui;

/// <summary>Covers everything but a rounded rectangle around an object, to draw the eye to that.</summary>
public sealed class UIRoundedHoleImage : Graphic
{
    [Wire]
    public UiRect? TargetRect { get; set => Set(ref field, value); }

    /// <summary>How much larger the hole is, on each side.</summary>
    [Wire]
    public int InflateSize { get; set => Set(ref field, value); }
    [Wire]
    public int RoundingRadius { get; set => Set(ref field, value); } = 16;

    Color? _full;

    /// <summary>Where another veil takes the place of this one, both together stay as dark as one.</summary>
    /// <param name="share">How much of the other is there, from 0 to 1.</param>
    public void GiveWay(float share)
    {
        var full = _full ??= Color;
        Color = full.Fade((1 - share) / (1 - share * full.A));
    }

    protected override void Build(UiMesh mesh)
    {
        if (!TargetRect.Alive())
        {
            mesh.Box(Rect.Rect, 0, Ink, Ink);
            return;
        }
        Vector3 low = Rect.ToLocal(TargetRect.ToWorld(new(TargetRect.Rect.Min, 0)));
        Vector3 high = Rect.ToLocal(TargetRect.ToWorld(new(TargetRect.Rect.Max, 0)));
        var hole = new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        mesh.Hole(
            Rect.Rect, new(hole.X - InflateSize, hole.Y - InflateSize, hole.Width + 2 * InflateSize, hole.Height + 2 * InflateSize),
            RoundingRadius, Ink);
    }
}

/// <summary>Covers everything but a circle.</summary>
public sealed class UICircularHoleImage : Graphic
{
    /// <summary>From the upper left corner to the right and up.</summary>
    [Wire]
    public Int2 Center { get; set => Set(ref field, value); }
    [Wire]
    public int Radius { get; set => Set(ref field, value); }

    protected override void Build(UiMesh mesh)
    {
        float x = Rect.Rect.X + Center.X, y = Rect.Rect.Max.Y + Center.Y;
        mesh.Hole(Rect.Rect, new(x - Radius, y - Radius, 2 * Radius, 2 * Radius), Radius, Ink);
    }
}
