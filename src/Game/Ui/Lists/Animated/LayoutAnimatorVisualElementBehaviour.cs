namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>Lets a view glide to the placeholder that stands for it in a layout, and take the placeholder's size.</summary>
public class LayoutAnimatorVisualElementBehaviour : Behaviour
{
    /// <summary>The square of a distance in pixels that is only a rounding error.</summary>
    const float Nothing = 1e-4f;

    UiRect? _virtualTransform;
    LayoutAnimatorInteractionBehaviour? _interactionBehaviour;

    /// <summary>How fast the view glides, as the share of the remaining distance per second.</summary>
    [Wire]
    public float Speed { get; set; } = 10;

    /// <summary>The square of the distance, in pixels, below which the view is put in its place at once.</summary>
    [Wire]
    public float Threshold { get; set; } = 1;

    /// <summary>Whether the view is on its way to another place.</summary>
    public bool IsMoving => !IsOrphan() && Way.LengthSquared() > Nothing;

    /// <summary>The directions in which the view has the size of its own content, and its placeholder follows.</summary>
    internal bool HasOwnWidth { get; set; }
    internal bool HasOwnHeight { get; set; }
    internal bool HasOwnSize => HasOwnWidth || HasOwnHeight;

    Vector3 Way => _virtualTransform!.Position - Transform.Position;

    public void Init(UiRect virtualPos, LayoutAnimatorInteractionBehaviour? interactionBehaviour) =>
        (_virtualTransform, _interactionBehaviour) = (virtualPos, interactionBehaviour);

    /// <summary>Whether the view's item has been removed.</summary>
    public bool IsOrphan() => !_virtualTransform.Alive();

    public bool CompareVirtualTransform(UiRect value) => _virtualTransform == value;

    internal void FitTo(UiRect place)
    {
        var (own, wanted) = (Object.Rect!, place.Size);
        if (!HasOwnWidth && own.Size.X != wanted.X || !HasOwnHeight && own.Size.Y != wanted.Y)
            own.SizeDelta = new(HasOwnWidth ? 0 : wanted.X, HasOwnHeight ? 0 : wanted.Y);
        if (HasOwnSize)
            place.Get<LayoutItem>()!.Preferred = new(HasOwnWidth ? own.Size.X : -1, HasOwnHeight ? own.Size.Y : -1);
    }

    protected override void EveryFrame()
    {
        if (!_virtualTransform.Alive() || !_virtualTransform.Object.ActiveInTree) return;
        FitTo(_virtualTransform);
        if (_interactionBehaviour?.IsAnimating == true) return;
        if (!IsMoving) return;
        bool isThere = _interactionBehaviour?.IsInteracting == true || Way.LengthSquared() < Threshold;
        Transform.Position += isThere ? Way : Way * Math.Clamp(Clock.Delta * Speed, 0, 1);
    }
}
