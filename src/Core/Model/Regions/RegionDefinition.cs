namespace Hollowmere.Models.Regions;

[Table("region")]
public sealed class RegionDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>The region's position in the sequence of regions. Trains refer to their region by it.</summary>
    [Column("ordering")] public int Ordering { get; init; }

    [Column("map_id")] public string MapId { get; init; } = "";
    [Column("asset_name")] public string AssetNameRaw { get; init; } = "";
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("content_category")] public int ContentCategoryId { get; init; }
    [Column("contractor_id")] public int ContractorId { get; init; }

    /// <summary>
    /// Multiplies the gold in scaled rewards while this is the player's region. CityCurrencyCoefficient and TrainUpgradePriceCoefficient do
    /// the same for city currencies and train parts.
    /// </summary>
    [Column("gold_amount_coefficient")] public int GoldCoefficient { get; init; }

    [Column("event_registration_required")] public bool EventRegistrationRequired { get; init; }
    [Column("city_currency_coefficient")] public int CityCurrencyCoefficient { get; init; }
    [Column("train_upgrade_price_coefficient")] public decimal TrainUpgradePriceCoefficient { get; init; }
    [Column("milestone_id")] public int MilestoneId { get; init; }
    [Column("music_track_id")] public int MusicTrackId { get; init; }
    [Column("completion_dialogue_id")] public int CompletionDialogueId { get; init; }

    public int Key => Id;
    public string AssetName => AssetNameRaw.ToLowerInvariant();
    public bool HasMilestone => MilestoneId > 0;
    public bool HasMap => MapId.Length > 0;
    public string PreviewSpriteId => "region/" + SpriteId;

    public ContentCategoryDefinition ContentCategory =>
        field ??= Definitions.Get<ContentCategoryDefinition>(ContentCategoryId);

    public ContractorDefinition? Contractor => field ??= Definitions.Find<ContractorDefinition>(ContractorId);

    public override string ToString() => $"id={Id} category={ContentCategoryId} ordering={Ordering}";
}
