namespace Hollowmere.Models.Destinations;

/// <summary>A place from which trains always bring the same article.</summary>
[Table("destination")]
public sealed class DestinationDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("region_id")] public int RegionId { get; init; }
    [Column("location_id")] public int LocationId { get; init; }
    [Column("article_id")] public int ArticleId { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteIdRaw { get; init; } = "";
    [Column("background_color")] public string BackgroundColorRaw { get; init; } = "";
    [Column("capacity")] public int Capacity { get; init; }

    /// <summary>How many trains can be sent before the limit is refreshed; -1 for no limit.</summary>
    [Column("train_limit")] public int TrainLimit { get; init; }

    /// <summary>Pairs "type;value", joined by bars.</summary>
    [Column("requirements")] public string RequirementsRaw { get; init; } = "";

    [Column("unlocked_by")] public int UnlockedBy { get; init; }

    /// <summary>The id of the job location whose last job opens the destination; 0 if that depends only on the player's level.</summary>
    [Column("story")] public int StoryId { get; init; }

    public int Key => Id;

    public IReadOnlyList<JobRequirementData> Requirements =>
        field ??= DefinitionUtils.ParseJobRequirements(DefinitionUtils.ParseStrings(RequirementsRaw, '|'));

    public ArticleDefinition Article => field ??= Definitions.Get<ArticleDefinition>(ArticleId);
    public RegionDefinition? Region => field ??= Definitions.Find<RegionDefinition>(RegionId);
    public LocationDefinition? Location => field ??= Definitions.Find<LocationDefinition>(LocationId);
    public DestinationLevelDefinition? LastLevel => Levels.MaxBy(row => row.Level);
    public string SpriteId => SpriteIdRaw.ToLowerInvariant();
    public string PreviewSpriteId => "destination/" + SpriteId;
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);
    public bool HasCustomUnlock => UnlockedBy > 0;

    public DestinationLevelDefinition? GetLevelDefinition(int level) => Levels.Find(row => row.Level == level);

    List<DestinationLevelDefinition> Levels => field ??= ReadLevels();

    List<DestinationLevelDefinition> ReadLevels()
    {
        int id = Id;
        return Definitions.Get<DestinationLevelDefinition>(row => row.Id == id) ?? [];
    }
}
