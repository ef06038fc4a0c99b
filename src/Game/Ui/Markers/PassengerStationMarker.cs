namespace Hollowmere.Ui;

/// <summary>Over the station: whether passengers wait for a train, or how long it is until some do.</summary>
public sealed class PassengerStationMarker : ActionMarker
{
    [Wire] Image _articleImage = null!;

    /// <summary>Over the grey icon: its colours come back until trains may go again.</summary>
    [Wire] Image _refill = null!;
    [Wire] UiRect _timeHolder = null!;
    [Wire] CountdownBehaviour _timer = null!;

    DestinationData? _earliest;

    protected override void WhenCreated()
    {
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
    }

    protected override void Refresh()
    {
        var (now, trains) = (Context.ServerTime, Context.GetModel<ITrainModel>());
        var board = new DestinationStateCalculator(Context);
        var free = board.FindLines().FindAll(one => !board.IsLocked(one) && trains.GetEnRouteTo(one) == null);
        _earliest = free.TrueForAll(one => one.IsTrainLimitReached(now)) ? free.MinBy(static one => one.TrainLimitRefreshesAt) : null;
        _articleImage.Effect = _earliest == null ? UiLook.Plain : UiLook.Gray;
        _refill.SetActive(_earliest != null);
        _timeHolder.SetActive(_earliest != null);
        if (_earliest == null) return;
        _refill.Fill = _earliest.GetTrainLimitNormalizedProgress(now);
        _timer.Init(_earliest.TrainLimitRefreshesAt, "");
        ScheduleOnce(Refresh, _earliest.TrainLimitRefreshesAt - now);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _earliest != null)
            _refill.Fill = _earliest.GetTrainLimitNormalizedProgress(Context.ServerTime);
    }
}
