namespace Hollowmere.Ui;

/// <summary>Over the station: whether passengers wait for a train, or how long it is until some do.</summary>
public sealed class PassengerStationMarker : ActionMarker
{
    [Wire] Image _articleImage = null!;
    [Wire] UiRect _timeHolder = null!;
    [Wire] CountdownBehaviour _timer = null!;

    protected override void WhenCreated()
    {
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
    }

    protected override void Refresh()
    {
        var now = Context.ServerTime;
        var open = Context.GetManager<DestinationPresenter>()!.LimitedDestinationIds
            .Select(Context.GetModel<IDestinationModel>().ById).OfType<DestinationData>()
            .Where(one => one.IsVisible(Context.GameModel)).ToList();
        var earliest = open.TrueForAll(one => one.IsTrainLimitReached(now)) ? open.MinBy(static one => one.TrainLimitRefreshesAt) : null;
        _articleImage.Effect = earliest == null ? UiLook.Plain : UiLook.Gray;
        _timeHolder.SetActive(earliest != null);
        if (earliest == null) return;
        _timer.Init(earliest.TrainLimitRefreshesAt, "");
        ScheduleOnce(Refresh, earliest.TrainLimitRefreshesAt - now);
    }
}
