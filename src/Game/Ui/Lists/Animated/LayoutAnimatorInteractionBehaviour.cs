namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>
/// Drives the animator of a list. While views appear or disappear, clicks pass through all of them, since a click would hit the wrong view.
/// </summary>
public sealed class LayoutAnimatorInteractionBehaviour : Behaviour, IDragBegin, IDragEnd
{
    Func<bool>? _isAnimating;
    Action? _updateAction;

    /// <summary>Whether the player drags the list.</summary>
    public bool IsInteracting { get; set; }

    public bool IsAnimating => _isAnimating?.Invoke() == true;

    CanvasGroup Group => field ??= Object.GetOrAddComponent<CanvasGroup>();

    public void SetAnimationCheckFunction(Func<bool>? isAnimatingFunc) => _isAnimating = isAnimatingFunc;
    public void SetUpdateAction(Action? updateAction) => _updateAction = updateAction;

    public void OnBeginDrag(PointerEvent e) => IsInteracting = true;
    public void OnEndDrag(PointerEvent e) => IsInteracting = false;

    protected override void EveryFrame()
    {
        _updateAction?.Invoke();
        if (_isAnimating != null) Group.BlocksPointer = !IsAnimating;   // not Interactable, which would make all buttons flash grey
    }

    protected override void WhenDisabled() => IsInteracting = false;
}
