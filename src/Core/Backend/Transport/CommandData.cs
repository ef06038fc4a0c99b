namespace Hollowmere.Backend;

/// <summary>One command of the player on its way to the server.</summary>
public sealed class CommandData
{
    public string? Command { get; set; }
    public DateTime Time { get; set; }

    /// <summary>
    /// The command's input record. After deserialization it is plain JSON, until the receiver has found the command by its name.
    /// </summary>
    public object? Parameters { get; set; }

    public IReadOnlyList<object>? Events { get; set; }
    public CommandDebugData? Debug { get; set; }
    public bool IncludeDebugData { get; set; }
}

/// <summary>How full the queue was when an urgent command joined it.</summary>
public sealed class CommandDebugData
{
    public int CollectionsInQueue { get; set; }
    public string? CollectionsInQueueIds { get; set; }
}
