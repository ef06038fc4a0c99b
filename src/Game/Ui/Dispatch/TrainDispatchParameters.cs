using Hollowmere.Models.Jobs;

namespace Hollowmere.Ui;

/// <param name="TripTarget">The job or destination to which trains shall be sent.</param>
[PopupData(PopupIds.TrainDispatch)]
public sealed record TrainDispatchParameters(ITripTarget TripTarget);
