namespace Hollowmere.Presentation;

/// <summary>Knows which dispatchers are free, and says when a hired one goes home.</summary>
public sealed class DispatcherPresenter : ManagerBase
{
    List<TemporaryDispatcherDefinition> _hires = [];
    DateTime _watchedUntil;

    IDispatcherModel Dispatchers => Context.GetModel<IDispatcherModel>();
    ITrainModel Trains => Context.GetModel<ITrainModel>();

    public override void Init()
    {
        _hires = Context.Definitions.Get<TemporaryDispatcherDefinition>() ?? [];
        _watchedUntil = Context.ServerTime;
        Schedule(WatchHires, 1, 1);
    }

    /// <summary>All dispatchers, and those who have gone home while their trains are still out.</summary>
    public int CountAll(int contentCategory) =>
        Math.Max(Dispatchers.GetSlots(contentCategory, Context.ServerTime), Trains.CountEnRoute(contentCategory));

    /// <summary>How many dispatchers are free; below 0 when one has left while his train was out.</summary>
    public int CountAvailable(int contentCategory) =>
        Dispatchers.GetSlots(contentCategory, Context.ServerTime) - Trains.CountEnRoute(contentCategory);

    /// <summary>How many trains could be sent now: each must be at home and have a free dispatcher.</summary>
    /// <param name="contentCategory">Of the trip.</param>
    /// <param name="isFit">Which trains would do; all without it.</param>
    public int CountReady(int contentCategory, Predicate<TrainData>? isFit = null)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains);
        int atHome = 0;                                                  // the HUD asks all the time: no closure
        foreach (var train in trains)
            if (Trains.CanBeDispatched(train.InstanceId, Context.ServerTime) && isFit?.Invoke(train) != false) atHome++;
        return Math.Clamp(CountAvailable(contentCategory), 0, atHome);
    }

    /// <summary>
    /// Whether one more would have something to do. A train that is on a logistics track stays there, and needs no dispatcher.
    /// </summary>
    /// <param name="contentCategory">Of the trips.</param>
    /// <param name="forGood">He also takes over the trains of those who go home again.</param>
    public bool HasTrainForAnother(int contentCategory, bool forGood = false)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains, train => Trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        return trains.Count > (forGood ? Dispatchers.GetPermanentSlots(contentCategory) : Dispatchers.GetSlots(contentCategory, Context.ServerTime));
    }

    /// <summary>Whether the shop has another one who would have something to do.</summary>
    public bool CanHire(int contentCategory) => Dispatchers.CanBuy(contentCategory, Context.ServerTime) && HasTrainForAnother(contentCategory);

    /// <summary>No command ends a hire, so its end is told here, as any other change is.</summary>
    void WatchHires()
    {
        var (from, now) = (_watchedUntil, Context.ServerTime);
        _watchedUntil = now;
        foreach (var hire in _hires)
            if (Dispatchers.GetExpiration(hire.ContentCategoryId, hire.Id) is var end && from <= end && end < now)
                TriggerEvent(new DispatcherEvents.OnDispatcherChanged(hire.ContentCategoryId, DispatcherCategory.Temporary, hire.Id));
    }
}

public sealed partial class PresentationContext
{
    public DispatcherPresenter Dispatchers => GetManager<DispatcherPresenter>()!;
}
