namespace Hollowmere.World;

/// <summary>What the model tells while the place exists, seen or not.</summary>
public sealed partial class LocalMapLocationBehaviour
{
    void Follow(EventAggregator events)
    {
        events.Register<JobEvents.OnJobAdded>(OnJobAdded);
        events.Register<JobEvents.OnJobRemoved>(OnJobRemoved);
        events.Register<JobEvents.OnJobRewardCollected>(OnJobRewardCollected);
        events.Register<JobContractEvents.OnJobContractAdded>(OnJobContractAdded);
        events.Register<JobContractEvents.OnJobContractRemoved>(OnJobContractRemoved);
        events.Register<JobContractEvents.OnJobContractRewardCollected>(OnJobContractRewardCollected);
        events.Register<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    void Unfollow(EventAggregator events)
    {
        events.Unregister<JobEvents.OnJobAdded>(OnJobAdded);
        events.Unregister<JobEvents.OnJobRemoved>(OnJobRemoved);
        events.Unregister<JobEvents.OnJobRewardCollected>(OnJobRewardCollected);
        events.Unregister<JobContractEvents.OnJobContractAdded>(OnJobContractAdded);
        events.Unregister<JobContractEvents.OnJobContractRemoved>(OnJobContractRemoved);
        events.Unregister<JobContractEvents.OnJobContractRewardCollected>(OnJobContractRewardCollected);
        events.Unregister<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    void OnJobAdded(JobEvents.OnJobAdded e) => ReInitFor(e.Job.LocationId);
    void OnJobRemoved(JobEvents.OnJobRemoved e) => ReInitFor(e.Job.LocationId);

    void OnJobContractRemoved(JobContractEvents.OnJobContractRemoved e) => ReInitFor(e.JobContract.LocationId);

    void OnJobContractAdded(JobContractEvents.OnJobContractAdded e)
    {
        if (Context.GetModel<IContractModel>().TryGetJob(e.ContractId, out var contract)) ReInitFor(contract.LocationId);
    }

    void OnJobRewardCollected(JobEvents.OnJobRewardCollected e)
    {
        if (_locationContent is not JobData job || job == e.Job) ReInit();
    }

    void OnJobContractRewardCollected(JobContractEvents.OnJobContractRewardCollected e)
    {
        if (_locationContent is JobContractData shown && shown.UniqueId == e.JobContract.UniqueId) ReInit();
    }

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        bool concerned = _locationContent switch
        {
            DestinationData destination => destination.Definition.UnlockedBy == e.UnlockId,
            IJob job => job.JobLocation.UnlockedBy.Contains(e.UnlockId),
            _ => true,
        };
        if (concerned) ReInit();
    }

    void ReInitFor(int locationId)
    {
        if (locationId == LocationId) ReInit();
    }
}
