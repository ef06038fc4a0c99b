namespace Hollowmere.Models.Containers;

/// <summary>Opened containers that have not been shown yet, and the trains that are left in the lucky containers.</summary>
[Model("containers")]
public sealed class ContainerModel : ModelBase<ContainersSessionData>, IContainerModel
{
    readonly Dictionary<int, ContainerData> _luckyContainers = [];
    readonly List<ContainerContents> _receivedContainers = [];
    int _lastId;

    public IReadOnlyList<ContainerContents> ReceivedContainers => _receivedContainers;

    protected override void Init(ContainersSessionData? initialData)
    {
        foreach (var container in initialData?.Containers ?? []) _luckyContainers[container.Id] = new ContainerData(container);
    }

    public override ContainersSessionData Export() => new()
    {
        Containers = [.. _luckyContainers.Values.OrderBy(container => container.Id).Select(Export)],
    };

    public IEnumerable<int> GetRemainingTrains(int containerId) => _luckyContainers.TryGetValue(containerId, out var container)
        ? container.RemainingTrains
        : Context.Definitions.Get<ContainerDefinition>(containerId).SpecificTrains;

    public void Add(List<ContainerContents> contents)
    {
        var received = new List<ContainerContents>(contents.Count);
        foreach (var content in contents) received.Add(content with { InstanceId = ++_lastId });
        _receivedContainers.AddRange(received);
        TriggerEventAsync(new ContainerEvents.OnContainerReceived(received));
    }

    /// <summary>
    /// Removes a container that the player has opened. The id 0 stands for the container with a new player's first train: only the screens
    /// know it, so it is not in the list.
    /// </summary>
    public void Remove(int instanceId)
    {
        int removed = _receivedContainers.RemoveAll(content => content.InstanceId == instanceId);
        if (removed > 0 || instanceId == 0) TriggerEventAsync(new ContainerEvents.OnContainerRemoved(instanceId));
    }

    public void RemoveAll()
    {
        foreach (var content in _receivedContainers) TriggerEventAsync(new ContainerEvents.OnContainerRemoved(content.InstanceId));
        _receivedContainers.Clear();
    }

    public void UpdateContainer(ContainerSessionData container)
    {
        if (_luckyContainers.TryGetValue(container.Id, out var held))
        {
            held.RemainingTrains.Clear();
            held.RemainingTrains.AddRange(container.RemainingTrains);
        }
        else _luckyContainers[container.Id] = new ContainerData(container);

        TriggerEventAsync(new ContainerEvents.OnContainerChanged(container.Id));
    }

    static ContainerSessionData Export(ContainerData container) =>
        new() { Id = container.Id, RemainingTrains = [.. container.RemainingTrains] };
}
