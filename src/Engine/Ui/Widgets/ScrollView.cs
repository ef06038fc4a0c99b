namespace Engine;

/// <summary>
/// Shows a part of larger content, which is scrolled by dragging and by the wheel, glides on, and springs back at its ends.
/// </summary>
public partial class ScrollView : Behaviour, IDragPrepare, IDragBegin, IDrag, IDragEnd, IScroll
{
    const float WheelStep = 140, Still = 1, SpringTime = 0.1f, GlideTime = 0.06f;

    Vector2 _offset, _seen, _glide;
    ScrollView? _outer;

    /// <summary>
    /// Whether the player has dragged the content since it last rested. Only then it springs back from beyond its ends: otherwise the
    /// content itself has changed, and is put in place at once.
    /// </summary>
    bool _pulled;

    [Wire]
    public UiRect Viewport { get; set; } = null!;
    [Wire]
    public UiRect Content { get; set; } = null!;

    [Wire]
    public bool Horizontal { get; set; }
    [Wire]
    public bool Vertical { get; set; } = true;

    /// <summary>Whether the content can be pulled beyond its ends.</summary>
    [Wire]
    public bool Elastic { get; set; } = true;

    /// <summary>The share of the content's speed that is left after a second; 0 stops it at once.</summary>
    [Wire]
    public float Inertia { get; set; } = 0.135f;

    /// <summary>The bar's track; the thumb moves in it.</summary>
    [Wire]
    public UiRect? Bar { get; set; }
    [Wire]
    public UiRect? Thumb { get; set; }

    [Wire]
    public Signal<Vector2> Changed { get; } = new();

    /// <summary>The speed of the content, in canvas units per second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Whether the player holds the content or its bar.</summary>
    public bool Dragging { get; internal set; }

    /// <summary>Where the content will be when it has come to the end of its glide.</summary>
    public Vector2 TargetPosition => Place + _glide;

    /// <summary>(0, 0) is the lower left end of the content, (1, 1) the upper right one.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(Share(Axis.Horizontal), Share(Axis.Vertical));
        set
        {
            SetShare(Axis.Horizontal, value.X);
            SetShare(Axis.Vertical, value.Y);
        }
    }

    public float HorizontalPosition { get => Share(Axis.Horizontal); set => SetShare(Axis.Horizontal, value); }
    public float VerticalPosition { get => Share(Axis.Vertical); set => SetShare(Axis.Vertical, value); }

    protected internal override void WhenCreated()
    {
        Content.Snaps = true;
        if (Bar != null && Thumb != null && Bar.GetInParents<ScrollView>() == this && Bar.GetInChildren<ScrollBar>(inactive: true) == null)
            ScrollBar.AddTo(Bar);
    }

    public void Stop() => Velocity = _glide = default;

    /// <summary>Scrolls smoothly by steps of the wheel; positive steps go to the right and up.</summary>
    public void Step(Vector2 steps) => ScrollTo(TargetPosition - Allowed(steps) * WheelStep);

    /// <param name="place">The content's new <see cref="TargetPosition"/>, which is limited to its ends.</param>
    public void ScrollTo(Vector2 place)
    {
        Velocity = default;
        _glide = place - Overscroll(place) - Place;
    }

    /// <summary>Whether an element is completely in view, up to a pixel.</summary>
    public bool Shows(UiRect one) =>
        Viewport.Around.Grown(Still) is var view && view.Contains(one.Around.Min) && view.Contains(one.Around.Max);

    /// <summary>Scrolls just far enough to show an element completely.</summary>
    public void Reveal(UiRect one)
    {
        var (view, box, scale) = (Viewport.Around, one.Around, Viewport.Plane.M11);
        var low = Vector2.Min(box.Min - view.Min, default);
        var high = Vector2.Max(box.Max - view.Max, default);
        var to = Place - Allowed(new(low.X != 0 ? low.X : high.X, high.Y != 0 ? high.Y : low.Y)) / scale;
        Stop();
        Place = to - Overscroll(to);
    }

    /// <summary>
    /// Scrolls so that the view begins with the element at this index, or with the last one before it that leaves no gap at the end.
    /// </summary>
    public void BeginWith(IReadOnlyList<UiRect> ones, int index)
    {
        while (index > 0 && Overscroll(StartOf(ones[index])) != default) index--;
        var to = PlaceOf(ones[index]);
        Stop();
        Place = to;
    }

    /// <summary>Returns where the content is when the view begins with this element, as far as the content goes.</summary>
    public Vector2 PlaceOf(UiRect one)
    {
        var place = StartOf(one);
        return place - Overscroll(place);
    }

    /// <summary>
    /// Returns the content's place for a view that begins with this element, with the same margin before it as the first element has.
    /// </summary>
    Vector2 StartOf(UiRect one)
    {
        var (view, box, whole) = (Viewport.Around, one.Around, Content.Around);
        var room = Content.Count > 0 ? Content[0].Object.Rect!.Around : whole;
        var way = new Vector2(box.Min.X - view.Min.X - (room.Min.X - whole.Min.X), box.Max.Y - view.Max.Y + (whole.Max.Y - room.Max.Y));
        return Place - Allowed(way) / Viewport.Plane.M11;
    }

    public void OnPrepareDrag(PointerEvent e) => Stop();

    public void OnBeginDrag(PointerEvent e)
    {
        _outer = OuterFor(e.Position - e.PressPosition);
        if (_outer != null) _outer.OnBeginDrag(e);
        else (Dragging, _pulled, _offset) = (true, true, Place);
    }

    public void OnDrag(PointerEvent e)
    {
        _outer?.OnDrag(e);
        if (!Dragging) return;
        var moved = Allowed(e.Delta / Viewport.WorldScale.X);
        _offset += moved;
        var beyond = Overscroll(_offset);
        Place = _offset - (Elastic ? new(Give(beyond.X, Viewport.Size.X), Give(beyond.Y, Viewport.Size.Y)) : beyond);
        if (Clock.Delta > 0) Velocity = Vector2.Lerp(Velocity, moved / Clock.Delta, MathF.Min(1, Clock.Delta * 15));
    }

    public void OnEndDrag(PointerEvent e)
    {
        _outer?.OnEndDrag(e);
        (_outer, Dragging) = (null, false);
    }

    /// <summary>Scrolls by the wheel. The wheel also moves a list that is only horizontal, unless that is inside a vertical one.</summary>
    public void OnScroll(PointerEvent e)
    {
        if (OuterFor(e.Scroll) is { } outer) outer.OnScroll(e);
        else Step(Vertical ? e.Scroll : new(-e.Scroll.Y - e.Scroll.X, 0));
    }

    /// <summary>
    /// Returns the scroll view around this one if only that one can scroll in this direction, otherwise null. This one can't if it shows
    /// its whole content.
    /// </summary>
    ScrollView? OuterFor(Vector2 way)
    {
        bool sideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        var hidden = ContentBox.Size - Viewport.Size;
        if (sideways ? Horizontal && hidden.X > Still : Vertical && hidden.Y > Still) return null;
        return Transform.Parent?.Object.GetInParents<ScrollView>() is { } outer && (sideways ? outer.Horizontal : outer.Vertical)
            ? outer
            : null;
    }
}
