namespace Hollowmere;

/// <summary>Names a command for the server. A command without a name is not sent.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CommandAttribute : Attribute
{
    public CommandAttribute() => IsExecutedLocally = true;

    public CommandAttribute(string commandName) => CommandName = commandName;

    /// <summary>Feature and verb: "Contract:Accept".</summary>
    public string CommandName { get; } = "";

    public bool IsExecutedLocally { get; }

    /// <summary>Whether the batch with this command is sent at once, without waiting for the next automatic send.</summary>
    public bool SendImmediately { get; set; }

    /// <summary>Whether the command is sent in a request of its own instead of in a batch.</summary>
    public bool IsAsync { get; set; }
}
