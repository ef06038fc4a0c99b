namespace Hollowmere.Ui;

/// <param name="Droppables">Containers and reward pools.</param>
[PopupData(PopupIds.ContainerDrops)]
public sealed record ContainerDropsParameters(IEnumerable<Item> Droppables);
