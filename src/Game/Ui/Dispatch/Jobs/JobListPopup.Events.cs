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
        RegisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => ScheduleOnNextTick(RefreshGoods));
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<OnCinematicPendingEvent>(OnCinematicPending);
    }

    /// <summary>A job stands here until the next one comes to its place: the others stay where they are.</summary>
    void KeepReplaced(JobData[] before)
    {
        var replaced = before.Where(old => !old.IsFinished() && _jobs.TrueForAll(job => job.JobLocationId != old.JobLocationId)).ToList();
        _jobs.AddRange(replaced);
        if (replaced.Count > 0) ScheduleOnce(StopWaiting, ReplacementPopup.Patience);
        else Unschedule(StopWaiting);
    }

    void StopWaiting()
    {
        _jobs.Clear();
        Refresh();
    }

    /// <summary>An order that the player has just bought the last goods for goes to the top, and he with it.</summary>
    void RefreshGoods()
    {
        var lacking = _layout.VisibleElements.Where(static entry => entry is { Job: JobContractData, IsReady: false }).ToList();
        Refresh();
        if (lacking.Exists(entry => _layout.Any(one => one.IsReady && one.Job == entry.Job))) _layout.ScrollRect.GlideTo(default);
    }

    /// <summary>
    /// A place that is about to change shows it only when nothing stands before it. Then the list goes on with what still waits, unless the
    /// player has left or opened it himself.
    /// </summary>
    void OnCinematicPending(OnCinematicPendingEvent e)
    {
        var place = GetPlace();
        Context.Popups.CloseBelow<JobListPopup>();                       // the tasks that have led here
        CloseAlone();
        Context.EnqueueAction(GoOn, PopupTurn.AfterFilm);

        void GoOn()
        {
            if (GetPlace() == place && Context.Popups.IsEmpty() && Context.GameNotifications[Notification.CollectableJobs] > 0)
                Context.Popups.Open(new JobListParameters());
        }

        static ScreenReturnMetadata GetPlace() => ScreenReturnHandler.Create(Context, UseTransition.No);
    }
}
