namespace Hollowmere.Minigames.TrainRepair;

/// <summary>What the parts of one repair tell each other. It goes with the yard, so nobody has to stop listening.</summary>
public sealed class GameEvents : Component
{
    public Signal OnShowIntro { get; } = new();
    public Signal<Transform> OnShowLocoInspect { get; } = new();
    public Signal OnShowLocoIssues { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueInspected { get; } = new();

    /// <summary>All faults are found.</summary>
    public Signal OnEndLocoIntro { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueWaitingForResolution { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueResolved { get; } = new();
    public Signal OnBrokenPartMovementStarted { get; } = new();
    public Signal OnCraneMovementStarted { get; } = new();
    public Signal OnWeldingStarted { get; } = new();
    public Signal OnCleaningStarted { get; } = new();

    /// <summary>A step is done, and the next waits for the player.</summary>
    public Signal OnProcessCompleted { get; } = new();
    public Signal OnProcessClaimed { get; } = new();
    public Signal OnShowOutro { get; } = new();
    public Signal OnEndLocoOutro { get; } = new();
}

/// <summary>Something that lives in the yard.</summary>
public abstract class RepairBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected GameEvents GameEvents => field ??= GetInParents<GameEvents>()!;
}
