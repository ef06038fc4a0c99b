namespace Hollowmere.Models.Jobs;

/// <summary>What a job location tells now: the beginning of a new run, and the text or dialogue of the level.</summary>
public readonly record struct JobStory(string? SequenceLocaKey, string? DescriptionLocaKey, DialogueDefinition? Dialogue)
{
    static readonly TimeSpan Remembered = TimeSpan.FromDays(30);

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

    /// <summary>Then the description is not told, not even when the dialogue is missing.</summary>
    public bool HasDialogue { get; private init; }

    /// <summary>A player who was away for long has forgotten the last one.</summary>
    static bool IsNewRun(IJob job, JobLocationLineData line, IGameModelContext context) =>
        line is { Level: 1, Sequence: > 0 } && context.ServerTime - job.GetRewardCollectedTime(context) < Remembered;

    /// <summary>What has happened does not happen again: the levels of a second round count on behind those of the first.</summary>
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
    /// <summary>Appends the story's text keys.</summary>
    public static void GetStoryLocas(this IJob job, List<string> locaCodes, IGameModelContext context)
    {
        var story = JobStory.Of(job, context);
        if (story.SequenceLocaKey is { } sequence) locaCodes.Add(sequence);
        if (story.DescriptionLocaKey is { } description) locaCodes.Add(description);
    }
}
