namespace Hollowmere.Backend;

/// <summary>Reads a model's state as the record registered for its data name.</summary>
public sealed class InitialDataConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly Dictionary<string, Type> Envelopes = [];

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;
}
