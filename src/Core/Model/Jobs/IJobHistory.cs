namespace Hollowmere.Models.Jobs;

/// <summary>What a client remembers of jobs on its own device. The smallest date stands for never.</summary>
public interface IJobHistory
{
    DateTime GetJobRewardCollectedTimeOnLocation(int jobLocationId);
    DateTime GetContractRewardCollectedTime(int contractSlotUniqueId);
}
