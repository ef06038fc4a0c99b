using Corvane.Common.Localization;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Regions;
using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Sends trains to one job or destination.</summary>
public sealed class TrainDispatchPopup : MerrowPopup<TrainDispatchParameters>
{
    const float ExpiryNotice = 3.5f;

    static readonly HashSet<string> RelevantBoostCategories =
    [
        BoostCategory.Article, BoostCategory.ArticleCategory, BoostCategory.TrainPower, BoostCategory.TrainPowerEra, BoostCategory.TrainPowerSpecific,
        BoostCategory.TrainPowerContentCategory, BoostCategory.JobDuration, BoostCategory.DestinationDuration, BoostCategory.DestinationIncome,
    ];

    [Wire] TrainDispatchReferences _references = new();

    TrainDispatchStrategy? _strategy;

    public override uint Priority => PopupPriority.Low;

    ITripTarget Target => Parameters.TripTarget;

    public bool IsValid(Predicate<ITripTarget> predicate) => predicate(Target);

    protected override void Init()
    {
        _strategy?.Dispose();
        _strategy = Target switch
        {
            DestinationData destination => new DispatchToDestinationStrategy(Context, _references, destination),
            JobData job => new DispatchToJobStrategy(Context, _references, job),
            _ => throw new ArgumentOutOfRangeException(nameof(Parameters), Target, "Trains go to jobs and destinations only."),
        };
        _references.AvailableTrains.Clear();
        _strategy.Init();
        if (Target.ExpiresAt != DateTime.MinValue) ScheduleOnce(CloseExpired, Target.ExpiresAt - Context.ServerTime);
        Follow();
    }

    protected override void OnReopened()
    {
        base.OnReopened();
        if (Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetLocationByLocationIdInActiveRegion(Target.LocationId) == null) return;
        Context.ScreenNavigator.RefocusCamera(Target, LocationParameters.None, ScreenReturnHandler.Create(Context, UseTransition.No));
    }

    protected override void OnClose()
    {
        base.OnClose();
        _strategy?.Dispose();
        _strategy = null;
        Unfollow();
        Unschedule(Refresh);
        Unschedule(CloseExpired);
        if (Target.RegionId == Regions.Station) Context.ScreenNavigator.ZoomOutStation();
        else Context.ScreenNavigator.ZoomOutLocalMap();
    }

    void Follow()
    {
        RegisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched);
        RegisterEvent<TrainEvents.OnTrainUnloaded>(OnTrainUnloaded);
        RegisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(OnTrainTripFinished);
        RegisterEvent<JobEvents.OnJobRewardCollected>(OnJobRewardCollected);
        RegisterEvent<JobEvents.OnJobUpdated>(OnJobUpdated);
        RegisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    void Unfollow()
    {
        UnregisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched);
        UnregisterEvent<TrainEvents.OnTrainUnloaded>(OnTrainUnloaded);
        UnregisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(OnTrainTripFinished);
        UnregisterEvent<JobEvents.OnJobRewardCollected>(OnJobRewardCollected);
        UnregisterEvent<JobEvents.OnJobUpdated>(OnJobUpdated);
        UnregisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        UnregisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    void OnTrainDispatched(TrainEvents.OnTrainDispatched e) => ScheduleOnNextTick(Refresh);
    void OnTrainUnloaded(TrainEvents.OnTrainUnloaded e) => ScheduleOnNextTick(Refresh);
    void OnTrainTripFinished(ActiveTrainManager.OnTrainTripFinishedEvent e) => ScheduleOnNextTick(Refresh);

    void OnJobUpdated(JobEvents.OnJobUpdated e)
    {
        if (e.Job == Target) ScheduleOnNextTick(Refresh);
    }

    void OnJobRewardCollected(JobEvents.OnJobRewardCollected e)
    {
        if (e.Job.LocationId == Target.LocationId) CloseSelf();
    }

    void OnJobRemoved(JobEvents.OnJobRemoved e)
    {
        if (Target is JobData job && job.UniqueId == e.Job.UniqueId) CloseSelf();
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (RelevantBoostCategories.Contains(e.Category)) ScheduleOnNextTick(Refresh);
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (Target is JobData job && job.ArticleId == e.ArticleId) ScheduleOnNextTick(Refresh);
    }

    /// <summary>Once, however much has happened in a frame.</summary>
    void Refresh() => _strategy?.Init();

    void CloseExpired()
    {
        if (!Object.ActiveInTree) return;
        FloatingNotificationTextProvider.ShowText("DYN047".Translate(), ExpiryNotice);
        CloseSelf();
    }
}
