using System.Collections;
using System.Numerics;
using Corvane.Common.Utils;
using Utils.Layout.VirtualLayout.Animations;

namespace Utils.Layout.VirtualLayout;

/// <summary>
/// A long list that shows only what is in sight. Each item has an empty rectangle in the scrolled content that keeps its place;
/// what shows it comes from a pool, stands beside the content and follows that place.
/// </summary>
public sealed partial class DynamicVirtualLayout<TData> : DynamicVirtualLayout, IReadOnlyList<TData>
{
    [Wire] UiRect _content = null!;
    [Wire] UiRect _viewport = null!;
    [Wire] ScrollView _scrollRect = null!;
    [Wire] UiRect? _unusedPivotsParent;
    [Wire] LayoutSizeFitter _sizeFitter = null!;

    /// <summary>Specifies whether scrolled position should be retained when a new element is added.</summary>
    [Wire] bool _retainScroll;

    /// <summary>How far beyond the viewport items are kept, in canvas units.</summary>
    [Wire] float _cullTolerance;
    [Wire] VisualsHandler<TData> _visualsHandler = new();

    readonly AnimationsHandler<TData> _animations = new();
    readonly LayoutContext<TData> _context = new();
    readonly Queue<UiRect> _unusedPivots = new();
    bool _unplaced;

    /// <summary>An item has gone for good.</summary>
    public event Action<TData>? OnRemoved;

    public ScrollView ScrollRect => _scrollRect;
    public UiRect ContentTransform => _content;
    public Vector2 ScrollPosition => _content.AnchoredPosition;
    public Vector2 ContentSize => _content.Size;
    public Vector2 ViewportSize => _viewport.Size;
    public Insets Padding => _sizeFitter.Padding;
    public IEnumerable<TData> VisibleElements => _context.VisualizedElements.Select(static element => element.Data);

    public int Count => _context.Data.Count;
    public TData this[int index] => _context.Data[index];
    public IEnumerator<TData> GetEnumerator() => _context.Data.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>May be called each time the list is shown: it forgets listeners and content.</summary>
    public void Init(GameObjectPool pool, IComparer<TData>? comparer = null, IEqualityComparer<TData>? equalityComparer = null)
    {
        var parent = _scrollRect.Viewport.Object;
        _visualsHandler.Init(parent, pool);
        _context.Init(comparer, equalityComparer, new(_viewport, _content, _cullTolerance));
        _animations.Init(_context, RemoveElement);
        OnRemoved = null;
        CreateDispatcher(parent);
        Clear();
    }

    public void OverridePrefabs(IEnumerable<Component> prefabs) => _visualsHandler.OverridePrefabs(prefabs);
    public void Prewarm() => _visualsHandler.Prewarm();

    /// <summary>Counts from the next Init.</summary>
    public void SetScrollRect(ScrollView scrollRect) => _scrollRect = scrollRect;
    public void SetViewport(UiRect viewport) => _viewport = viewport;

    public bool IsValidElement(TData data) => _visualsHandler.HasVisualFor(data);

    public override void Update()
    {
        _animations.AnimateRemoved();
        PlacePivots();
        CheckVisibility();
        _animations.AnimateAdded();
        _animations.AnimateReordered();
        PlacePivots();
        UpdatePositions();
    }

    /// <summary>New places are known before anything is shown at them.</summary>
    void PlacePivots()
    {
        if (!_unplaced) return;
        _unplaced = false;
        _sizeFitter.ForceRebuild();
    }

    void Resize()
    {
        _sizeFitter.RecalculateSize();
        _unplaced = true;
    }

    void CheckVisibility()
    {
        if (!_context.VisibilityTester.IsValid()) return;
        _context.VisibilityTester.Init();
        bool resized = false;
        foreach (var element in _context.Elements)
        {
            bool visible = _context.VisibilityTester.IsRectVisible(element.Pivot);
            if (visible && element.Visual == null)
            {
                AssignVisual(element);
                resized |= UpdatePivotSize(element.Pivot, element.Visual);
            }
            else if (!visible && element.Visual != null) ReturnVisual(element);
        }
        if (resized) Resize();
    }

    void UpdatePositions()
    {
        foreach (var element in _context.VisualizedElements)
        {
            if (!element.AnimationData.IsAnimatingPosition) element.Visual!.Component.Transform.Position = element.Pivot.Position;
        }
    }

    void AssignVisual(LayoutElementData<TData> element)
    {
        element.Visual = _visualsHandler.GetVisual(element.Data, OnElementSizeChanged);
        if (element.Visual == null) return;
        element.AnimationController = element.Visual.Component.Get<AnimationController>();
        element.AnimationController?.Init(_animations, element.AnimationData);
        _context.VisualizedElements.Add(element);
    }

    void ReturnVisual(LayoutElementData<TData> element)
    {
        if (element.Visual == null) return;
        _animations.Stop(element);
        if (element.AnimationController.Alive()) element.AnimationController.Clear();
        _visualsHandler.ReturnVisual(element.Visual, element.Data);
        _context.VisualizedElements.Remove(element);
        element.RemoveVisual();
    }

    static bool UpdatePivotSize(UiRect pivot, IVirtualLayoutElement<TData>? visual)
    {
        if (visual?.Component.Object.Rect is not { } rect || Vector2.DistanceSquared(rect.Size, pivot.Size) < 1e-10f) return false;
        pivot.SizeDelta = rect.Size;
        return true;
    }

    void OnElementSizeChanged(TData data, Vector2 size)
    {
        if (GetIndexOf(data) is not (>= 0 and var index)) return;
        _context.Elements[index].Pivot.SizeDelta = size;
        Resize();
    }

    UiRect GetPivot(TData data, int index)
    {
        if (!_unusedPivots.TryDequeue(out var pivot)) pivot = new SceneObject("Pivot", _content).Rect!;
        pivot.SetParent(_content);
        pivot.SiblingIndex = index;
        (pivot.Position, pivot.LocalScale) = (default, Vector3.One);
        pivot.SizeDelta = _visualsHandler.GetSize(data);
        return pivot;
    }

    void ReleasePivot(UiRect pivot)
    {
        if (!_unusedPivotsParent.Alive()) _unusedPivotsParent = new SceneObject("UnusedPivots", _viewport).Rect!;
        pivot.SetParent(_unusedPivotsParent);
        _unusedPivots.Enqueue(pivot);
    }
}
