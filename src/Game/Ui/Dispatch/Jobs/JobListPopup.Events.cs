namespace Hollowmere.Ui;

/// <summary>What changes the list while it is open.</summary>
public sealed partial class JobListPopup
{
    /// <summary>Another job takes the place of one that was replaced: meanwhile the list keeps its length, and stays where it is.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);

    void Follow()
    {
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        RegisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(OnJobCollectionTimeChanged);
        RegisterEvent<ContractEvents.IContractEvent>(OnContractChanged);
        RegisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(OnTrainTripFinished);
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        RegisterEvent<OnCinematicPendingEvent>(OnCinematicPending);
    }

    void OnJobAdded(JobEvents.OnJobAdded e) => ScheduleOnNextTick(Refresh);
    void OnJobRemoved(JobEvents.OnJobRemoved e) => ScheduleOnce(Refresh, Patience);
    void OnJobCollectionTimeChanged(JobEvents.OnJobCollectionTimeChanged e) => ScheduleOnNextTick(Refresh);
    void OnContractChanged(ContractEvents.IContractEvent e) => ScheduleOnNextTick(Refresh);
    void OnTrainTripFinished(ActiveTrainManager.OnTrainTripFinishedEvent e) => ScheduleOnNextTick(Refresh);
    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => ScheduleOnNextTick(Refresh);
    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e) => ScheduleOnNextTick(Refresh);

    /// <summary>A place that is about to change shows it only when nothing stands before it.</summary>
    void OnCinematicPending(OnCinematicPendingEvent e) => CloseAlone();
}
