namespace Hollowmere.Models.Trains;

/// <summary>A make of engine; the player may own several of it.</summary>
[Table("train")]
public sealed class TrainDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("max_level")] public int MaxLevel { get; init; }
    [Column("reward")] public int RewardRaw { get; init; }

    /// <summary>The ordering of the region it serves, not the region's id.</summary>
    [Column("region")] public int Region { get; init; }

    [Column("rarity_id")] public int RarityId { get; init; }
    [Column("era_id")] public int EraId { get; init; }
    [Column("content_category")] public int ContentCategoryId { get; init; }
    [Column("asset_name")] public string AssetNameRaw { get; init; } = "";
    [Column("unlocked_by")] public int UnlockedBy { get; init; }
    [Column("contractor_id")] public int ContractorId { get; init; }

    /// <summary>The event of an event train.</summary>
    [Column("content_id")] public int ContentId { get; init; }

    public int Key => Id;
    public bool IsReward => RewardRaw > 0;
    public bool HasCustomUnlock => UnlockedBy > 0;
    public string AssetName => AssetNameRaw.ToLowerInvariant();
    public string PreviewSpriteId => "train/" + AssetName;

    public EraDefinition Era => field ??= Definitions.Get<EraDefinition>(EraId);
    public RarityDefinition Rarity => field ??= Definitions.Get<RarityDefinition>(RarityId);

    public ContentCategoryDefinition ContentCategory =>
        field ??= Definitions.Get<ContentCategoryDefinition>(ContentCategoryId);

    public int MinPower() => PowerAt(1);
    public int MaxPower() => PowerAt(MaxLevel);

    public override string ToString() => $"{AssetName} id={Id}";

    int PowerAt(int level) => Definitions.Get<TrainLevelDefinition>(level).GetPowerByRarity(RarityId);
}
