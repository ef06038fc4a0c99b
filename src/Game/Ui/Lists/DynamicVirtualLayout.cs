using System.Collections;
using Utils.Layout.VirtualLayout.Animations;

namespace Utils.Layout.VirtualLayout;

/// <summary>
/// A scrolled list that creates visuals only for the items in view, so that ten thousand items take no more time than twenty. Each item has
/// a place in the scrolled content; its visual comes from a pool, has another parent, and follows that place.
/// </summary>
public sealed partial class DynamicVirtualLayout<TData> : DynamicVirtualLayout, IReadOnlyList<TData>
{
    const int FramesToFill = 4;

    [Wire] UiRect _content = null!;

    /// <summary>Set by code if they are not in the list's template; see <see cref="SetScrollRect"/>.</summary>
    [Wire] UiRect? _viewport;
    [Wire] ScrollView? _scrollRect;
    [Wire] LayoutSizeFitter _sizeFitter = null!;

    /// <summary>Specifies whether scrolled position should be retained when a new element is added.</summary>
    [Wire] bool _retainScroll;

    /// <summary>
    /// Whether the items behind a removed item move up, and a new item takes the place at the end. Full rows of cards then never spill into
    /// a new row.
    /// </summary>
    [Wire] bool _closesUp;

    /// <summary>How far beyond the viewport items are kept, in canvas units.</summary>
    [Wire] float _cullTolerance;

    [Wire] VisualsHandler<TData> _visualsHandler = new();

    readonly AnimationsHandler<TData> _animations = new();
    readonly LayoutContext<TData> _context = new();
    Vector2 _placedIn;

    /// <summary>
    /// How far the content was scrolled back in this frame. Items that come into view because of that glide in with the others.
    /// </summary>
    Vector2 _cameBack;
    float _longest;
    bool _unplaced, _isNew;

    /// <summary>The number of frames left over which the first visuals may be spread while the popup opens; 0 afterwards.</summary>
    int _framesToFill;

    /// <summary>Raised when an item has been removed, after its animation.</summary>
    public event Action<TData>? OnRemoved;

    public ScrollView ScrollRect => _scrollRect!;
    public UiRect ContentTransform => _content;
    public Vector2 ScrollPosition => _content.AnchoredPosition;
    public Vector2 ContentSize
    {
        get
        {
            PlaceItems();
            return _content.Size;
        }
    }

    public Vector2 ViewportSize => _viewport!.Size;
    public Insets Padding => _sizeFitter.Padding;
    public float Spacing => _sizeFitter.GetSpacing();
    public IEnumerable<TData> VisibleElements => _context.VisualizedElements.Select(static element => element.Data);

    public int Count => _context.Data.Count;
    public TData this[int index] => _context.Data[index];
    public IEnumerator<TData> GetEnumerator() => _context.Data.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Starts with an empty list. It may be called again each time the list is shown; listeners and content are discarded.
    /// </summary>
    public void Init(GameObjectPool pool, IComparer<TData>? comparer = null, IEqualityComparer<TData>? equalityComparer = null)
    {
        _visualsHandler.Init(pool);
        _context.Init(comparer, equalityComparer, new(_viewport, _content, _cullTolerance));
        _animations.Init(_context, RemoveElement);
        (OnRemoved, _isNew, _framesToFill) = (null, true, FramesToFill);
        CreateDispatcher(ScrollRect.Viewport.Object);
        Clear();
    }

    public void OverridePrefabs(IEnumerable<Component> prefabs) => _visualsHandler.OverridePrefabs(prefabs);
    public void Prewarm() => _visualsHandler.Prewarm();

    /// <summary>Creates rows in the pool in advance, for a popup that is created before it is opened.</summary>
    public void FillPool(GameObjectPool pool, int count) => _visualsHandler.FillPool(pool, count);

    /// <summary>Takes effect with the next Init.</summary>
    public void SetScrollRect(ScrollView scrollRect) => _scrollRect = scrollRect;
    public void SetViewport(UiRect viewport) => _viewport = viewport;

    /// <summary>
    /// Gives the content the size of all items at once. This is for a list that is only a part of what scrolls. The content must already
    /// have its width.
    /// </summary>
    public void RecalculateSize() => PlaceItems();

    public bool IsValidElement(TData data) => _visualsHandler.HasVisualFor(data);

    public override void Update()
    {
        _animations.AnimateRemoved();
        PlaceItems();
        CheckVisibility();
        PlaceItems();                                                    // the new visuals may have other sizes than was assumed
        if (_isNew && (_context.VisualizedElements.Count > 0 || Count == 0))
        {
            _isNew = false;
            // the first items appear together with the list, only later ones by themselves
            _context.AddedElements.Clear();
        }
        _animations.AnimateAdded();
        _animations.AnimateReordered();
        UpdatePositions();
        _cameBack = default;
    }

    /// <summary>
    /// Arranges the items if one was added, removed or resized, or if the content has another size because of the window's.
    /// </summary>
    void PlaceItems()
    {
        if (!_unplaced && _content.Size == _placedIn) return;
        _unplaced = false;
        var across = _sizeFitter.GetAxis().Other();
        float width = _placedIn.Along(across);
        _sizeFitter.Arrange(_context.Elements.FindAll(static element => !element.IsReplaced));
        _placedIn = _content.Size;
        _longest = 0;
        foreach (var element in _context.Elements) _longest = MathF.Max(_longest, element.Size.Along(_sizeFitter.Axis));
        bool glides = _placedIn.Along(across) == width, slides = glides && _context.VisualizedElements.Count > 0 && ComeBack();
        foreach (var element in _context.VisualizedElements)
        {
            if (MovePivot(element) && glides || slides) Reorder(element);
        }
    }

    /// <summary>Scrolls back to the end if the content has become shorter than it is scrolled. Returns whether it did.</summary>
    bool ComeBack()
    {
        if (_content != ScrollRect.Content) return false;                // the list is only a part of what scrolls
        var axis = _sizeFitter.GetAxis();
        float scrolled = _content.AnchoredPosition.Along(axis), most = MathF.Max(0, (_content.Size - ViewportSize).Along(axis));
        if (MathF.Abs(scrolled) <= most + 1) return false;
        float end = MathF.CopySign(most, scrolled);
        _content.AnchoredPosition = _content.AnchoredPosition.With(axis, end);
        _cameBack = _cameBack.With(axis, _cameBack.Along(axis) + end - scrolled);
        return true;
    }

    void Reorder(LayoutElementData<TData> element)
    {
        if (element.AnimationData!.IsPlaced) _context.ReorderedElements.Add(element);
    }

    void CheckVisibility()
    {
        if (!_context.VisibilityTester.IsValid()) return;
        _context.VisibilityTester.Init();
        ReturnUnseen();
        using var loan = ListPool<LayoutElementData<TData>>.Get(out var unshown);
        FindUnshown(unshown);
        int count = TakeShare(unshown.Count);
        for (int i = 0; i < count; i++) AssignVisual(unshown[i], i);
    }

    /// <summary>
    /// Returns how many of the items that have come into view get their visuals in this frame. While the popup fades in, the lower ones can
    /// follow some frames later without anybody noticing; creating all of them in the frame of the click would make that a long one.
    /// </summary>
    int TakeShare(int unshown)
    {
        if (unshown == 0 && !_isNew) _framesToFill = 0;
        if (_framesToFill == 0 || unshown == 0) return unshown;
        if (ScrollRect.GetInParents<Popup>() is not { State: PopupState.Opening }) _framesToFill = 1;
        return (unshown + _framesToFill - 1) / _framesToFill--;
    }

    void FindUnshown(List<LayoutElementData<TData>> unshown)
    {
        var (elements, tester, corner) = (_context.Elements, _context.VisibilityTester, Corner);
        bool upright = _sizeFitter.Axis == Axis.Vertical;
        float from = upright ? corner.Y - tester.Max.Y : tester.Min.X - corner.X;
        float to = upright ? corner.Y - tester.Min.Y : tester.Max.X - corner.X;
        for (int i = FirstBehind(from - _longest); i < elements.Count && MiddleOf(elements[i]) <= to + _longest; i++)
        {
            if (elements[i].Visual == null && IsVisible(elements[i])) unshown.Add(elements[i]);
        }
    }

    /// <summary>Returns the index of the first item whose centre is at least this far from the start of the content.</summary>
    int FirstBehind(float start)
    {
        int low = 0, high = _context.Elements.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (MiddleOf(_context.Elements[middle]) < start) low = middle + 1;
            else high = middle;
        }
        return low;
    }

    float MiddleOf(LayoutElementData<TData> element) => _sizeFitter.Axis == Axis.Vertical ? -element.Center.Y : element.Center.X;

    void ReturnUnseen()
    {
        using var loan = ListPool<LayoutElementData<TData>>.Get(out var unseen);
        foreach (var element in _context.VisualizedElements)
        {
            if (!IsVisible(element)) unseen.Add(element);
        }
        foreach (var element in unseen) ReturnVisual(element);
    }

    bool IsVisible(LayoutElementData<TData> element) =>
        _context.VisibilityTester.IsVisible(new(Corner + element.Center - element.Size / 2, element.Size));

    /// <summary>The upper left corner of the content, from which the items' places are measured.</summary>
    Vector2 Corner => new(_content.Rect.Min.X, _content.Rect.Max.Y);
}
