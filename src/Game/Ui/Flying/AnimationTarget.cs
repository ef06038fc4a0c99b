namespace Hollowmere.Ui;

/// <summary>A place where flying items land. While it is visible, it is chosen automatically for the items that it takes.</summary>
public abstract class AnimationTarget : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>If several targets take the same item, the one with the highest priority gets it.</summary>
    [Wire] int _priority;
    [Wire] UiRect? _target;

    public int Priority => _priority;

    public virtual Transform GetTransform(Item? item = null) => _target ?? Transform;

    public abstract bool IsHandled(Item item);

    /// <summary>Whether it takes the items that no other target takes, even while it isn't visible.</summary>
    public abstract bool IsGeneric();

    public virtual bool IsActive(Item item) => Enabled && (_target ?? Transform).Object.ActiveInTree;

    protected override void WhenEnabled() => Context.ItemAnimator.RegisterAnimationTarget(this);
    protected override void WhenDisabled() => Context.ItemAnimator.UnregisterAnimationTarget(this);
}
