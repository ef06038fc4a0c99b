namespace Hollowmere.Presentation;

/// <summary>The figure of a dispatcher who walks about while waiting for the player, until told to leave.</summary>
public sealed class AnimatedDispatcherFigureBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float EarliestStep = 0.1f, LatestStep = 0.9f;

    [Wire] Transform _attachPoint = null!;

    [Wire]
    public string IsLeavingAnimatorParameterName { get; private set; } = "IsLeaving";

    [Wire]
    public string LoopAnimationStateName { get; private set; } = "Loop 0";

    /// <summary>When this animation state ends, the figure is returned to the pool.</summary>
    [Wire]
    public string LeavingAnimationStateName { get; private set; } = "Leave";

    [Wire]
    public Animator PathAnimator { get; private set; } = null!;

    /// <summary>A point above the figure's head.</summary>
    public Transform AttachPoint => _attachPoint;

    public bool IsLeaving { get; private set; }

    /// <summary>Called each time the figure is taken from the pool.</summary>
    public void Init()
    {
        IsLeaving = false;
        PathAnimator.Set(IsLeavingAnimatorParameterName, false);
        Context.EventAggregator.Register<OnScreenChangedEvent>(OnScreenChanged);      // also raised when the figure's own place is left
    }

    public void Leave()
    {
        PathAnimator.Set(IsLeavingAnimatorParameterName, true);
        IsLeaving = true;
    }

    public void Despawn()
    {
        UnregisterEvent<OnScreenChangedEvent>(OnScreenChanged);
        Context.Pool.Return(this);
    }

    protected override void WhenCreated() => PathAnimator.Left.Add(state =>
    {
        if (state == LeavingAnimationStateName) Despawn();
    });

    protected override void WhenDestroyed() => UnregisterEvent<OnScreenChangedEvent>(OnScreenChanged);

    /// <summary>
    /// Removes a figure that is leaving, since nobody sees it any more. Any other one continues at a random point of its path.
    /// </summary>
    void OnScreenChanged(OnScreenChangedEvent evt)
    {
        if (IsLeaving) Despawn();
        else PathAnimator.Play(LoopAnimationStateName, Rng.Range(EarliestStep, LatestStep));
    }
}
