namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>
/// Like <see cref="LayoutAnimatorPooled{TComponent,TData}"/> for a few items that come and go: each keeps its view for good, and changes
/// take effect at once.
/// </summary>
public sealed partial class LayoutAnimator<TComponent, TData>(Transform virtualLayoutParent, TComponent prefab)
    where TComponent : Component, ILayoutElementInitiator<TData> where TData : notnull
{
    readonly Dictionary<TData, TransformVisualPair> _instances = [];

    public Transform VirtualLayoutParent { get; } = virtualLayoutParent;
    public Transform VisualParent { get; } = LayoutPlaces.CreateVisualParent(virtualLayoutParent);
    public TComponent Prefab { get; } = prefab;

    /// <summary>Shows an item at the end. If it was there before, its view comes back as it was.</summary>
    public TComponent? AddInstance(TData dataAsReference)
    {
        if (dataAsReference is null)
        {
            Log.Error("Reference data is null", GetType().Name);
            return null;
        }
        if (_instances.TryGetValue(dataAsReference, out var known)) known.SetActive(true);
        else
        {
            var view = LayoutPlaces.CreateVisual(Prefab, VisualParent);
            view.Init(dataAsReference);
            _instances[dataAsReference] = known = new(LayoutPlaces.CreatePlaceholder(VirtualLayoutParent, Prefab), view);
        }
        return known.VisualComponent;
    }

    public void RemoveInstance(TData dataAsReference)
    {
        if (dataAsReference is null) return;
        if (_instances.TryGetValue(dataAsReference, out var known)) known.SetActive(false);
        else Log.Error($"Instance does not exists with the given data={dataAsReference}", GetType().Name);
    }

    public void RemoveAllInstances()
    {
        foreach (var one in _instances.Values) one.SetActive(false);
    }

    /// <summary>A view and the placeholder that it follows.</summary>
    public sealed class TransformVisualPair
    {
        public TransformVisualPair(UiRect virtualTransform, TComponent visualComponent)
        {
            (VirtualTransform, VisualComponent) = (virtualTransform, visualComponent);
            VisualStateHandler = LayoutPlaces.GetStateHandler(visualComponent);
            visualComponent.Get<LayoutAnimatorVisualElementBehaviour>()!.Init(virtualTransform, null);
            SetActive(true);
        }

        public UiRect VirtualTransform { get; }
        public TComponent VisualComponent { get; }
        public ILayoutElementHandler VisualStateHandler { get; }

        /// <summary>Lets the view appear at the end of the layout, or disappear where it is.</summary>
        public void SetActive(bool value)
        {
            VirtualTransform.Object.Active = value;
            if (value) VirtualTransform.SiblingIndex = VirtualTransform.Parent!.Count - 1;
            if (value) VisualComponent.Object.Active = true;
            if (value) VisualStateHandler.OnAddedToLayoutGroup(); else VisualStateHandler.OnRemovedFromLayoutGroup();
        }
    }
}
