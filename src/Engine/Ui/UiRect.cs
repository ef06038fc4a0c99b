namespace Engine;

/// <summary>A rectangle that is anchored to that of its parent. Sizes are canvas units, only Position is in window pixels.</summary>
public sealed partial class UiRect : Transform
{
    static readonly Vector2 Middle = new(0.5f);

    Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchoredPosition, _sizeDelta, _tied;
    Rect _rect;
    Canvas? _canvas;
    RectParts? _parts;
    int _canvasVersion = -1;
    bool _formKnown;

    [Wire]
    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }
    [Wire]
    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }
    [Wire]
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }
    [Wire]
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value) return;
            _anchoredPosition = value;
            Slid();
        }
    }
    [Wire]
    public Vector2 SizeDelta { get => _sizeDelta; set => Change(ref _sizeDelta, value); }

    /// <summary>The size that content or code has set. A row or column changes the size itself, but goes on asking for this one.</summary>
    internal Vector2 WantedSize { get; private set; }
    internal bool WantsWidth { get; private set; }
    internal bool WantsHeight { get; private set; }
    internal bool Wants(Axis axis) => axis == Axis.Horizontal ? WantsWidth : WantsHeight;

    /// <summary>How far the children are moved down, while this is a button that is pressed.</summary>
    internal float PressDepth
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Slid();
        }
    }

    /// <summary>Whether the rectangle is put on whole pixels, so that all below it moves as one while it scrolls.</summary>
    internal bool Snaps { get; set; }

    public Vector2 Size => Rect.Size;

    /// <summary>The rectangle in its own space, where the pivot is at (0, 0).</summary>
    public Rect Rect
    {
        get
        {
            if (!_formKnown) Form();
            return _rect;
        }
    }

    /// <summary>The nearest canvas at or above this object.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (_canvasVersion == Version) return _canvas;
            _canvas = Parts.Canvas ?? (Parent as UiRect)?.Canvas;
            _canvasVersion = Version;
            return _canvas;
        }
    }

    internal RectParts Parts => _parts is { } known && known.Changes == Object.Changes ? known : _parts = new(Object);

    public override Vector3 LocalPosition
    {
        get => Parent is UiRect parent ? new(PlaceIn(parent), base.LocalPosition.Z) : base.LocalPosition;
        set
        {
            if (Parent is UiRect) AnchoredPosition = new Vector2(value.X, value.Y) - Tied;
            base.LocalPosition = value;
        }
    }

    /// <summary>The position in the parent's space, before it is put on whole pixels.</summary>
    internal Vector2 Place => Tied + _anchoredPosition;

    Vector2 PlaceIn(UiRect parent)
    {
        var place = Place;
        place.Y -= parent.PressDepth;
        if (!Snaps || parent.Plane.M11 is not (> 0 and var scale)) return place;
        return new(MathF.Round(place.X * scale) / scale, MathF.Round(place.Y * scale) / scale);
    }

    /// <summary>The point of the parent's space that the anchored position counts from.</summary>
    Vector2 Tied
    {
        get
        {
            if (!_formKnown) Form();
            return _tied;
        }
    }

    /// <summary>
    /// Computes the rectangle. In a template it isn't kept, because a template isn't told when its root is put into another one.
    /// </summary>
    void Form()
    {
        _formKnown = Object.Scene != null;
        var size = _sizeDelta;
        if (Parent is UiRect { Rect: var above })
        {
            size += above.Size * (_anchorMax - _anchorMin);
            _tied = above.Min + above.Size * Vector2.Lerp(_anchorMin, _anchorMax, _pivot);
        }
        _rect = new(-size * _pivot, size);
    }

    /// <summary>
    /// Forgets the computed rectangle, and those of all objects below. If this one is not known, none of those is, either.
    /// </summary>
    void InvalidateRect()
    {
        if (!_formKnown) return;
        _formKnown = false;
        for (int i = 0; i < Count; i++) (this[i] as UiRect)?.InvalidateRect();
    }

    /// <summary>Sets the size along one axis and keeps the anchors.</summary>
    public void SetSize(Axis axis, float size)
    {
        float tied = Parent is UiRect parent ? (parent.Size * (_anchorMax - _anchorMin)).Along(axis) : 0;
        SizeDelta = _sizeDelta.With(axis, size - tied);
    }

    /// <summary>Sets the size along one axis for a fitter. <see cref="WantedSize"/> stays as it is.</summary>
    internal void Fit(Axis axis, float size)
    {
        float tied = Parent is UiRect parent ? (parent.Size * (_anchorMax - _anchorMin)).Along(axis) : 0;
        if (MathF.Abs(_sizeDelta.Along(axis) - (size - tied)) < 0.01f) return;
        _sizeDelta = _sizeDelta.With(axis, size - tied);
        Moved();
    }

    /// <summary>Where a row, column or grid puts its child, from the upper left corner along one axis.</summary>
    internal void Put(Axis axis, float start, float size)
    {
        float anchor = axis == Axis.Horizontal ? 0 : 1, sign = axis == Axis.Horizontal ? 1 : -1;
        float pivot = axis == Axis.Horizontal ? _pivot.X : 1 - _pivot.Y, position = sign * (start + size * pivot);
        if (_anchorMin.Along(axis) == anchor && _anchorMax.Along(axis) == anchor
            && _sizeDelta.Along(axis) == size && _anchoredPosition.Along(axis) == position) return;
        _anchorMin = _anchorMin.With(axis, anchor);
        _anchorMax = _anchorMax.With(axis, anchor);
        _sizeDelta = _sizeDelta.With(axis, size);
        _anchoredPosition = _anchoredPosition.With(axis, position);
        Moved();
    }

    void Change(ref Vector2 place, Vector2 value)
    {
        if (place == value) return;
        place = value;
        WantedSize = _sizeDelta;
        (WantsWidth, WantsHeight) = (_anchorMin.X != _anchorMax.X, _anchorMin.Y != _anchorMax.Y);
        Moved();
        Layout.Changed(this);
    }

    protected override void Moved()
    {
        InvalidateRect();
        Slid();
    }

    /// <summary>To be called when the rectangle has moved together with everything below it.</summary>
    void Slid()
    {
        Carried();
        Touch();
    }

    /// <summary>Counts changes of what is drawn at or below this rectangle. Movements of the rectangles above it don't count.</summary>
    internal int ContentVersion { get; private set; }

    /// <summary>Makes sure that the rectangle is drawn again.</summary>
    internal void Touch()
    {
        for (var at = this; at != null; at = at.Parent as UiRect) at.ContentVersion++;
        if (Canvas is { } canvas) canvas.Root.Picture.Changed = true;
    }

    internal DrawnBranch Branch => field ??= new();

    protected override void ChildrenChanged()
    {
        Layout.Changed(this);
        Touch();
    }

    internal override void Wake() => Shown();
    internal override void Sleep() => Shown();

    void Shown()
    {
        Layout.Changed(this);
        Touch();
    }
}
