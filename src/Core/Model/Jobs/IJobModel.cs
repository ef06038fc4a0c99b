namespace Hollowmere.Models.Jobs;

public interface IJobModel : IReadOnlyModel
{
    /// <summary>When the player may next replace a job by watching a video.</summary>
    DateTime NextVideoReplaceAt { get; }

    JobData? GetJobByJobLocationId(int id);
    JobData? GetJobById(string id);

    /// <summary>Appends the jobs that the predicate accepts, or all.</summary>
    void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null);

    /// <summary>The jobs that the player can see and has the level for.</summary>
    IEnumerable<JobData> GetActiveJobs();

    bool CanReplaceJob(DateTime serverTime);
    TimeSpan RemainingTimeToNextJobReplacement(DateTime serverTime);

    /// <summary>Returns how much experience the player can still gain. There is no limit below the highest level.</summary>
    int GetMaxJobXp();
}
