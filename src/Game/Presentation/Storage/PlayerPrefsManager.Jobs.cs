namespace Hollowmere.Presentation;

/// <summary>Stores which jobs the player has looked at, and when rewards were collected.</summary>
public sealed partial class PlayerPrefsManager : IJobHistory
{
    const string Read = "_read";
    const string CollectTime = "_job_collect_time";

    /// <summary>Whether the player has neither opened the job nor delivered anything to it.</summary>
    public bool IsJobNew(JobData job) => !HasJobStoryRead(job) && !Has(job.UniqueId);

    public bool HasJobStoryRead(JobData job) => job.Progress > 0 || Has(job.UniqueId + Read);

    public void SetJobOpened(JobData job)
    {
        SetInt(job.UniqueId, 0);
        TriggerEvent(new OnPlayerPrefsChangedEvent(job.UniqueId));
    }

    public void SetJobOpenedAndRead(JobData job)
    {
        SetInt(job.UniqueId + Read, 0);
        SetJobOpened(job);
    }

    public void SetJobRewardCollectedTimeOnLocation(int jobLocationId, DateTime time) => SetDateTime(CollectTimeKey(jobLocationId), time);
    public DateTime GetJobRewardCollectedTimeOnLocation(int jobLocationId) => GetDateTime(CollectTimeKey(jobLocationId));

    public bool IsContractNew(JobContractData contract) => !Load<List<int>>(StorageKeys.HasSeenJobContract, []).Contains(contract.UniqueId);

    public void SetContractsSeen(params IEnumerable<JobContractData> contracts)
    {
        var seen = Load<List<int>>(StorageKeys.HasSeenJobContract, []);
        var all = seen.Union(contracts.Select(static contract => contract.UniqueId)).ToList();
        if (all.Count > seen.Count) Save(StorageKeys.HasSeenJobContract, all);
    }

    public void SetContractRewardCollectedTime(int contractSlotUniqueId, DateTime time) => Save(
        StorageKeys.JobContractRewardCollectedTimes,
        new Dictionary<int, DateTime>(Load<Dictionary<int, DateTime>>(StorageKeys.JobContractRewardCollectedTimes, []))
        {
            [contractSlotUniqueId] = time,
        });

    public DateTime GetContractRewardCollectedTime(int contractSlotUniqueId) =>
        Load<Dictionary<int, DateTime>>(StorageKeys.JobContractRewardCollectedTimes, []).GetValueOrDefault(contractSlotUniqueId);

    /// <summary>
    /// Returns a key that contains the player's id twice in the end, since existing installations have stored it like that.
    /// </summary>
    string CollectTimeKey(int jobLocationId) => SaltWithPid($"{jobLocationId}") + CollectTime;
}
