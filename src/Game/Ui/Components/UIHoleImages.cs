namespace Hollowmere.Ui;

/// <summary>A dark veil over everything but a rounded rectangle around an object, to draw the player's eye to that object.</summary>
public sealed class UIRoundedHoleImage : Graphic
{
    [Wire]
    public UiRect? TargetRect { get; set => Set(ref field, value); }

    /// <summary>How much larger the hole is, on each side.</summary>
    [Wire]
    public int InflateSize { get; set => Set(ref field, value); }
    [Wire]
    public int RoundingRadius { get; set => Set(ref field, value); } = 16;

    /// <summary>How long the hole takes to close around one object, and to open around the next, in seconds.</summary>
    const float SwitchTime = 0.13f;

    /// <summary>
    /// How far a picture on the edge of the object or its marker, such as a badge, may stand out and still be left bright, in canvas units.
    /// </summary>
    const float Overhang = 30;

    Color? _full;

    /// <summary>
    /// The object that the hole is around. If that disappears, the hole stays where it was last seen until it has closed.
    /// </summary>
    UiRect? _shown;
    Rect _hole;

    /// <summary>The hole's corner radius: <see cref="RoundingRadius"/>, or that of the object if it is larger.</summary>
    float _rounding;
    float _open;
    bool _isNew;

    bool IsSeen => _shown == TargetRect && _shown.Alive();

    /// <summary>Lightens this veil while another veil takes its place, so that both together stay as dark as one.</summary>
    /// <param name="share">How far the other veil has faded in, from 0 to 1.</param>
    public void FadeAgainst(float share)
    {
        var full = _full ??= Color;
        Color = full.Fade((1 - share) / (1 - share * full.A));
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _isNew = true;
    }

    protected override void EveryFrameLate()
    {
        if (_isNew) return;
        float step = Clock.Delta / SwitchTime, open = Math.Clamp(_open + (IsSeen ? step : -step), 0, 1);
        if (open == 0) _shown = TargetRect;
        if (open == _open) return;
        _open = open;
        Redraw();
    }

    protected override void Build(UiMesh mesh)
    {
        if (_isNew) (_isNew, _shown, _open) = (false, TargetRect, TargetRect.Alive() ? 1 : 0);   // at first, the hole is open already
        if (IsSeen)
            (_hole, _rounding) = (BoundsOf(_shown!).Grown(InflateSize), MathF.Max(RoundingRadius, _shown!.Get<Image>()?.Corner ?? 0));
        if (_open == 0)
        {
            mesh.Box(Rect.Rect, 0, Ink, Ink);
            return;
        }
        mesh.Hole(Rect.Rect, _hole, _rounding, Ink);
        if (_open < 1) mesh.Box(_hole, _rounding, Ink.Fade(1 - _open), Ink.Fade(1 - _open));
    }

    Rect BoundsOf(UiRect target)
    {
        var bounds = PlaceOf(target);
        return Include(target.GetInParents<Marker>()?.Object.Rect ?? target, bounds.Grown(Overhang), bounds);
    }

    /// <summary>Enlarges the bounds by the visible pictures below an object, if they lie within the limits.</summary>
    Rect Include(UiRect above, Rect limits, Rect bounds)
    {
        foreach (var child in above)
        {
            if (child is not UiRect part || !part.Object.Active) continue;
            if (part.Object.Get<Image>() is { Enabled: true, Color.A: > 0 } && PlaceOf(part) is var place
                && limits.Contains(place.Min) && limits.Contains(place.Max))
            {
                var corner = Vector2.Min(bounds.Min, place.Min);
                bounds = new(corner, Vector2.Max(bounds.Max, place.Max) - corner);
            }
            bounds = Include(part, limits, bounds);
        }
        return bounds;
    }

    Rect PlaceOf(UiRect target)
    {
        Vector3 low = Rect.ToLocal(target.ToWorld(new(target.Rect.Min, 0))), high = Rect.ToLocal(target.ToWorld(new(target.Rect.Max, 0)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
