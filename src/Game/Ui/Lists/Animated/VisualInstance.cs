namespace Corvane.Common.Utils.LayoutAnimator;

public sealed partial class LayoutAnimatorPooled<TComponent, TData>
{
    /// <summary>A view, which shows one item after another.</summary>
    public sealed class VisualInstance(TComponent mainComponent, LayoutAnimatorInteractionBehaviour interactionBehaviour)
    {
        public TComponent MainComponent { get; } = mainComponent;
        public ILayoutElementHandler StateHandler { get; } = LayoutPlaces.GetStateHandler(mainComponent);
        public LayoutAnimatorVisualElementBehaviour ElementBehaviour { get; } =
            mainComponent.GetOrAddComponent<LayoutAnimatorVisualElementBehaviour>();

        /// <summary>Shows an item at its place.</summary>
        public void Init(UiRect virtualTransform, TData data)
        {
            ElementBehaviour.Init(virtualTransform, interactionBehaviour);
            (MainComponent.Object.Rect!.SizeDelta, MainComponent.Transform.Position) = (virtualTransform.Size, virtualTransform.Position);
            SetActive(true);                                             // first: a view finds its parts when it is created
            MainComponent.Init(data);
        }

        public void SetActive(bool value) => MainComponent.Object.Active = value;
        public bool IsActive() => MainComponent.Object.Active;

        /// <summary>Whether no item needs it.</summary>
        internal bool IsReusable() => !IsActive() || ElementBehaviour.IsOrphan() && StateHandler.IsReusable();
    }
}
