namespace Hollowmere.Models.Containers;

public static class ContainerEvents
{
    /// <summary>A reward holds containers, whose contents the server will send.</summary>
    public readonly record struct OnContainerExpected : IEvent;
    public readonly record struct OnContainerReceived(List<ContainerContents> Containers) : IEvent;
    public readonly record struct OnContainerRemoved(int InstanceId) : IEvent;

    /// <summary>The player has claimed all containers at once.</summary>
    public readonly record struct OnContainersClaimed : IEvent;

    /// <summary>The pool of a lucky container changed.</summary>
    public readonly record struct OnContainerChanged(int Id) : IEvent;
}
