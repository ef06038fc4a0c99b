namespace Hollowmere.Ui;

/// <param name="Region">The ordering of the region to show first; below 1 the last one that is open.</param>
/// <param name="Filter">To begin with.</param>
/// <param name="TripTarget">A job shows only the trains that can be sent there.</param>
[PopupData(PopupIds.Depot)]
public sealed record DepotPopupParameters(int Region, TrainFilter Filter = default, ITripTarget? TripTarget = null);

/// <param name="ContentCategory">The tab to show first.</param>
[PopupData(PopupIds.TrainFleet)]
public sealed record TrainFleetParameters(int ContentCategory);
