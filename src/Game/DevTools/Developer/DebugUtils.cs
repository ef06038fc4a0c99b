namespace Hollowmere.Presentation;

/// <summary>Shows the ids of table rows on the screen, so that developers can look them up.</summary>
public static class DebugUtils
{
    /// <summary>Appends the id of a table row to its name, if the developer has chosen to see ids.</summary>
    public static string AppendDebugId<TId>(this PresentationContext context, string text, TId id) =>
        context.IsDebug ? $"{text} [{id}]" : text;

    /// <summary>The ids of a job's place and of the job's row, while ids are shown.</summary>
    public static string DescribeIds(this PresentationContext context, IJob job) =>
        context.IsDebug ? $"[L-{job.LocationId}]<br>[JL-{job.JobLocation.Id}]" : "";
}
