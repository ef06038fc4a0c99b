namespace Hollowmere.Presentation;

public sealed class DispatcherPresenter : ManagerBase
{
    /// <summary>How many dispatchers are free; below 0 when one has left while his train was out.</summary>
    public int CountAvailable(int contentCategory) =>
        Context.GetModel<IDispatcherModel>().GetSlots(contentCategory, Context.ServerTime) - Context.GetModel<ITrainModel>()
            .CountEnRoute(contentCategory);
}
