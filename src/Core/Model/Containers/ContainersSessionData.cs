namespace Hollowmere.Models.Containers;

public sealed class ContainersSessionData
{
    public List<ContainerSessionData> Containers { get; set; } = [];
}

/// <summary>What is left in the pool of a lucky container.</summary>
public sealed class ContainerSessionData
{
    public int Id { get; set; }
    public List<int> RemainingTrains { get; set; } = [];
}
