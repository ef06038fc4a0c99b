namespace Hollowmere.Presentation;

/// <summary>Knows who watches the jobs that the player can see.</summary>
public sealed class ActiveJobManager : ManagerBase<ActiveJobBehaviour>
{
    /// <param name="Job">The player can no longer see it.</param>
    public readonly record struct OnJobExpiredEvent(IJob Job) : IEvent;
}
