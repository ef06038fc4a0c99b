using Hollowmere.Models.Jobs;

namespace Hollowmere.Models.Guilds;

public partial interface IGuildModel : IReadOnlyModel
{
    /// <summary>Appends the guild's jobs that the predicate accepts, or all.</summary>
    void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null);

    /// <summary>The guild's job at this place, if the player can see it and has the level for it.</summary>
    JobData? GetJobByJobLocationId(int id);
}
