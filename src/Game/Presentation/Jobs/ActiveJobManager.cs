namespace Hollowmere.Presentation;

/// <summary>Holds the behaviour that watches the visible jobs.</summary>
public sealed class ActiveJobManager : ManagerBase<ActiveJobBehaviour>
{
    /// <param name="Job">The job that the player can no longer see.</param>
    public readonly record struct OnJobExpiredEvent(IJob Job) : IEvent;
}
