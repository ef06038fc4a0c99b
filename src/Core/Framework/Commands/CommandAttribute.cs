namespace Hollowmere;

/// <summary>Names a command for the server; without a name it stays in the client.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CommandAttribute : Attribute
{
    public CommandAttribute() => IsExecutedLocally = true;

    public CommandAttribute(string commandName) => CommandName = commandName;

    /// <summary>Feature and verb: "Contract:Accept".</summary>
    public string CommandName { get; } = "";

    public bool IsExecutedLocally { get; }

    /// <summary>The batch that holds it leaves without waiting for the next automatic send.</summary>
    public bool SendImmediately { get; set; }

    /// <summary>Sent alone instead of in a batch.</summary>
    public bool IsAsync { get; set; }
}
