using Newtonsoft.Json.Serialization;

namespace Hollowmere.Backend;

/// <summary>
/// Reads and writes records by plain reflection. The serializer's own way compiles two methods for each of their members, at both
/// ends and at every start: for records that come once or a few times that costs a hundred times what it saves.
/// </summary>
public sealed class PlainContracts : DefaultContractResolver
{
    /// <summary>Machine code can make a list of values only where some line does: these are the ones that records hold.</summary>
    public static IReadOnlyList<IList> Lists { get; } =
    [
        new List<Article>(), new List<ChatMessageData>(), new List<ContainerContents>(), new List<Item>(), new List<QuestionData>(),
        new List<Reward>(), new List<RewardInstance>(), new List<SpecialOfferPackSessionData>(), new List<TransactionVO>(),
        new List<VoteAnswer>(),
    ];

    /// <summary>What it has found out about a record holds for all who ask.</summary>
    public static PlainContracts Shared { get; } = new();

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
