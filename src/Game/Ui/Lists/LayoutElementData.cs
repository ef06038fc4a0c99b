using Utils.Layout.VirtualLayout.Animations;

namespace Utils.Layout.VirtualLayout;

/// <summary>One item of a list: its place, and what shows it while that place is in sight.</summary>
public sealed class LayoutElementData<TData>(UiRect pivot, TData data)
{
    /// <summary>An empty rectangle in the content that keeps the item's room.</summary>
    public UiRect Pivot { get; } = pivot;
    public TData Data { get; set; } = data;
    public IVirtualLayoutElement<TData>? Visual { get; set; }
    public AnimationController? AnimationController { get; set; }
    public ElementAnimationData AnimationData { get; } = new(pivot);

    public bool AreAnimationsValid() => Visual != null && Visual.Component.Alive() && AnimationController.Alive();

    public void RemoveVisual()
    {
        (Visual, AnimationController) = (null, null);
        AnimationData.Reset();
    }
}
