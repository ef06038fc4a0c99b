namespace Hollowmere.Models.Jobs;

public sealed class JobLocationSessionData
{
    public List<JobLocationLineSessionData> Lines { get; set; } = [];
}

public sealed class JobLocationLineSessionData
{
    public int JobLocationId { get; set; }
    public int Level { get; set; }
    public int Sequence { get; set; }
}

/// <summary>
/// The player's position on a location's line: the level, from 1, and the number of the run through the line (Sequence), from 0.
/// </summary>
public sealed record JobLocationLineData(int JobLocationId, int Level, int Sequence);
