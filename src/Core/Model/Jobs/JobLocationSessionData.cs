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

/// <summary>Where the player stands on a location's line: a level from 1, in the nth run from 0.</summary>
public sealed record JobLocationLineData(int JobLocationId, int Level, int Sequence);
