using CameraControl;

namespace Hollowmere.Minigames.TrainRepair;

/// <summary>One step of a repair. It is reset whenever its object is enabled.</summary>
public abstract class ProcessControllerBehaviour : RepairBehaviour
{
    const float PuttingAway = 0.25f;

    /// <summary>Raised when the step is done. Null for a step that something else ends.</summary>
    public virtual Signal? OnCompletedEvent { get; } = new();

    /// <summary>Whether the next step follows without asking the player.</summary>
    public virtual bool AutoPlayNextProcess => false;

    protected LocomotiveForRepair? Loco { get; private set; }

    /// <summary>The name under which the step is reported; null if it is not reported.</summary>
    protected abstract string? AnalyticsName { get; }

    public void StartProcess(LocomotiveForRepair loco, TrainRepairAnalyticsBehaviour analytics)
    {
        Loco = loco;
        Begin();
        if (AnalyticsName is { } name) analytics.SendEvent(name);
    }

    public abstract void RevertProcess();
    public abstract void CompleteProcess();

    protected abstract void Begin();

    protected override void WhenEnabled() => RevertProcess();

    /// <summary>
    /// Lets a tool shrink and disappear. This is shown with a copy, because a finished step is disabled with everything in it.
    /// </summary>
    protected void PutAway(Transform tool)
    {
        var copy = Clone(tool, Transform.Parent);
        Tween.Value(1, 0, PuttingAway, size => copy.LocalScale = new(size)).Ease(Ease.QuadIn).On(copy).Done(() => Destroy(copy.Object));
    }
}

/// <summary>A step that the player does by dragging.</summary>
public abstract class DragProcessBehaviour : ProcessControllerBehaviour
{
    [Wire]
    protected PanGestureBehaviour PanGesture { get; private set; } = null!;

    protected bool IsDragging { get; set; }

    protected abstract void OnDrag();

    protected virtual bool MayBegin() => true;

    protected override void WhenEnabled()
    {
        PanGesture.GestureBegan += OnGestureBegan;
        PanGesture.GestureUpdate += OnGestureUpdate;
        PanGesture.GestureEnd += OnGestureEnd;
        base.WhenEnabled();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        PanGesture.GestureBegan -= OnGestureBegan;
        PanGesture.GestureUpdate -= OnGestureUpdate;
        PanGesture.GestureEnd -= OnGestureEnd;
        IsDragging = false;
    }

    void OnGestureBegan() => IsDragging = Context.Popups.IsEmpty() && MayBegin();
    void OnGestureEnd() => IsDragging = false;

    void OnGestureUpdate()
    {
        if (IsDragging) OnDrag();
    }
}
