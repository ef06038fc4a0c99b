namespace Hollowmere.Models.Jobs;

/// <summary>
/// When the player last collected the rewards of jobs and contracts, as stored on their device. DateTime.MinValue means never.
/// </summary>
public interface IJobHistory
{
    DateTime GetJobRewardCollectedTimeOnLocation(int jobLocationId);
    DateTime GetContractRewardCollectedTime(int contractSlotUniqueId);
}
