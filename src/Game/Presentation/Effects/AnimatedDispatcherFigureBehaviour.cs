namespace Hollowmere.Presentation;

/// <summary>A dispatcher who walks about where he waits for the player, until he is told to leave.</summary>
public sealed class AnimatedDispatcherFigureBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float EarliestStep = 0.1f, LatestStep = 0.9f;

    [Wire] Transform _attachPoint = null!;

    [Wire]
    public string IsLeavingAnimatorParameterName { get; private set; } = "IsLeaving";

    [Wire]
    public string LoopAnimationStateName { get; private set; } = "Loop 0";

    /// <summary>When this one is over he has gone.</summary>
    [Wire]
    public string LeavingAnimationStateName { get; private set; } = "Leave";

    [Wire]
    public Animator PathAnimator { get; private set; } = null!;

    /// <summary>Over his head.</summary>
    public Transform AttachPoint => _attachPoint;

    public bool IsLeaving { get; private set; }

    /// <summary>Each time that he comes from the pool.</summary>
    public void Init()
    {
        IsLeaving = false;
        PathAnimator.Set(IsLeavingAnimatorParameterName, false);
        Context.EventAggregator.Register<OnScreenChangedEvent>(OnScreenChanged);      // also when his own place is left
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

    /// <summary>Nobody watches him go any more; else he is met somewhere on his way.</summary>
    void OnScreenChanged(OnScreenChangedEvent evt)
    {
        if (IsLeaving) Despawn();
        else PathAnimator.Play(LoopAnimationStateName, Rng.Range(EarliestStep, LatestStep));
    }
}
