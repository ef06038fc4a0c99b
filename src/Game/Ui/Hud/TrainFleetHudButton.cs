namespace Hollowmere.Ui;

/// <summary>
/// Opens the list of the trains that are under way, or closes it if it is open. Shows how many of the possible trains are out, and whether
/// one waits to be unloaded, or else when the next one will be back.
/// </summary>
public sealed class TrainFleetHudButton : FeatureHudButton
{
    [Wire] int _contentCategory = ContentCategory.Regular;
    [Wire] StateMachineComponent _states = null!;
    [Wire] Text _countText = null!;
    [Wire] CountdownBehaviour _timerText = null!;

    /// <summary>The colour of the number while some dispatchers are only hired for a time.</summary>
    [Wire] Color _temporaryColor = Color.White;

    /// <summary>Draws the player's attention while trains wait with their cargo.</summary>
    [Wire, Plays("Collectable Reset")] MotionGraph _rivu = null!;

    bool _wasCollectable;
    (int Occupied, int Slots, bool IsTemporary) _shown = (-1, 0, false);

    protected override string PopupId => PopupIds.TrainFleet;

    protected override void OnClick()
    {
        if (Context.Popups.IsVisible<TrainFleetPopup>()) Context.Popups.Close<TrainFleetPopup>();
        else Context.Popups.Open(new TrainFleetParameters(_contentCategory));
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateAfter<TrainEvents.OnTrainDispatched>();
        UpdateAfter<TrainEvents.OnTrainUnloaded>();
        UpdateAfter<TrainEvents.OnTrainSentToDepot>();
        UpdateAfter<ActiveTrainManager.OnTrainTripFinishedEvent>();
        UpdateAfter<DispatcherEvents.OnDispatcherChanged>();
        UpdateValues();
    }

    /// <summary>
    /// Updates regularly, since the numbers also change when the player gets a train, or when one leaves a logistics track.
    /// </summary>
    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) UpdateValues();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Call(false);
    }

    void UpdateAfter<TEvent>() where TEvent : IEvent => RegisterEvent<TEvent>(_ => ScheduleOnNextTick(UpdateValues));

    void UpdateValues()
    {
        var trains = Context.GetModel<ITrainModel>();
        UpdateOccupiedTrainCountText(trains.CountEnRoute(_contentCategory));
        bool isCollectable = trains.CountWaitingForUnload(_contentCategory) > 0;
        bool isComing = trains.GetEarliestArrival(_contentCategory, out var arrivesIn) != null && arrivesIn > TimeSpan.Zero;
        _states.CheckAndSetState(isCollectable ? "Collectable" : !isComing ? "Idle"
            : trains.AreSlotsFull(_contentCategory, Context.ServerTime) ? "Full" : "Running");
        if (isComing && !isCollectable) _timerText.Init(Context.ServerTime + arrivesIn, "0s");
        Call(isCollectable);
    }

    void Call(bool isCollectable)
    {
        if (isCollectable == _wasCollectable) return;
        _wasCollectable = isCollectable;
        _rivu.StopAndSendEvent(isCollectable ? "Collectable" : "Reset");
    }

    void UpdateOccupiedTrainCountText(int occupied)
    {
        int slots = Context.Dispatchers.CountAll(_contentCategory);
        int temporary = Context.GetModel<IDispatcherModel>().GetTemporarySlots(_contentCategory, Context.ServerTime, out int endless);
        var now = (occupied, Slots: slots, IsTemporary: temporary > endless);
        if (now == _shown) return;
        _shown = now;
        _countText.Value = $"{occupied}/{(now.IsTemporary ? $"{slots}".Colorize(_temporaryColor) : slots)}";
    }
}
