namespace Hollowmere.Models.Boosts;

/// <summary>How boosts change the time of a trip.</summary>
public static class BoostExtensions
{
    /// <summary>Returns the duration in seconds, or 0 if no boost changes it.</summary>
    public static double CalculateJobBoostedDuration(IBoostModel boosts, JobData job, DateTime serverTime) =>
        Calculate(boosts.GetMultiplier(BoostCategory.JobDuration, job.ContentCategoryId, serverTime), job);

    /// <summary>Returns the duration in seconds, or 0 if no boost changes it.</summary>
    public static double CalculateDestinationBoostedDuration(IBoostModel boosts, DestinationData destination, DateTime serverTime) =>
        Calculate(boosts.GetMultiplier(BoostCategory.DestinationDuration, destination.ContentCategoryId, serverTime), destination);

    static double Calculate(decimal multiplier, ITripTarget target) =>
        multiplier == 1 ? 0 : target.TravelDuration.TotalSeconds * (double)multiplier;
}
