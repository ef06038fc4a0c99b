using System.Collections.Concurrent;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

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

    /// <summary>Has a worker look at the records' classes while the state is on its way: that takes longer than reading it.</summary>
    public static void StudyAhead() => _ = Task.Run(static () =>
    {
        var resolver = JsonSerializer.Create(BackendFacade.JsonSerializerSettings).ContractResolver;
        HashSet<Type> known = [];
        foreach (var envelope in Envelopes.Values) Study(envelope);

        void Study(Type? type)
        {
            if (type is null || !known.Add(type)) return;
            var contract = resolver.ResolveContract(type);
            Study((contract as JsonArrayContract)?.CollectionItemType);
            Study((contract as JsonDictionaryContract)?.DictionaryValueType);
            if (contract is not JsonObjectContract record) return;
            foreach (var member in record.Properties.Where(static member => member is { Writable: true, Ignored: false }))
                Study(member.PropertyType);
        }
    });

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;
}
