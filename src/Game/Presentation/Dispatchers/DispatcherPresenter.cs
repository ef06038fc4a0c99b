namespace Hollowmere.Presentation;

/// <summary>Counts the free dispatchers, and raises an event when the hire of a temporary one ends.</summary>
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

    /// <summary>Counts all dispatchers, including those whose hire has ended while their trains are still en route.</summary>
    public int CountAll(int contentCategory) =>
        Math.Max(Dispatchers.GetSlots(contentCategory, Context.ServerTime), Trains.CountEnRoute(contentCategory));

    /// <summary>Returns the number of free dispatchers; negative if a hire has ended while the dispatcher's train was en route.</summary>
    public int CountAvailable(int contentCategory) =>
        Dispatchers.GetSlots(contentCategory, Context.ServerTime) - Trains.CountEnRoute(contentCategory);

    /// <summary>Returns how many trains could be sent now: each must be at home and have a free dispatcher.</summary>
    /// <param name="isFit">Which trains count; null for all.</param>
    public int CountReady(int contentCategory, Predicate<TrainData>? isFit = null) =>
        Math.Clamp(CountAvailable(contentCategory), 0, CountAtHome(isFit));

    int CountAtHome(Predicate<TrainData>? isFit = null)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains);
        int atHome = 0;                                                  // no closure, since the HUD calls this all the time
        foreach (var train in trains)
            if (Trains.CanBeDispatched(train.InstanceId, Context.ServerTime) && isFit?.Invoke(train) != false) atHome++;
        return atHome;
    }

    /// <summary>
    /// Whether there is a train for an additional dispatcher. Trains on logistics tracks don't count: they stay there, and need no
    /// dispatcher.
    /// </summary>
    /// <param name="forGood">
    /// Whether the additional dispatcher is permanent, and so also takes over the trains of temporary ones when their hire ends.
    /// </param>
    public bool HasTrainForAnother(int contentCategory, bool forGood = false)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains, train => Trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        return trains.Count > (forGood
            ? Dispatchers.GetPermanentSlots(contentCategory)
            : Dispatchers.GetSlots(contentCategory, Context.ServerTime));
    }

    /// <summary>
    /// Whether one more train could leave at once with an additional dispatcher. Not so after the end of a hire, if the train of that
    /// dispatcher is still out: the additional one would only take it over.
    /// </summary>
    /// <param name="isFit">Which trains count; null for all.</param>
    public bool CanSendWithAnother(int contentCategory, Predicate<TrainData>? isFit = null) =>
        CountAvailable(contentCategory) is >= 0 and var free && free < CountAtHome(isFit);

    /// <summary>Whether the shop is open and sells another dispatcher, and a train could leave with them.</summary>
    public bool CanHire(int contentCategory) => CanHire(contentCategory, isFit: null);

    /// <summary>Whether the shop is open and sells another dispatcher, and a train could leave with them for this target.</summary>
    public bool CanHireFor(ITripTarget target) =>
        CanHire(target.GetDispatcherCategory(Context), train => Trains.IsTrainSuitableForTripTarget(train, target));

    /// <summary>
    /// Returns the text key of the notice that every dispatcher is busy: it asks the player to unload if a train waits for that, and names
    /// the shop only if that sells another dispatcher.
    /// </summary>
    public string WhyNoneIsFree(ITripTarget target)
    {
        int category = target.GetDispatcherCategory(Context);
        return CountAvailable(category) + Trains.CountWaitingForUnload(category) > 0 ? "dispatch.loaded"
            : CanHireFor(target) ? "GUI403" : "GUI404";
    }

    /// <summary>
    /// Returns the offer of another dispatcher whom the player can have for a while without paying; null if there is none, or no train for
    /// them.
    /// </summary>
    public OfferTemporaryDispatcherDefinition? FindFree(int contentCategory) =>
        HasTrainForAnother(contentCategory) && Dispatchers.GetVideoAvailableTime(contentCategory) <= Context.ServerTime
            ? Context.Definitions.Find<OfferTemporaryDispatcherDefinition>(row =>
                row.ContentCategoryId == contentCategory && row.ArticleId == Articles.VideoReward)
            : null;

    bool CanHire(int contentCategory, Predicate<TrainData>? isFit) => Context.HasFeature(Feature.Shop)
        && Dispatchers.CanBuy(contentCategory, Context.ServerTime) && CanSendWithAnother(contentCategory, isFit);

    /// <summary>Raises the event for hires that have just ended, since no command does.</summary>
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
