using Newtonsoft.Json.Serialization;

namespace Hollowmere.Backend;

/// <summary>Creates the serializer's contracts in advance, since creating one takes longer than reading the first record with it.</summary>
public static class JsonContracts
{
    /// <summary>Creates the contracts of these records and of everything that they contain. May run on any thread.</summary>
    public static void Preload(params IEnumerable<Type> records)
    {
        var resolver = JsonSerializer.Create(BackendFacade.JsonSerializerSettings).ContractResolver;
        HashSet<Type> known = [];
        foreach (var record in records) Preload(record, resolver, known);
    }

    static void Preload(Type? type, IContractResolver resolver, HashSet<Type> known)
    {
        if (type is null || !known.Add(type)) return;
        var contract = resolver.ResolveContract(type);
        Preload((contract as JsonArrayContract)?.CollectionItemType, resolver, known);
        Preload((contract as JsonDictionaryContract)?.DictionaryValueType, resolver, known);
        if (contract is not JsonObjectContract record) return;
        foreach (var member in record.Properties.Where(static member => member is { Writable: true, Ignored: false }))
            Preload(member.PropertyType, resolver, known);
    }
}
