namespace Hollowmere.Ui;

/// <summary>The marker over the station. It shows whether passengers wait for a train, or how long it takes until some do.</summary>
public sealed class PassengerStationMarker : ActionMarker
{
    [Wire] Image _articleImage = null!;

    /// <summary>The coloured icon over the grey one. It fills up until trains may go again.</summary>
    [Wire] Image _refill = null!;
    [Wire] UiRect _timeHolder = null!;
    [Wire] CountdownBehaviour _timer = null!;

    (DateTime From, DateTime Until) _pause;

    protected override void WhenCreated()
    {
        RefreshOn<TrainEvents.ITrainTripEvent>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<DispatcherEvents.OnDispatcherChanged>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
    }

    protected override void Refresh()
    {
        var now = Context.ServerTime;
        var board = new DestinationStateCalculator(Context);
        _pause = board.GetStates(board.FindLines()).FindAll(static line => line.State != DestinationState.Locked).ConvertAll(GetPause)
            .DefaultIfEmpty().MinBy(static pause => pause.Until);
        bool isPause = _pause.Until > now;
        _articleImage.Effect = isPause ? UiLook.Gray : UiLook.Plain;
        _refill.SetActive(isPause);
        _timeHolder.SetActive(isPause);
        RefreshAt(isPause ? _pause.Until : null);
        if (!isPause) return;
        ShowProgress();
        _timer.Init(_pause.Until, "");
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _refill.Object.Active) ShowProgress();
    }

    void ShowProgress() => _refill.Fill = (float)((Context.ServerTime - _pause.From) / (_pause.Until - _pause.From));

    /// <summary>
    /// Returns the time for which a line has to wait: until its next train is back, whose fares can then be collected, until its train
    /// limit ends, or until a train or a dispatcher is free for it.
    /// </summary>
    (DateTime From, DateTime Until) GetPause(DestinationRowParameters line)
    {
        var trains = Context.GetModel<ITrainModel>();
        var awaited = line.State switch
        {
            DestinationState.EnRoute => line.Train,
            DestinationState.NoDispatcher or DestinationState.NoTrainAvailable => trains.GetEarliestArrival(ContentCategory.Regular, out _),
            _ => null,
        };
        if (awaited != null)
        {
            var route = trains.GetRoute(awaited.InstanceId);
            return (route.DepartureTime, route.ArrivalTime);
        }
        var end = line.Data.TrainLimitRefreshesAt;
        return line.State == DestinationState.Cooldown ? (end.AddSeconds(-line.Data.LevelDefinition.RefreshTime), end) : default;
    }
}
