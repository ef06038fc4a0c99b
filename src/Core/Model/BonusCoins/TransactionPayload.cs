namespace Hollowmere.Models.BonusCoins;

/// <summary>What was bought in a transaction.</summary>
public abstract record TransactionPayload;

public static class TransactionPayloadCategory
{
    public const string Market = "market";
    public const string SpecialOffer = "special_offer";
    public const string TemporaryDispatcher = "temporary_dispatcher";
}

[TransactionPayload(TransactionPayloadCategory.Market)]
public sealed record MarketPayload(string? OfferId, string MarketId, int Slot, Reward Reward) : TransactionPayload;

[TransactionPayload(TransactionPayloadCategory.SpecialOffer)]
public sealed record SpecialOfferPayload(int DefinitionId, int PackDefinitionId) : TransactionPayload;

/// <summary>Refers to an <see cref="OfferTemporaryDispatcherDefinition"/>.</summary>
[TransactionPayload(TransactionPayloadCategory.TemporaryDispatcher)]
public sealed record TemporaryDispatcherPayload(int DefinitionId) : TransactionPayload;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TransactionPayloadAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <summary>The serialized form of a payload. If no class is registered for the category, the payload is null.</summary>
[JsonConverter(typeof(TransactionPayloadConverter), "Category")]
public class TransactionPayloadEnvelope
{
    public virtual string? Category { get; set; }

    [JsonIgnore]
    public virtual TransactionPayload? PayloadData => null;

    public static TransactionPayloadEnvelope Of<T>(T payload) where T : TransactionPayload =>
        new TransactionPayloadEnvelope<T>
        {
            Category = typeof(T).GetCustomAttribute<TransactionPayloadAttribute>()?.Category,
            Data = payload,
        };
}

public sealed class TransactionPayloadEnvelope<T> : TransactionPayloadEnvelope where T : TransactionPayload
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override TransactionPayload? PayloadData => Data;
}

/// <summary>Reads a payload as the class registered for its category.</summary>
public sealed class TransactionPayloadConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ContentEnvelopes Envelopes = new(
        typeof(TransactionPayloadEnvelope), typeof(TransactionPayloadEnvelope<>), "Transaction payload",
        nameof(TransactionPayloadConverter));

    public static void RegisterContent(Assembly assembly) =>
        Envelopes.Register<TransactionPayload, TransactionPayloadAttribute>(assembly, attribute => attribute.Category);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes.ByCategory;
}
