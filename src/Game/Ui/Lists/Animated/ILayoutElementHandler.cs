namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>A view that can show an item of an animated row, column or grid.</summary>
public interface ILayoutElementInitiator<in T>
{
    void Init(T jobData);
}

/// <summary>Lets a view appear when its item is added, and disappear when the item is removed.</summary>
public interface ILayoutElementHandler
{
    void OnAddedToLayoutGroup();
    void OnRemovedFromLayoutGroup();

    /// <summary>Whether the view can be hidden now, or show another item.</summary>
    bool IsReusable();

    /// <summary>Whether the view is appearing or disappearing.</summary>
    bool IsAnimating();
}
