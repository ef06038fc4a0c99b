using Utils.Layout.VirtualLayout.Animations;

namespace Utils.Layout.VirtualLayout;

/// <summary>One item of a list: its room, and what shows it while that is in sight.</summary>
public sealed class LayoutElementData<TData>(TData data, Vector2 size) : ILayoutRoom
{
    public TData Data { get; set; } = data;
    public Vector2 Size { get; set; } = size;
    public Vector2 Center { get; set; }

    /// <summary>On its way out while another one comes in its place: that has its room already.</summary>
    public bool IsReplaced { get; set; }

    public IVirtualLayoutElement<TData>? Visual { get; set; }
    public Animations.AnimationController? AnimationController { get; set; }

    /// <summary>With the rectangle that moves as the item's room does. None while nothing shows the item.</summary>
    public ElementAnimationData? AnimationData { get; set; }

    public bool AreAnimationsValid() => Visual != null && Visual.Component.Alive() && AnimationController.Alive();
}
