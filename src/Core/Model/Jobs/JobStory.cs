namespace Hollowmere.Models.Jobs;

/// <summary>
/// The texts that a job location shows now: one at the start of a new run through its line, and the text or dialogue of the current level.
/// </summary>
public readonly record struct JobStory(string? SequenceLocaKey, string? DescriptionLocaKey, DialogueDefinition? Dialogue)
{
    static readonly TimeSpan MaxAbsence = TimeSpan.FromDays(30);

    public static JobStory Of(IJob job, IGameModelContext context)
    {
        if (context.GetReadOnly<IJobLocationModel>().GetLine(job.JobLocation.Id) is not { } line) return default;
        string? sequence = IsNewRun(job, line, context) ? job.JobLocation.SequenceLocaKey : null;
        var row = FindLine(job, line, context);
        return new JobStory(
            string.IsNullOrEmpty(sequence) ? null : sequence,
            string.IsNullOrEmpty(row?.DescriptionLocaKey) ? null : row.DescriptionLocaKey,
            row is { HasDialogue: true } ? context.Definitions.Find<DialogueDefinition>(row.DialogueId) : null)
        {
            HasDialogue = row?.HasDialogue ?? false
        };
    }

    /// <summary>
    /// Whether the level has a dialogue. The description is then not shown, even if the dialogue's definition is missing.
    /// </summary>
    public bool HasDialogue { get; private init; }

    /// <summary>
    /// Whether to show the text for a new run. Players who have not collected here for long have forgotten the previous run.
    /// </summary>
    static bool IsNewRun(IJob job, JobLocationLineData line, IGameModelContext context) =>
        line is { Level: 1, Sequence: > 0 } && context.ServerTime - job.GetRewardCollectedTime(context) < MaxAbsence;

    /// <summary>
    /// Finds the text for the current level. The levels of a second run are numbered on from those of the first, so that no story is
    /// repeated.
    /// </summary>
    static JobLineDefinition? FindLine(IJob job, JobLocationLineData line, IGameModelContext context)
    {
        int location = job.JobLocation.Id, level = line.Sequence * job.JobLocation.MaxLevel + line.Level;
        string category = job.Category;
        return context.Definitions.Find<JobLineDefinition>(row =>
            row.JobLocationId == location && row.Level == level && row.Category == category);
    }
}

public static class JobLocationExtensions
{
    public static void GetStoryLocas(this IJob job, List<string> locaCodes, IGameModelContext context)
    {
        var story = JobStory.Of(job, context);
        if (story.SequenceLocaKey is { } sequence) locaCodes.Add(sequence);
        if (story.DescriptionLocaKey is { } description) locaCodes.Add(description);
    }
}
