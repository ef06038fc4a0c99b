namespace Hollowmere.Models.Containers;

/// <summary>The trains that a lucky container can still give.</summary>
public sealed class ContainerData(ContainerSessionData data)
{
    public int Id { get; } = data.Id;
    public List<int> RemainingTrains { get; } = [.. data.RemainingTrains];
}
