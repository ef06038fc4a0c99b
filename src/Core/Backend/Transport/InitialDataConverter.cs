using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>Reads a model's state as the record registered for its data name.</summary>
public sealed class InitialDataConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ConcurrentDictionary<string, Type> Envelopes = [];

    public static void Add(string typeName, Type envelopeType)
    {
        if (envelopeType.IsAssignableTo(typeof(InitialDataEnvelope))) Envelopes[typeName] = envelopeType;
        else Log.Warning($"Trying to add wrong type! {envelopeType.FullName}", "Backend");
    }

    /// <summary>Prepares the JSON contracts of all registered classes before the state arrives.</summary>
    public static void Preload() => JsonContracts.Preload(Envelopes.Values);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;
}
