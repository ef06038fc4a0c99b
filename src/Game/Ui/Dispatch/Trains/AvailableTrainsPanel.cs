using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;
using Utils.Layout.VirtualLayout;

namespace Hollowmere.Ui;

/// <summary>The trains that can serve a target: first those that wait with cargo, then those that can go, then those that are out.</summary>
public sealed class AvailableTrainsPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DynamicVirtualLayout<TrainToTrip> _layout = new();

    ITripTarget? _tripTarget;

    /// <summary>For a new target: the list begins at its top.</summary>
    public void Clear() => _layout.Init(Context.Pool);

    public void Init(ITripTarget target)
    {
        _tripTarget = target;
        var (trains, warehouse, now) = (Context.GetModel<ITrainModel>(), Context.GetModel<IWarehouseModel>(), Context.ServerTime);
        int stock = warehouse.GetAmount(target.ArticleId);
        bool isFull = warehouse.IsFull();
        _layout.OverlapSet(trains.GetTrainsOnTripOrUnloadForTripTarget(now, target, ordered: true).Select((train, index) => new TrainToTrip(
            train, target, index, stock, trains.CanBeDispatched(train.InstanceId, now), trains.IsWaitingForUnload(train.InstanceId, now), isFull)));
        if (target is DestinationData destination && destination.IsTrainLimited() && destination.TrainLimitRefreshesAt > now)
            ScheduleOnce(Refresh, destination.TrainLimitRefreshesAt - now);
    }

    protected override void WhenEnabled() => RegisterEvent<TrainEvents.OnTrainSentToDepot>(OnTrainSentToDepot);

    protected override void WhenDisabled()
    {
        UnregisterEvent<TrainEvents.OnTrainSentToDepot>(OnTrainSentToDepot);
        Unschedule(Refresh);
    }

    void OnTrainSentToDepot(TrainEvents.OnTrainSentToDepot e) => Refresh();

    void Refresh()
    {
        if (_tripTarget != null) Init(_tripTarget);
    }
}
