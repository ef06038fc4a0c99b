namespace Hollowmere.Backend;

public enum LogMode
{
    None = 0,
    Basic = 1,
    Verbose = 2,
}

/// <summary>How commands are gathered and sent; the game's settings override the defaults.</summary>
public sealed class BackendConfiguration
{
    public int CommandsCollectionSize { get; set; } = 20;
    public TimeSpan CommandsAutoSendTime { get; set; } = TimeSpan.FromSeconds(3);
    public int CommandsCollectionRetryCount { get; set; } = 5;
    public LogMode LogMode { get; } = LogMode.Basic;

    /// <summary>How long the game waits at its end for the last commands to be sent.</summary>
    public TimeSpan ShutdownTimeout { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>Completed when the game ends. From then on the pauses between retries are short.</summary>
    public TaskCompletionSource Ending { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Measures the pauses between retries and the timeouts of requests.</summary>
    public TimeProvider Timers { get; init; } = TimeProvider.System;
}
