namespace Hollowmere.Ui;

/// <param name="TripTarget">The job or destination to which trains shall be sent.</param>
/// <param name="InitSkeleton">Whether the customer's figure begins anew.</param>
/// <param name="InitLayout">Whether the list of trains is built anew, and not only brought up to date.</param>
[PopupData(PopupIds.TrainDispatch)]
public sealed record TrainDispatchParameters(ITripTarget TripTarget, bool InitSkeleton = true, bool InitLayout = true);
