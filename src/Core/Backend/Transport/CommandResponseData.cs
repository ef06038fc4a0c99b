namespace Hollowmere.Backend;

/// <summary>The answer to commands: the commands that the server sends back, in the order in which they are to be applied.</summary>
public class CommandResponseData : ResponseData
{
    public CommandsCollectionData? Data { get; set; }
}

public sealed class CommandsCollectionData
{
    public int Id { get; set; }
    public CommandDataEnvelope[]? Commands { get; set; }
}

/// <summary>One command of the server. If no type is registered for its name, its data is not read.</summary>
[JsonConverter(typeof(CommandDataConverter), "Command")]
public class CommandDataEnvelope
{
    public virtual string? Command { get; set; }
    public string? Id { get; set; }

    [JsonIgnore]
    public virtual ICommandData? CommandData => null;
}

public sealed class CommandDataEnvelope<T> : CommandDataEnvelope where T : ICommandData
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override ICommandData? CommandData => Data;
}

/// <summary>Marks the data record of a server command.</summary>
public interface ICommandData;
