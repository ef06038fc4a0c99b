namespace Hollowmere.Models.Events;

/// <summary>
/// The parts of an event. An id of 0 means that the event does not have that part. The server decides when the event runs.
/// </summary>
[Table("event")]
public sealed class EventDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _activationReward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("community_id")] public int CommunityId { get; init; }
    [Column("reward_pass_id")] public int RewardPassId { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }
    [Column("calendar_id")] public int CalendarId { get; init; }
    [Column("contract_list_id")] public int ContractListId { get; init; }
    [Column("treasure_hunt_id")] public int TreasureHuntId { get; init; }
    [Column("railbuilder_id")] public int RailBuilderId { get; init; }
    [Column("traintris_id")] public int TrainTrisId { get; init; }

    /// <summary>The definition of the market. The market itself is <see cref="EventData.MarketId"/>.</summary>
    [Column("market_id")] public int MarketId { get; init; }

    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("content_factory_ids")] public string? FactoryIdsRaw { get; init; }
    [Column("content_region_id")] public int RegionId { get; init; }

    /// <summary>The look of the world during the event.</summary>
    [Column("material_config")] public string? MaterialConfigName { get; init; }

    /// <summary>The decoration of the player's station during the event.</summary>
    [Column("player_station")] public string? PlayerStation { get; init; }

    [Column("voucher_id")] public int VoucherId { get; init; }
    [Column("rewards")] public string? ActivationRewardRaw { get; init; }
    [Column("related_event_ids")] public string? RelevantEventIdsRaw { get; init; }

    public int Key => Id;
    public IReadOnlyList<int> FactoryIds => field ??= DefinitionUtils.ParseInts(FactoryIdsRaw, ';');
    public IReadOnlyList<int> RelevantEventIds => field ??= DefinitionUtils.ParseInts(RelevantEventIdsRaw, ';');
    public PresentationDataDefinition PresentationData => field ??= Definitions.Get<PresentationDataDefinition>(PresentationDataId);
    public RewardPassDefinition RewardPass => field ??= Definitions.Get<RewardPassDefinition>(RewardPassId);
    public Reward ActivationReward => _activationReward ??= Parser.ParseReward(ActivationRewardRaw);
}

/// <summary>The events that are a minigame.</summary>
public static class MiniGameEvents
{
    public static IReadOnlySet<int> RailBuilder { get; } = new HashSet<int> { 10000, 10002 };
    public static IReadOnlySet<int> RailRush { get; } = new HashSet<int> { 10001 };
    public static IReadOnlySet<int> TrainTris { get; } = new HashSet<int> { 10003 };
}
