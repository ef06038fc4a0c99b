namespace Hollowmere.Models;

/// <summary>
/// The result of a command that has run. <see cref="Server"/> for commands that travel to the backend,
/// <see cref="Client"/> for those that stay here; a failed command returns null.
/// </summary>
public sealed class CommandOutput : ICommandOutputData
{
    public static CommandOutput Server { get; } = new();

    /// <summary>
    /// For commands that must reach the server soon, since other players are to see their effect at once or the player waits for the
    /// answer.
    /// </summary>
    public static CommandOutput Urgent { get; } = new() { IsUrgent = true };

    public static CommandOutput Client { get; } = new();

    CommandOutput() { }

    /// <summary>Fails and logs an error, since no screen of the game should have issued this command.</summary>
    public static CommandOutput? Refused(string reason, string commandName)
    {
        Log.Error(reason, commandName);
        return null;
    }

    public List<IEventLog> Events => null!;

    public bool IsUrgent { get; private init; }
}
