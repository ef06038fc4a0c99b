namespace Hollowmere.Models.Seasons;

[Table("season")]
public sealed class SeasonDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("region_id")] public int RegionId { get; init; }
    [Column("presentation_data_id")] public int PresentationId { get; init; }
    [Column("contract_list_id")] public int ContractListId { get; init; }
    [Column("article_ids")] public string? ArticleIdsRaw { get; init; }
    [Column("prev")] public int PreviousId { get; init; }
    [Column("next")] public int NextId { get; init; }

    public int Key => Id;
    public PresentationDataDefinition Presentation => field ??= Definitions.Get<PresentationDataDefinition>(PresentationId);

    /// <summary>The articles that are traded in the season.</summary>
    public IReadOnlyList<int> Articles => field ??= DefinitionUtils.ParseInts(ArticleIdsRaw, ';');

    /// <summary>
    /// The articles that are removed with the season. Goods that players also produce for their own use are not among them.
    /// </summary>
    public IReadOnlyList<int> OwnArticles =>
        field ??= [.. Articles.Where(id => Definitions.Find<ArticleDefinition>(id)?.ContentCategory != ContentCategory.Regular)];

    public SeasonDefinition? Previous => Definitions.Find<SeasonDefinition>(PreviousId);
    public SeasonDefinition? Next => Definitions.Find<SeasonDefinition>(NextId);
    public IReadOnlyList<SeasonPhaseDefinition> Phases =>
        field ??= Definitions.Get<SeasonPhaseDefinition>()!.FindAll(row => row.SeasonId == Id);
}

[Table("season_phase")]
public sealed class SeasonPhaseDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("phase")] public int Phase { get; init; }
    [Column("season_id")] public int SeasonId { get; init; }
    [Column("milestone_ids")] public string? MilestoneIdsRaw { get; init; }

    /// <summary>The next phase; 0 for the last one of the season.</summary>
    [Column("next")] public int NextId { get; init; }

    public int Key => Phase;
    public SeasonDefinition? Season => Definitions.Find<SeasonDefinition>(SeasonId);
    public IReadOnlyList<int> MilestoneIds => field ??= DefinitionUtils.ParseInts(MilestoneIdsRaw, ';');
}

/// <summary>A league: guilds of similar strength.</summary>
[Table("league")]
public sealed class LeagueDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("content_category")] public int ContentCategory { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";
    [Column("previous_id")] public int PreviousId { get; init; }
    [Column("next_id")] public int NextId { get; init; }

    /// <summary>How many of the best guilds move up.</summary>
    [Column("promote_count")] public int PromoteCount { get; init; }

    /// <summary>How many of the last guilds move down.</summary>
    [Column("demote_count")] public int DemoteCount { get; init; }

    [Column("min_count_for_league_change")] public int MinCountForLeagueChange { get; init; }
    [Column("color")] public string? ColorRaw { get; init; }

    public int Key => Id;
    public Color Color => ColorUtils.FromHexStringOrWhite(ColorRaw);
}
