namespace Hollowmere.Presentation;

/// <summary>
/// Raises one event for everything that changes which goods are there or on their way, and which trains can leave. Views that advise the
/// player about this need no other event, and no timer.
/// </summary>
public sealed class SupplyPresenter : ManagerBase
{
    public readonly record struct OnSupplyChanged : IEvent;

    const double WatchPeriod = 0.25;

    /// <summary>When the next product is finished or the next logistics track is back, for which there is no other event.</summary>
    DateTime _nextLoadAt;

    public override void Init()
    {
        UpdateOn<WarehouseEvents.OnArticleChanged>(Tell);
        UpdateOn<TrainEvents.ITrainEvent>(Tell);
        UpdateOn<ActiveTrainManager.OnTrainTripFinishedEvent>(Tell);
        UpdateOn<DispatcherEvents.OnDispatcherChanged>(Tell);
        UpdateOn<FactoryEvents.OnFactoryAcquired>(Tell);
        UpdateOn<FactoryEvents.OnProductOrderChanged>(Tell);
        UpdateOn<LogisticsEvents.ITrackEvent>(Tell);
        UpdateOn<LogisticsEvents.ITrackTrainEvent>(Tell);
        Schedule(WatchTime, WatchPeriod, WatchPeriod);
    }

    void Tell()
    {
        var (now, tracks) = (Context.ServerTime, new List<TrackData>());
        Context.GetModel<ILogisticsModel>().Get(tracks);
        _nextLoadAt = Context.GetModel<IFactoryModel>().GetFactories().Select(factory => factory.GetEarliestFinishTime(now, out _))
            .Concat(tracks.Select(static track => (DateTime?)track.CollectableFrom))
            .Where(time => time > now).Min() ?? DateTime.MaxValue;
        TriggerEvent(new OnSupplyChanged());
    }

    void WatchTime()
    {
        if (Context.ServerTime >= _nextLoadAt) Tell();
    }
}
