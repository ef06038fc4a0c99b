namespace Hollowmere.Presentation;

public sealed class DispatcherPresenter : ManagerBase
{
    /// <summary>All dispatchers, and those who have gone home while their trains are still out.</summary>
    public int CountAll(int contentCategory) => Math.Max(
        Context.GetModel<IDispatcherModel>().GetSlots(contentCategory, Context.ServerTime),
        Context.GetModel<ITrainModel>().CountEnRoute(contentCategory));

    /// <summary>How many dispatchers are free; below 0 when one has left while his train was out.</summary>
    public int CountAvailable(int contentCategory) =>
        Context.GetModel<IDispatcherModel>().GetSlots(contentCategory, Context.ServerTime) - Context.GetModel<ITrainModel>()
            .CountEnRoute(contentCategory);
}
