namespace Hollowmere.Backend;

/// <summary>Reads a server command as the envelope registered for its name.</summary>
public sealed class CommandDataConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly Dictionary<string, Type> Envelopes = [];

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;
}
