namespace Hollowmere.Minigames.TrainRepair;

/// <summary>The events of one repair. They are destroyed with the yard, so listeners don't have to unregister.</summary>
public sealed class GameEvents : Component
{
    public Signal OnShowIntro { get; } = new();
    public Signal<Transform> OnShowLocoInspect { get; } = new();
    public Signal OnShowLocoIssues { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueInspected { get; } = new();

    /// <summary>Raised when all faults have been found.</summary>
    public Signal OnEndLocoIntro { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueWaitingForResolution { get; } = new();
    public Signal<LocomotiveIssue> OnLocoIssueResolved { get; } = new();
    public Signal OnBrokenPartMovementStarted { get; } = new();
    public Signal OnCraneMovementStarted { get; } = new();
    public Signal OnWeldingStarted { get; } = new();
    public Signal OnCleaningStarted { get; } = new();

    /// <summary>Raised when a step is done and the next one waits for the player.</summary>
    public Signal OnProcessCompleted { get; } = new();
    public Signal OnProcessClaimed { get; } = new();
    public Signal OnShowOutro { get; } = new();
    public Signal OnEndLocoOutro { get; } = new();
}

/// <summary>A component of the repair yard.</summary>
public abstract class RepairBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected GameEvents GameEvents => field ??= GetInParents<GameEvents>()!;
}
