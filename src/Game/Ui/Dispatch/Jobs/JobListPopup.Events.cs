namespace Hollowmere.Ui;

/// <summary>What changes the list while it is open.</summary>
public sealed partial class JobListPopup
{
    void Follow()
    {
        RegisterEvent<JobEvents.OnJobAdded>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<JobEvents.OnJobRemoved>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<ContractEvents.IContractEvent>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<SupplyPresenter.OnSupplyChanged>(_ => RefreshGoods());
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<OnCinematicPendingEvent>(OnCinematicPending);
        RegisterEvent<ItemAnimationEvents.OnDelayedStartExpected>(_ => _heldUntil = Clock.Now + RewardArticlesBehaviour.DoublingTime);
    }

    /// <summary>Makes the list narrower when the player has made the window smaller, or its sides would be out of sight.</summary>
    protected override void EveryFrame()
    {
        base.EveryFrame();
        if (UpdateState.LowPriorityPrimeUpdate && _columns > MaxColumns) Refresh();
    }

    /// <summary>Keeps a replaced job in the list until the next one comes to its place, so that the others don't move.</summary>
    void KeepReplaced(JobData[] before)
    {
        var replaced = before.Where(old => !old.IsFinished() && _jobs.TrueForAll(job => job.JobLocationId != old.JobLocationId)).ToList();
        _jobs.AddRange(replaced);
        if (replaced.Count > 0) ScheduleOnce(StopWaiting, ReplacementPopup.SuccessorTimeout);
        else Unschedule(StopWaiting);
    }

    void StopWaiting()
    {
        _jobs.Clear();
        Refresh();
    }

    /// <summary>
    /// Refreshes the list after the stock has changed. If the player has just bought the last goods for an order, the order moves to the
    /// top, and the list scrolls there.
    /// </summary>
    void RefreshGoods()
    {
        var lacking = _layout.VisibleElements.Where(static entry => entry is { Job: JobContractData, IsReady: false }).ToList();
        Refresh();
        if (lacking.Exists(entry => _layout.Any(one => one.IsReady && one.Job == entry.Job))) _layout.ScrollRect.ScrollTo(default);
    }

    /// <summary>
    /// Closes the list, since the camera shows a changed place only while no popup is open. After that, the list opens again if there are
    /// still rewards to collect, unless the player has gone elsewhere or opened another popup.
    /// </summary>
    void OnCinematicPending(OnCinematicPendingEvent e)
    {
        var place = GetPlace();
        Context.Popups.CloseBelow<JobListPopup>();                       // the task list from which the player came
        CloseAlone();
        Context.EnqueueAction(GoOn, PopupOrder.AfterFilm);

        void GoOn()
        {
            if (GetPlace() == place && Context.Popups.IsEmpty() && Context.GameNotifications[Notification.CollectableJobs] > 0)
                Context.Popups.Open(new JobListParameters());
        }

        static ScreenReturnMetadata GetPlace() => ScreenReturnHandler.Create(Context, UseTransition.No);
    }
}
