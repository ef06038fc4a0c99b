using Utils.Layout.VirtualLayout.Animations;

namespace Utils.Layout.VirtualLayout;

/// <summary>One item of a list: its place, and its visual while it is in view.</summary>
public sealed class LayoutElementData<TData>(TData data, Vector2 size) : ILayoutRoom
{
    public TData Data { get; set; } = data;
    public Vector2 Size { get; set; } = size;
    public Vector2 Center { get; set; }

    /// <summary>Whether the item is being removed and a new one already has its place.</summary>
    public bool IsReplaced { get; set; }

    public IVirtualLayoutElement<TData>? Visual { get; set; }
    public Animations.AnimationController? AnimationController { get; set; }

    /// <summary>The state of the animations, with the rectangle that marks the item's place. Null while the item has no visual.</summary>
    public ElementAnimationData? AnimationData { get; set; }

    public bool AreAnimationsValid() => Visual != null && Visual.Component.Alive() && AnimationController.Alive();
}
