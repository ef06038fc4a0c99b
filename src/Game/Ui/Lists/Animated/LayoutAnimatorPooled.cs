using Utils.Layout;

namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>
/// Shows a view for each item in a plain row, column or grid: new ones appear, removed ones disappear, and the others glide to their new
/// places. The layout places invisible placeholders, which the views follow. Changes take effect in the next frame.
/// </summary>
public sealed partial class LayoutAnimatorPooled<TComponent, TData> where TComponent : Component, ILayoutElementInitiator<TData> where TData : notnull
{
    /// <summary>All views. They are hidden while they aren't needed, and never destroyed.</summary>
    readonly List<VisualInstance> _visualInstances = [];

    readonly Dictionary<UiRect, VisualInstance> _activeVisualisations = [];
    readonly Map<UiRect, TData> _transformDataMap = new();

    /// <summary>The placeholders whose view appears with a motion if it is in sight from the beginning.</summary>
    readonly HashSet<UiRect> _newlyCreated = [];

    /// <summary>The views of removed items, which may still be disappearing.</summary>
    readonly HashSet<VisualInstance> _orphanVisualisations = [];

    readonly Queue<Action> _commandQueue = new();
    readonly float _cullTolerance;
    readonly bool _sortSlots;
    bool _dataRefreshRequired;

    /// <param name="virtualLayoutParent">The object with the layout.</param>
    /// <param name="prefab">The template of the views.</param>
    /// <param name="stopAtAnimations">Whether the views keep their places, and can't be clicked, while one appears or disappears.</param>
    /// <param name="cullTolerance">How far outside the object around the layout a view is still shown; below 0 all are.</param>
    /// <param name="sortSlots">Whether the views are drawn in the order of the items.</param>
    public LayoutAnimatorPooled(
        Transform virtualLayoutParent, TComponent prefab, bool stopAtAnimations = true, float cullTolerance = 0, bool sortSlots = false)
    {
        (VirtualLayoutParent, Prefab, _cullTolerance, _sortSlots) = (virtualLayoutParent, prefab, cullTolerance, sortSlots);
        Viewport = (UiRect)virtualLayoutParent.Parent!;
        VisualParent = LayoutPlaces.CreateVisualParent(virtualLayoutParent);
        InteractionBehaviour = virtualLayoutParent.Object.GetInParents<LayoutAnimatorInteractionBehaviour>()
            ?? (virtualLayoutParent.Object.GetInParents<ScrollView>()?.Object ?? virtualLayoutParent.Object)
                .Add<LayoutAnimatorInteractionBehaviour>();
        InteractionBehaviour.SetUpdateAction(Update);
        if (stopAtAnimations) InteractionBehaviour.SetAnimationCheckFunction(IsAnyAnimationActive);
    }

    public LayoutAnimatorInteractionBehaviour InteractionBehaviour { get; }
    public UiRect Viewport { get; }
    public Transform VirtualLayoutParent { get; }
    public Transform VisualParent { get; }
    public TComponent Prefab { get; }
    public IReadOnlyMap<UiRect, TData> DataMap => _transformDataMap;

    /// <summary>Adds an item at the end, or moves it there.</summary>
    public void AddInstance(TData dataAsReference) => _commandQueue.Enqueue(() => Add(dataAsReference, playFadeInAnimation: true));

    /// <summary>Shows exactly these items, in this order. Those that are shown already are updated.</summary>
    public void SetInstances(IEnumerable<TData> dataAsReference, bool playFadeInAnimation = true)
    {
        var items = dataAsReference as TData[] ?? [.. dataAsReference];
        _commandQueue.Enqueue(() => Set(items, playFadeInAnimation));
    }

    public void RemoveInstance(TData dataAsReference) => _commandQueue.Enqueue(() => Remove(dataAsReference));

    /// <summary>Removes all items at once; none of them is seen disappearing.</summary>
    public void RemoveAllInstances() => _commandQueue.Enqueue(RemoveAll);

    /// <summary>Whether no view is visible, and none is about to appear.</summary>
    public bool IsEmpty() =>
        _commandQueue.Count == 0 && !_transformDataMap.Keys.Any() && !_visualInstances.Exists(static view => view.IsActive());

    public bool IsAnyAnimationActive() => _visualInstances.Exists(static view => view.StateHandler.IsAnimating());

    /// <summary>Called once per frame by the <see cref="InteractionBehaviour"/>.</summary>
    public void Update()
    {
        CleanUpOrphans();
        var tester = new RectVisibilityTester(Viewport, VirtualLayoutParent, _cullTolerance);
        foreach (var place in _transformDataMap.Keys) UpdateVisualisation(place, _cullTolerance < 0 || tester.IsRectVisible(place));
        if (_dataRefreshRequired)
        {
            foreach (var (place, view) in _activeVisualisations) view.Refresh(place, _transformDataMap[place]);
        }
        _dataRefreshRequired = false;
        while (_commandQueue.TryDequeue(out var command)) command();
    }

    void CleanUpOrphans()
    {
        foreach (var view in _orphanVisualisations)
        {
            if (view.StateHandler.IsReusable()) view.SetActive(false);
        }
        _orphanVisualisations.RemoveWhere(static view => !view.IsActive());
    }

    void UpdateVisualisation(UiRect place, bool isVisible)
    {
        bool appears = _newlyCreated.Remove(place);
        if (!_activeVisualisations.TryGetValue(place, out var view))
        {
            if (isVisible) AssignVisualInstance(place, appears);
        }
        else if (!isVisible && view.StateHandler.IsReusable())
        {
            view.SetActive(false);
            _activeVisualisations.Remove(place);
        }
    }

    void AssignVisualInstance(UiRect place, bool appears)
    {
        if (_visualInstances.Find(static one => one.IsReusable()) is not { } view)
        {
            view = new(LayoutPlaces.CreateVisual(Prefab, VisualParent), InteractionBehaviour);
            _visualInstances.Add(view);
        }
        _orphanVisualisations.Remove(view);
        _activeVisualisations[place] = view;
        view.Init(place, _transformDataMap[place]);
        if (_sortSlots) view.MainComponent.Transform.SiblingIndex = place.SiblingIndex;
        if (appears) view.StateHandler.OnAddedToLayoutGroup();
    }

    void Add(TData data, bool playFadeInAnimation)
    {
        if (data is null)
        {
            Log.Error("Reference data is null", GetType().Name);
            return;
        }
        UiRect place;
        if (_transformDataMap.ContainsKey(data))
        {
            place = _transformDataMap[data];
            place.SiblingIndex = VirtualLayoutParent.Count - 1;
            _transformDataMap.Remove(place);                             // the new item may hold other data than the equal one before
        }
        else
        {
            place = LayoutPlaces.CreatePlaceholder(VirtualLayoutParent, Prefab);
            if (playFadeInAnimation) _newlyCreated.Add(place);
        }
        _transformDataMap.Add(place, data);
    }

    void Set(TData[] items, bool playFadeInAnimation)
    {
        foreach (var data in _transformDataMap.Values.Except(items).ToList()) Remove(data);
        foreach (var data in items) Add(data, playFadeInAnimation);
        _dataRefreshRequired = true;
    }

    void Remove(TData data)
    {
        if (data is null) return;
        if (!_transformDataMap.ContainsKey(data))
        {
            Log.Error($"Instance does not exists with the given data={data}", GetType().Name);
            return;
        }
        var place = _transformDataMap[data];
        _transformDataMap.Remove(place);
        if (_activeVisualisations.Remove(place, out var view))
        {
            view.StateHandler.OnRemovedFromLayoutGroup();
            _orphanVisualisations.Add(view);
        }
        _newlyCreated.Remove(place);
        EngineObject.Destroy(place.Object);
    }

    void RemoveAll()
    {
        foreach (var view in _activeVisualisations.Values) view.StateHandler.OnRemovedFromLayoutGroup();
        foreach (var view in _visualInstances) view.SetActive(false);
        foreach (var place in _transformDataMap.Keys) EngineObject.Destroy(place.Object);
        _activeVisualisations.Clear();
        _transformDataMap.Clear();
        _newlyCreated.Clear();
    }
}
