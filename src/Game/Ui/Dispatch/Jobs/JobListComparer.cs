namespace Hollowmere.Ui;

/// <summary>
/// What determines the position of a place in the job list. It is set by the first job that the open list shows for the place.
/// </summary>
/// <param name="Time">The time that this job's card showed.</param>
/// <param name="Turn">The order of places with equal times: jobs whose goods are in stock come first.</param>
/// <param name="Priority">The priority of this job's type.</param>
public readonly record struct JobListSeat(TimeSpan Time, int Turn, int Priority);

/// <summary>Sorts the headings, jobs and orders of the job list.</summary>
/// <param name="seats">The jobs' positions, by their places.</param>
public sealed class JobListComparer(PresentationContext context, IReadOnlyDictionary<int, JobListSeat> seats) : IComparer<JobListEntryData>
{
    public int Compare(JobListEntryData a, JobListEntryData b) => KeyOf(a).CompareTo(KeyOf(b));

    (int, bool, bool, TimeSpan, int, int) KeyOf(JobListEntryData entry)
    {
        var seat = entry.Job is JobData job ? seats[job.JobLocationId] : default;
        return (-PriorityOf(entry), entry.Divider == null, entry.IsLocked(context), seat.Time, seat.Turn, -PayOnDelivery(entry));
    }

    /// <summary>
    /// Returns the priority of an entry. A job that has replaced another one keeps the priority of the replaced job, so that an everyday
    /// job stays where an express job was.
    /// </summary>
    int PriorityOf(JobListEntryData entry) =>
        entry is { IsReady: false, Job: JobData { JobType.Cancelable: true } job } ? seats[job.JobLocationId].Priority : entry.Priority;

    /// <summary>
    /// Returns the gold that an order pays if it can be filled. Two orders may require the same goods: the better one comes first.
    /// </summary>
    static int PayOnDelivery(JobListEntryData entry) =>
        entry is { IsReady: true, Job: JobContractData order } ? order.Contract.Reward.GetGold() : 0;
}
