namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>
/// Creates what an animator needs in a layout: invisible placeholders, the views that follow them, and the parent of these views.
/// </summary>
static class LayoutPlaces
{
    /// <summary>
    /// Creates the parent of all views. It is a child of the layout, so that the views scroll with the content, but the layout doesn't
    /// arrange it. It stands at the corner from which the layout counts, so that the views stay in place when the layout grows.
    /// </summary>
    public static Transform CreateVisualParent(Transform layout)
    {
        var parent = new SceneObject("VisualParent", layout);
        parent.Add<LayoutItem>().Ignore = true;
        if (parent.Rect is { } rect) (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (new(0, 1), new(0, 1), default);
        return parent.Transform;
    }

    /// <summary>Creates an invisible object that asks the layout for the same room as a template.</summary>
    public static UiRect CreatePlaceholder(Transform layout, Component template)
    {
        var (place, model) = (new SceneObject($"Virtual {template.Object.Name}", layout).Rect!, template.Object.Rect!);
        (place.AnchorMin, place.AnchorMax, place.Pivot, place.SizeDelta) = (model.AnchorMin, model.AnchorMax, model.Pivot, model.SizeDelta);
        var item = place.Object.Add<LayoutItem>();
        if (template.Get<LayoutItem>() is { } wishes) (item.Min, item.Preferred, item.Flex) = (wishes.Min, wishes.Preferred, wishes.Flex);
        return place;
    }

    public static T CreateVisual<T>(T template, Transform parent) where T : Component
    {
        var view = EngineObject.Clone(template, parent);
        var (rect, follower) = (view.Object.Rect!, view.GetOrAddComponent<LayoutAnimatorVisualElementBehaviour>());
        follower.HasOwnWidth = rect.AnchorMin.X == rect.AnchorMax.X && rect.SizeDelta.X == 0;
        follower.HasOwnHeight = rect.AnchorMin.Y == rect.AnchorMax.Y && rect.SizeDelta.Y == 0;
        (rect.AnchorMin, rect.AnchorMax) = (new(0.5f), new(0.5f));
        return view;
    }

    public static ILayoutElementHandler GetStateHandler(Component view) =>
        view.Get<ILayoutElementHandler>() ?? view.Object.Add<DefaultLayoutElementAnimator>();
}
