namespace Hollowmere.Models.Jobs;

/// <summary>
/// A place that offers jobs one after the other. Their sequence is the place's line, which the player can run through repeatedly.
/// </summary>
[Table("job_location_v2")]
public sealed class JobLocationDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("job_location_id")] public int Id { get; init; }
    [Column("location_id")] public int LocationId { get; init; }
    [Column("region_id")] public int RegionId { get; init; }
    [Column("event_id")] public int EventId { get; init; }
    [Column("contractor_id")] public int ContractorId { get; init; }

    /// <summary>How many levels the line has; 0 for a place without one.</summary>
    [Column("max_level")] public int MaxLevel { get; init; }

    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("available_from")] public DateTime AvailableFrom { get; init; }

    /// <summary>DateTime.MinValue if the place never closes.</summary>
    [Column("available_to")] public DateTime AvailableTo { get; init; }

    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sequence_loca_key")] public string SequenceLocaKey { get; init; } = "";
    [Column("unlocked_by")] public string UnlockedByRaw { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    /// <summary>The asset of an object that stands at the place from the level <see cref="LevelFrom"/> on; empty for most places.</summary>
    [Column("asset_name")] public string AssetName { get; init; } = "";

    /// <summary>The player's level from which a job here can have a bonus; 0 if none ever has.</summary>
    [Column("express_from")] public int ExpressFrom { get; init; }

    public int Key => Id;

    /// <summary>The picture of a place with orders: the place and the land around it, wider than high.</summary>
    public string OrderSpriteId => $"order/{SpriteId.Split('/')[^1]}";

    /// <summary>The unlocks that must all be claimed before the place offers jobs.</summary>
    public IReadOnlyList<int> UnlockedBy => field ??= DefinitionUtils.ParseInts(UnlockedByRaw, ';');

    public LocationDefinition Location => field ??= Definitions.Get<LocationDefinition>(LocationId);
    public RegionDefinition? Region => field ??= Definitions.Find<RegionDefinition>(RegionId);
    public ContractorDefinition Contractor => field ??= Definitions.Get<ContractorDefinition>(ContractorId);
    public bool BelongsToEvent => EventId != 0;
    public bool IsOfGuild => Region?.ContentCategoryId == ContentCategory.Guild;
}
