namespace Hollowmere.Models.Jobs;

public interface IJobModel : IReadOnlyModel
{
    /// <summary>When a job may again be replaced for a video.</summary>
    DateTime NextVideoReplaceAt { get; }

    JobData? GetJobByJobLocationId(int id);
    JobData? GetJobById(string id);

    /// <summary>Appends the jobs that the predicate accepts, or all.</summary>
    void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null);

    /// <summary>The jobs that the player can see and has the level for.</summary>
    IEnumerable<JobData> GetActiveJobs();

    bool CanReplaceJob(DateTime serverTime);
    TimeSpan RemainingTimeToNextJobReplacement(DateTime serverTime);

    /// <summary>How much experience the player can still take: no limit below the highest level.</summary>
    int GetMaxJobXp();
}
