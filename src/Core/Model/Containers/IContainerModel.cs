namespace Hollowmere.Models.Containers;

public interface IContainerModel : IReadOnlyModel
{
    /// <summary>What still waits to be shown, in order of arrival.</summary>
    IReadOnlyList<ContainerContents> ReceivedContainers { get; }

    /// <summary>The trains that the container can still give.</summary>
    IEnumerable<int> GetRemainingTrains(int containerId);
}
