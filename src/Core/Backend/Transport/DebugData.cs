using System.Diagnostics;

namespace Hollowmere.Backend;

/// <summary>How long a request took, and how long its answer took to read.</summary>
public sealed class DebugData
{
    readonly Stopwatch _stopwatch = Stopwatch.StartNew();

    public TimeSpan RequestTime { get; set; }
    public TimeSpan ProcessingTime { get; set; }

    public void MarkRequestTime() => RequestTime = _stopwatch.Elapsed;

    public void MarkProcessingTime() => ProcessingTime = _stopwatch.Elapsed - RequestTime;
}

/// <summary>Implemented by the data of server commands that need these times.</summary>
public interface IDebugData
{
    DebugData? DebugData { set; }
}
