namespace Hollowmere.Models;

/// <summary>
/// The result of a command that has run. <see cref="Server"/> for commands that travel to the backend,
/// <see cref="Client"/> for those that stay here; a failed command returns null.
/// </summary>
public sealed class CommandOutput : ICommandOutputData
{
    public static CommandOutput Server { get; } = new();

    /// <summary>For what others are to see at once, or whose answer the player waits for.</summary>
    public static CommandOutput Urgent { get; } = new() { IsUrgent = true };

    public static CommandOutput Client { get; } = new();

    CommandOutput() { }

    /// <summary>Fails with a word in the log: no screen of the game should have sent this.</summary>
    public static CommandOutput? Refused(string reason, string commandName)
    {
        Log.Error(reason, commandName);
        return null;
    }

    public List<IEventLog> Events => null!;

    public bool IsUrgent { get; private init; }
}
