namespace Hollowmere.World;

/// <summary>
/// Handles the model's events as long as the place exists, visible or not. Its content is then up to date when the region is shown.
/// </summary>
public sealed partial class LocalMapLocationBehaviour
{
    protected override void WhenCreated()
    {
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded);
        RegisterEvent<JobEvents.OnJobRemoved>(OnJobRemoved);
        RegisterEvent<GuildEvents.OnGuildJobAdded>(e => ReInitFor(e.Job.LocationId));
        RegisterEvent<GuildEvents.OnGuildJobRemoved>(e => ReInitFor(e.Job.LocationId));
        RegisterEvent<JobEvents.OnJobRewardCollected>(OnJobRewardCollected);
        RegisterEvent<JobContractEvents.OnJobContractAdded>(OnJobContractAdded);
        RegisterEvent<JobContractEvents.OnJobContractRemoved>(OnJobContractRemoved);
        RegisterEvent<JobContractEvents.OnJobContractRewardCollected>(OnJobContractRewardCollected);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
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
