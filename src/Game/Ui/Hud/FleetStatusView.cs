namespace Hollowmere.Ui;

/// <summary>
/// Shows, on the button that leads to the fleet, how many of the possible trains are out, and whether one waits to be unloaded, or else
/// when the next one will be back.
/// </summary>
public sealed class FleetStatusView : RefreshingView
{
    [Wire] StateMachineComponent _states = null!;
    [Wire] Text _countText = null!;
    [Wire] CountdownBehaviour _time = null!;

    /// <summary>The colour of the number while some dispatchers are only hired for a time.</summary>
    [Wire] Color _temporaryColor = Color.White;

    /// <summary>Draws the player's attention while trains wait with their cargo.</summary>
    [Wire, Plays("Collectable Reset")] MotionGraph _rivu = null!;

    bool _isCalling;
    (int Occupied, int Slots, bool IsTemporary) _shown = (-1, 0, false);

    protected override void WhenCreated()
    {
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<TrainEvents.OnTrainUnloaded>();
        RefreshOn<TrainEvents.OnTrainSentToDepot>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<DispatcherEvents.OnDispatcherChanged>();
    }

    /// <summary>Refreshes regularly, since new trains and those that leave a logistics track count too.</summary>
    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) Refresh();
    }

    protected override void Refresh()
    {
        var trains = Context.GetModel<ITrainModel>();
        int waiting = trains.CountWaitingForUnload(ContentCategory.Regular), occupied = trains.CountEnRoute(ContentCategory.Regular);
        bool isComing = trains.GetEarliestArrival(ContentCategory.Regular, out var arrivesIn) != null && arrivesIn > TimeSpan.Zero;
        ShowCount(occupied);
        bool isFull = trains.AreSlotsFull(ContentCategory.Regular, Context.ServerTime);
        _states.CheckAndSetState(waiting > 0 ? "Collectable" : !isComing ? "Idle" : isFull ? "Full" : "Running");
        Call(waiting > 0);
        if (isComing && waiting == 0) _time.Init(Context.ServerTime + arrivesIn, "0s");
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Call(false);
    }

    void Call(bool calls)
    {
        if (calls == _isCalling) return;
        _isCalling = calls;
        _rivu.StopAndSendEvent(calls ? "Collectable" : "Reset");
    }

    void ShowCount(int occupied)
    {
        int slots = Context.Dispatchers.CountAll(ContentCategory.Regular);
        int temporary = Context.GetModel<IDispatcherModel>()
            .GetTemporarySlots(ContentCategory.Regular, Context.ServerTime, out int endless);
        var now = (occupied, Slots: slots, IsTemporary: temporary > endless);
        if (now == _shown) return;
        _shown = now;
        _countText.Value = $"{occupied}/{(now.IsTemporary ? $"{slots}".Colorize(_temporaryColor) : slots)}";
    }
}
