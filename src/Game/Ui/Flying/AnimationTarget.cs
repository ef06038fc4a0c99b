namespace Hollowmere.Ui;

/// <summary>Where flying things land. While it is seen, the game chooses it for what it takes.</summary>
public abstract class AnimationTarget : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Of those that take the same thing the highest gets it.</summary>
    [Wire] int _priority;
    [Wire] UiRect? _target;

    public int Priority => _priority;

    public virtual Transform GetTransform(Item? item = null) => _target ?? Transform;

    public abstract bool IsHandled(Item item);

    /// <summary>Whether it takes what nobody else wants, even when it is not seen.</summary>
    public abstract bool IsGeneric();

    public virtual bool IsActive(Item item) => Enabled && (_target ?? Transform).Object.ActiveInTree;

    protected override void WhenEnabled() => Context.ItemAnimator.RegisterAnimationTarget(this);
    protected override void WhenDisabled() => Context.ItemAnimator.UnregisterAnimationTarget(this);
}
