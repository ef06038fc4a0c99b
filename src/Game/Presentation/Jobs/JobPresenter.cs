namespace Hollowmere.Presentation;

/// <summary>Counts the new jobs and those that wait for the player, and shows the reward when one is collected.</summary>
public sealed class JobPresenter : ManagerBase
{
    const double UpdateDelay = 1;

    readonly List<JobData> _jobs = [];
    readonly List<JobContractData> _jobContracts = [];

    IContractModel _contractModel = null!;
    IJobModel _jobModel = null!;
    IPlayerModel _playerModel = null!;
    IUnlockedContentModel _unlockedContentModel = null!;

    /// <summary>The job whose window the player has opened last. Beginners are led back to it.</summary>
    public string? LastOpened { get; set; }

    /// <summary>The contracts for whose goods the player has looked. They count like jobs; all others are only offers.</summary>
    public HashSet<ContractData> SoughtContracts { get; } = [];

    public override void Init()
    {
        (_contractModel, _jobModel) = (Context.GetModel<IContractModel>(), Context.GetModel<IJobModel>());
        (_playerModel, _unlockedContentModel) = (Context.GetModel<IPlayerModel>(), Context.GetModel<IUnlockedContentModel>());
        ScheduleOnNextTick(Update);
        UpdateOn<JobEvents.OnJobAdded>(Update);
        UpdateOn<JobEvents.OnJobCollectionTimeChanged>(Update);
        UpdateOn<JobEvents.OnJobRemoved>(Update);
        UpdateOn<JobEvents.OnSeenJobsChanged>(Update);
        UpdateOn<ActiveJobManager.OnJobExpiredEvent>(Update);
        UpdateOn<JobContractEvents.IJobContractEvent>(Update);
        UpdateOn<JobContractEvents.OnJobContractRemoved>(Update);
        UpdateOn<WarehouseEvents.OnArticleChanged>(Update);
        RegisterEvent<JobEvents.OnJobRewardCollected>(e => ShowReward(e.Reward));
    }

    public bool IsJobSuitableForJobList(JobData job) => job.JobType.IsVisibleInJobList && IsJobValid(job);
    public bool IsJobValid(JobData job) => job.IsVisible(Context.GameModel) && IsJobLocationAvailable(job);

    /// <summary>
    /// Whether a contract is shown in the job list. That includes contracts that the player can't fulfil before a later time.
    /// </summary>
    public bool IsContractSuitableForJobList(JobContractData contract) =>
        !contract.Contract.IsAway() && !contract.Contract.IsExpired(Context.ServerTime)
        && _playerModel.Level >= contract.JobLocation.LevelFrom && _unlockedContentModel.AreClaimed(contract.JobLocation.UnlockedBy, out _);

    /// <summary>
    /// Whether the player has the goods for a contract, or can collect its reward. A contract counts even before its card activates it:
    /// otherwise the card would move to another place in the list as soon as the player sees it.
    /// </summary>
    public bool WaitsForPlayer(JobContractData contract) =>
        _contractModel.IsAcceptable(contract.ContractId) || _contractModel.IsReservable(contract.ContractId)
        || contract.Contract.CanActivate(Context.ServerTime)
            && Context.GetModel<IWarehouseModel>().HasEnough(contract.Contract.Conditions);

    public bool IsJobLocationAvailable(JobData jobData) => _playerModel.Level >= jobData.JobLocation.LevelFrom
        && jobData.UnlocksAt <= Context.ServerTime
        && jobData.JobLocation.Region != null
        && _unlockedContentModel.AreClaimed(jobData.JobLocation.UnlockedBy, out _);

    /// <summary>Returns when the next locked job opens, for which there is no event; DateTime.MaxValue if none is locked.</summary>
    public DateTime GetNextOpening()
    {
        using var loan = ListPool<JobData>.Get(out var closed);
        _jobModel.GetJobs(closed, job => job.IsLocked(Context.ServerTime));
        return closed.Select(static job => job.UnlocksAt).DefaultIfEmpty(DateTime.MaxValue).Min();
    }

    public void Collect(JobData job)
    {
        Context.ProcessCommand(new CollectJobRewardInput(job.JobLocationId));
        Context.PlayerPrefs.SetJobRewardCollectedTimeOnLocation(job.JobLocationId, Context.ServerTime);
    }

    void Update()
    {
        _jobs.Clear();
        _jobModel.GetJobs(_jobs, IsJobSuitableForJobList);
        _jobContracts.Clear();
        _contractModel.GetJobContracts(_jobContracts, IsContractSuitableForJobList);
        var (now, seen) = (Context.ServerTime, Context.Storage.Load<List<int>>(StorageKeys.HasSeenJobContract, []));
        Context.GameNotifications[Notification.NewJobs] =
            _jobs.Count(Context.PlayerPrefs.IsJobNew) + _jobContracts.Count(contract => !seen.Contains(contract.UniqueId));
        Context.GameNotifications[Notification.CollectableJobs] =
            _jobs.Count(job => job.IsCollectable(now)) + _jobContracts.Count(WaitsForPlayer);
        ScheduleUpdate(now);
    }

    /// <summary>Schedules an update for shortly after the next job opens or can be collected, or the next reservation ends.</summary>
    void ScheduleUpdate(DateTime now)
    {
        var next = _jobs.Select(static job => job.CollectableFrom)
            .Concat(_jobContracts.Select(static contract => contract.ReservedUntil ?? DateTime.MinValue))
            .Where(time => time > now).Append(GetNextOpening()).Min();
        if (next != DateTime.MaxValue) ScheduleOnce(Update, (next - now).TotalSeconds + UpdateDelay);
    }

    void ShowReward(Reward reward) =>
        Context.Popups.Open(new RewardReceivedParameters("GUI182".Translate(), reward, ApplyBoosts: true) { ClosesByItself = true });
}

public sealed partial class PresentationContext
{
    public JobPresenter Jobs => GetManager<JobPresenter>()!;
}
