namespace Hollowmere.Backend;

/// <summary>The player's state, one envelope for each model.</summary>
public sealed class InitialDataResponse : ResponseData
{
    public InitialDataEnvelope[]? Data { get; set; }
}

/// <summary>The state of one model. If no model is registered for its data name, the state is not read.</summary>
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

/// <summary>Receives the player's state during the download.</summary>
public interface IDataParser
{
    void ParseData(InitialDataResponse response);
}
