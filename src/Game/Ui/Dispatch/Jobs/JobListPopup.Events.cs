namespace Hollowmere.Ui;

/// <summary>What changes the list while it is open.</summary>
public sealed partial class JobListPopup
{
    /// <summary>Another job takes the place of one that was replaced: meanwhile the list keeps its length, and stays where it is.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);

    void Follow()
    {
        RegisterEvent<JobEvents.OnJobAdded>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<JobEvents.OnJobRemoved>(_ => ScheduleOnce(Refresh, Patience));
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<ContractEvents.IContractEvent>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => ScheduleOnNextTick(RefreshGoods));
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<OnCinematicPendingEvent>(OnCinematicPending);
    }

    /// <summary>An order that the player has just bought the last goods for goes to the top, and he with it.</summary>
    void RefreshGoods()
    {
        var lacking = _layout.VisibleElements.Where(static entry => entry is { Job: JobContractData, IsReady: false }).ToList();
        Refresh();
        if (lacking.Exists(entry => _layout.GetIndexOf(entry with { IsReady = true }) >= 0)) _layout.ScrollRect.GlideTo(default);
    }

    /// <summary>A place that is about to change shows it only when nothing stands before it.</summary>
    void OnCinematicPending(OnCinematicPendingEvent e) => CloseAlone();
}
