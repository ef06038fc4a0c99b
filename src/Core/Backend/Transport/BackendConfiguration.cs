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

    /// <summary>How long the end of the game waits for the last commands to leave.</summary>
    public TimeSpan LastPatience { get; set; } = TimeSpan.FromSeconds(3);

    /// <summary>Done when the game ends: from then on no try waits long for the next.</summary>
    public TaskCompletionSource Ending { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Runs the pauses between tries and the patience with a silent server.</summary>
    public TimeProvider Timers { get; init; } = TimeProvider.System;
}
