namespace Engine;

/// <summary>Places the children of its object; what they say about their own place then means nothing.</summary>
public abstract class LayoutGroup : Behaviour, ILayoutSized, ILayoutPlacer
{
    readonly List<UiRect> _items = [];

    [Wire]
    public Insets Pad { get; set => Set(ref field, value); }

    /// <summary>Where the children stand when there is room left.</summary>
    [Wire]
    public Align Align { get; set => Set(ref field, value); }

    /// <summary>Whether the last child comes first.</summary>
    [Wire]
    public bool Reverse { get; set => Set(ref field, value); }

    public abstract LayoutSize Measure(Axis axis);
    public abstract void Place(Axis axis);

    /// <summary>The children that take room, in the order in which they stand. The list is used again by the next call.</summary>
    protected List<UiRect> Items
    {
        get
        {
            _items.Clear();
            for (int i = 0; i < Transform.Count; i++)
            {
                var child = Transform[Reverse ? Transform.Count - 1 - i : i];
                if (child is UiRect rect && child.Object.Active && TakesRoom(rect.Parts)) _items.Add(rect);
            }
            return _items;
        }
    }

    static bool TakesRoom(RectParts parts)
    {
        if (parts.Item is { Enabled: true, Ignore: true }) return false;
        foreach (var graphic in parts.Graphics)
        {
            if (graphic is { Optional: true, Empty: true }) return false;
        }
        return true;
    }

    protected static void Put(UiRect child, Axis axis, float start, float size)
    {
        float shift = child.Parts.Item is { Enabled: true } item ? item.Shift.Along(axis) : 0;
        child.Put(axis, axis == Axis.Horizontal ? start + shift : start - shift, size);
    }

    protected void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        Changed();
    }

    protected void Changed()
    {
        if (Object?.Rect is { } rect) Layout.Changed(rect);
    }

    protected internal override void WhenEnabled() => Changed();
    protected internal override void WhenDisabled() => Changed();
}
