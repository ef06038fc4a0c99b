namespace Hollowmere.Models.Containers;

public interface IContainerModel : IReadOnlyModel
{
    /// <summary>The containers that have not been shown yet, in the order of their arrival.</summary>
    IReadOnlyList<ContainerContents> ReceivedContainers { get; }

    /// <summary>The trains that the container can still give.</summary>
    IEnumerable<int> GetRemainingTrains(int containerId);
}
