using Definitions.Game;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;
using Utils.Layout.VirtualLayout;

namespace Hollowmere.Ui;

/// <summary>All jobs and orders: first what the player can collect, then his work in bands.</summary>
public sealed class JobListPopup : MerrowPopup<JobListParameters>
{
    [Wire] DynamicVirtualLayout<JobListEntryData> _layout = new();
    [Wire] UiRect _emptyHolder = null!;

    readonly List<JobData> _jobs = [];
    readonly List<JobContractData> _contracts = [];

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";

    protected override void Init()
    {
        _layout.Init(Context.Pool);
        Refresh();
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        RegisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(OnJobCollectionTimeChanged);
        RegisterEvent<JobContractEvents.OnJobContractAdded>(OnJobContractAdded);
        RegisterEvent<JobContractEvents.OnJobContractRemoved>(OnJobContractRemoved);
        RegisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(OnTrainTripFinished);
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
    }

    protected override void OnClose()
    {
        base.OnClose();
        UnregisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        UnregisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        UnregisterEvent<JobEvents.OnJobCollectionTimeChanged>(OnJobCollectionTimeChanged);
        UnregisterEvent<JobContractEvents.OnJobContractAdded>(OnJobContractAdded);
        UnregisterEvent<JobContractEvents.OnJobContractRemoved>(OnJobContractRemoved);
        UnregisterEvent<ActiveTrainManager.OnTrainTripFinishedEvent>(OnTrainTripFinished);
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        UnregisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        Unschedule(Refresh);
        MarkAsSeen();
    }

    protected override void OnClosed() => _layout.Clear();

    void OnJobAdded(JobEvents.OnJobAdded e) => ScheduleOnNextTick(Refresh);
    void OnJobRemoved(JobEvents.OnJobRemoved e) => ScheduleOnNextTick(Refresh);
    void OnJobCollectionTimeChanged(JobEvents.OnJobCollectionTimeChanged e) => ScheduleOnNextTick(Refresh);
    void OnJobContractAdded(JobContractEvents.OnJobContractAdded e) => ScheduleOnNextTick(Refresh);
    void OnJobContractRemoved(JobContractEvents.OnJobContractRemoved e) => ScheduleOnNextTick(Refresh);
    void OnTrainTripFinished(ActiveTrainManager.OnTrainTripFinishedEvent e) => ScheduleOnNextTick(Refresh);
    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => ScheduleOnNextTick(Refresh);
    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e) => ScheduleOnNextTick(Refresh);

    void Refresh()
    {
        _jobs.Clear();
        _contracts.Clear();
        Context.GetModel<IJobModel>().GetJobs(_jobs, Context.Jobs.IsJobSuitableForJobList);
        Context.GetModel<IContractModel>().GetJobContracts(_contracts, Context.Jobs.IsContractSuitableForJobList);
        var entries = GetEntries();
        _layout.OverlapSet(entries);
        _emptyHolder.Object.Active = entries.Count == 0;
        ScheduleNextRefresh();
    }

    /// <summary>In order; a heading without anything below it is left out.</summary>
    List<JobListEntryData> GetEntries()
    {
        var dividers = Context.Definitions.Get<DividerDefinition>(static divider => divider.Category == "job") ?? [];
        JobListEntryData[] all =
        [
            .. dividers.Select(static divider => new JobListEntryData(divider))
                .Concat(_jobs.Concat<IJob>(_contracts).Select(job => new JobListEntryData(job, Context)))
                .OrderByDescending(static entry => entry.Priority)
                .ThenBy(static entry => entry.Divider == null)
                .ThenBy(entry => entry.IsLocked(Context))
                .ThenBy(static entry => (entry.Job as JobData)?.TravelDuration),
        ];
        var entries = new List<JobListEntryData>();
        for (int i = 0; i < all.Length; i++)
        {
            int count = all.Skip(i + 1).TakeWhile(static entry => entry.Divider == null).Count();
            if (all[i].Divider == null || count > 0) entries.Add(all[i] with { Order = i, Count = count });
        }
        return entries;
    }

    /// <summary>A job can be collected, an order taken, or either ends.</summary>
    void ScheduleNextRefresh()
    {
        var now = Context.ServerTime;
        var next = _jobs.SelectMany(static job => (DateTime[])[job.CollectableFrom, job.ExpiresAt])
            .Concat(_contracts.SelectMany(static contract => (DateTime[])[contract.ReservedUntil ?? default, contract.ExpiresAt]))
            .Where(time => time > now && time != DateTime.MaxValue)
            .DefaultIfEmpty()
            .Min();
        if (next > now) ScheduleOnce(Refresh, next - now);
    }

    void MarkAsSeen()
    {
        Context.GameNotifications.MarkAsSeen(Notification.NewJobs);
        var seen = Context.Storage.Load<List<int>>(StorageKeys.HasSeenJobContract, []);
        var unseen = _contracts.ConvertAll(static contract => contract.UniqueId).Except(seen).ToList();
        if (unseen.Count > 0) Context.Storage.Save(StorageKeys.HasSeenJobContract, seen.Concat(unseen).ToList());
        foreach (var job in _jobs.Where(Context.PlayerPrefs.IsJobNew)) Context.PlayerPrefs.SetJobOpened(job);
        TriggerEventAsync(new JobEvents.OnSeenJobsChanged());
    }
}

/// <summary>Names a band of the job list.</summary>
public sealed class JobListDivider : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<JobListEntryData>
{
    [Wire] Text _text = null!, _countText = null!;

    public Component Component => this;

    public bool IsHandled(JobListEntryData data) => data.Divider != null;

    public void Init(JobListEntryData data) =>
        (_text.Value, _countText.Value) = (Context.Localization.Translate(data.Divider!.NameLocaKey), $"{data.Count}");
}
