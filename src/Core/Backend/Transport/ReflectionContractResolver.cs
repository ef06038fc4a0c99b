using Newtonsoft.Json.Serialization;

namespace Hollowmere.Backend;

/// <summary>
/// Makes the serializer use plain reflection. By default it compiles two methods for each member of a record, in the game and in the server
/// and at every start. For records that are read once or a few times that costs a hundred times what it saves.
/// </summary>
public sealed class ReflectionContractResolver : DefaultContractResolver
{
    /// <summary>
    /// Lists of the structs that records contain. Native code can create a generic list of structs only if its type
    /// occurs somewhere in the source.
    /// </summary>
    public static IReadOnlyList<IList> Lists { get; } =
    [
        new List<Article>(), new List<ChatMessageData>(), new List<ContainerContents>(), new List<Item>(), new List<QuestionData>(),
        new List<Reward>(), new List<RewardInstance>(), new List<SpecialOfferPackSessionData>(), new List<TransactionVO>(),
        new List<VoteAnswer>(),
    ];

    /// <summary>A single instance, because the contracts are cached in it.</summary>
    public static ReflectionContractResolver Shared { get; } = new();

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    protected override JsonConverter? ResolveContractConverter(Type objectType) =>
        objectType.GetCustomAttribute<JsonConverterAttribute>() is { } named
            ? (JsonConverter?)Activator.CreateInstance(named.ConverterType, named.ConverterParameters)
            : null;

    protected override JsonContract CreateContract(Type objectType)
    {
        var contract = base.CreateContract(objectType);
        if (contract.DefaultCreator != null)
            contract.DefaultCreator = () => Activator.CreateInstance(contract.CreatedType, nonPublic: true)!;
        return contract;
    }
}
