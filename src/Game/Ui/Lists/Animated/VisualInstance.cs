namespace Corvane.Common.Utils.LayoutAnimator;

public sealed partial class LayoutAnimatorPooled<TComponent, TData>
{
    /// <summary>A view, which shows one item after another.</summary>
    public sealed class VisualInstance(TComponent mainComponent, LayoutAnimatorInteractionBehaviour interactionBehaviour)
    {
        public TComponent MainComponent { get; } = mainComponent;
        public ILayoutElementHandler StateHandler { get; } = LayoutPlaces.GetStateHandler(mainComponent);
        public LayoutAnimatorVisualElementBehaviour ElementBehaviour { get; } = mainComponent.Get<LayoutAnimatorVisualElementBehaviour>()!;

        /// <summary>Shows an item at its place.</summary>
        public void Init(UiRect virtualTransform, TData data)
        {
            ElementBehaviour.Init(virtualTransform, interactionBehaviour);
            SetActive(true);                                             // first: a view finds its parts when it is created
            Refresh(virtualTransform, data);
            MainComponent.Transform.Position = virtualTransform.Position;
        }

        /// <summary>Updates the view with the item's new data, and asks the layout at once for the room that the view takes now.</summary>
        public void Refresh(UiRect virtualTransform, TData data)
        {
            MainComponent.Init(data);
            if (ElementBehaviour.HasOwnSize) Layout.Rebuild(MainComponent.Object.Rect!);
            ElementBehaviour.FitTo(virtualTransform);
        }

        public void SetActive(bool value) => MainComponent.Object.Active = value;
        public bool IsActive() => MainComponent.Object.Active;

        /// <summary>Whether no item needs the view.</summary>
        internal bool IsReusable() => !IsActive() || ElementBehaviour.IsOrphan() && StateHandler.IsReusable();
    }
}
