namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>
/// Does the same as <see cref="LayoutAnimatorPooled{TComponent, TData}"/> for a few items, each of which keeps its view for good. Changes
/// take effect at once, and several of these can share a layout: one for each kind of card.
/// </summary>
public sealed class LayoutAnimator<TComponent, TData>(Transform virtualLayoutParent, TComponent prefab)
    where TComponent : Component, ILayoutElementInitiator<TData> where TData : notnull
{
    readonly Dictionary<TData, TransformVisualPair> _instances = [];
    readonly List<TransformVisualPair> _arriving = [];

    public Transform VirtualLayoutParent { get; } = virtualLayoutParent;
    public Transform VisualParent { get; } = LayoutPlaces.CreateVisualParent(virtualLayoutParent);
    public TComponent Prefab { get; } = prefab;

    /// <summary>Adds an item at the end, or moves it there, and updates its view.</summary>
    public TComponent? AddInstance(TData dataAsReference)
    {
        var view = Arrange(dataAsReference);
        Appear();
        return view;
    }

    /// <summary>
    /// Does the same as <see cref="AddInstance"/>, but a new view only gets its place by <see cref="Appear"/>: when the items after it are
    /// arranged, too. Otherwise it would come across them from the end.
    /// </summary>
    public TComponent? Arrange(TData dataAsReference)
    {
        if (dataAsReference is null)
        {
            Log.Error("Reference data is null", GetType().Name);
            return null;
        }
        if (!_instances.TryGetValue(dataAsReference, out var pair))
            _instances[dataAsReference] = pair = new(
                LayoutPlaces.CreatePlaceholder(VirtualLayoutParent, Prefab), LayoutPlaces.CreateVisual(Prefab, VisualParent));
        pair.VirtualTransform.SiblingIndex = VirtualLayoutParent.Count - 1;
        if (!pair.IsActive)
        {
            pair.SetActive(true);
            _arriving.Add(pair);
        }
        pair.VisualComponent.Init(dataAsReference);
        return pair.VisualComponent;
    }

    public void Appear()
    {
        foreach (var pair in _arriving) pair.TakePlace();
        _arriving.Clear();
    }

    /// <summary>Shows exactly these items, in this order.</summary>
    public void SetInstances(IReadOnlyCollection<TData> dataAsReference)
    {
        RemoveOthers(dataAsReference);
        foreach (var data in dataAsReference) Arrange(data);
        Appear();
    }

    /// <summary>Removes all items but these.</summary>
    public void RemoveOthers(IReadOnlyCollection<TData> dataAsReference)
    {
        foreach (var (data, pair) in _instances)
        {
            if (pair.IsActive && !dataAsReference.Contains(data)) pair.SetActive(false);
        }
    }

    public void RemoveInstance(TData dataAsReference)
    {
        if (dataAsReference is null) return;
        if (_instances.TryGetValue(dataAsReference, out var pair)) pair.SetActive(false);
        else Log.Error($"Instance does not exists with the given data={dataAsReference}", GetType().Name);
    }

    /// <summary>Removes all items at once; none of them is seen disappearing.</summary>
    public void RemoveAllInstances()
    {
        foreach (var pair in _instances.Values) pair.SetActive(false, isSeen: false);
    }

    /// <summary>An item's place in the layout, and the view that follows it.</summary>
    sealed class TransformVisualPair
    {
        readonly ILayoutElementHandler _visualStateHandler;

        public TransformVisualPair(UiRect virtualTransform, TComponent visualComponent)
        {
            (VirtualTransform, VisualComponent) = (virtualTransform, visualComponent);
            _visualStateHandler = LayoutPlaces.GetStateHandler(visualComponent);
            visualComponent.Get<LayoutAnimatorVisualElementBehaviour>()!.Init(virtualTransform, interactionBehaviour: null);
            virtualTransform.Object.Active = false;
        }

        public UiRect VirtualTransform { get; }
        public TComponent VisualComponent { get; }
        public bool IsActive => VirtualTransform.Object.Active;

        /// <param name="value">Whether the layout has room for the item.</param>
        /// <param name="isSeen">Whether the view disappears with a motion.</param>
        public void SetActive(bool value, bool isSeen = true)
        {
            VirtualTransform.Object.Active = value;
            if (value || !isSeen) VisualComponent.Object.Active = value;
            else _visualStateHandler.OnRemovedFromLayoutGroup();
        }

        /// <summary>Lets the view appear where it belongs. Without this, it would come from the corner of the layout.</summary>
        public void TakePlace()
        {
            VisualComponent.Get<LayoutAnimatorVisualElementBehaviour>()!.FitTo(VirtualTransform);
            Layout.Rebuild((UiRect)VirtualTransform.Parent!);
            VisualComponent.Transform.Position = VirtualTransform.Position;
            _visualStateHandler.OnAddedToLayoutGroup();
        }
    }
}
