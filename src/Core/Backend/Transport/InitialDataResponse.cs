namespace Hollowmere.Backend;

/// <summary>The player's state, one envelope for each model.</summary>
public sealed class InitialDataResponse : ResponseData
{
    public InitialDataEnvelope[]? Data { get; set; }
}

/// <summary>One model's state. Without a model registered for its data name, the state stays unread.</summary>
[JsonConverter(typeof(InitialDataConverter), "Type")]
public class InitialDataEnvelope
{
    public virtual string? Type { get; set; }

    [JsonIgnore]
    public virtual object? InitialData => null;
}

public sealed class InitialDataEnvelope<T> : InitialDataEnvelope
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override object? InitialData => Data;
}

/// <summary>Takes the player's state as it arrives.</summary>
public interface IDataParser
{
    void ParseData(InitialDataResponse response);
}
