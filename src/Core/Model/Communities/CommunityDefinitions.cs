namespace Hollowmere.Models.Communities;

/// <summary>A contest of an event in which everybody plays for one of a few teams.</summary>
[Table("community")]
public sealed class CommunityDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("article_id_to_collect")] public int ArticleIdToCollect { get; init; }

    /// <summary>Players with less progress get no share of the team's final reward.</summary>
    [Column("min_required_progress_for_claim_reward")] public int MinRequiredProgressForReward { get; init; }

    public int Key => Id;
    public IReadOnlyList<CommunityTeamDefinition> Teams =>
        field ??= Definitions.Get<CommunityTeamDefinition>()!.FindAll(row => row.CommunityId == Id);

    public IReadOnlyList<CommunityContestRoundDefinition> Rounds =>
        field ??= [.. Definitions.Get<CommunityContestRoundDefinition>()!.Where(row => row.CommunityId == Id).OrderBy(row => row.Round)];

    /// <summary>The tiers of the ranking by contribution, the best first.</summary>
    public IReadOnlyList<CommunityContributionDefinition> Tiers =>
        field ??= Definitions.Get<CommunityContributionDefinition>()!.FindAll(row => row.CommunityId == Id);

    /// <summary>Players with less progress get no reward for a round.</summary>
    public int LeastProgressOf(int round) => Rounds.First(row => row.Round == round).MinRequiredProgressForClaimReward;

    public CommunityTeamDefinition? FindTeam(int id) => Teams.FirstOrDefault(team => team.Id == id);
}

[Table("community_team")]
public sealed class CommunityTeamDefinition : DefinitionBase, IPreviewSpriteDefinition
{
    [Column("community_id")] public int CommunityId { get; init; }
    [Column("id")] public int Id { get; init; }
    [Column("title_loca_key")] public string TitleLocaKey { get; init; } = "";
    [Column("description_loca_key")] public string DescriptionLocaKey { get; init; } = "";
    [Column("contractor_id")] public int ContractorId { get; init; }
    [Column("contractor_skin_id")] public string? ContractorSkinId { get; init; }
    [Column("banner_sprite_id")] public string? BannerSpriteId { get; init; }
    [Column("logo_sprite_id")] public string? LogoSpriteId { get; init; }
    [Column("hud_sprite_id")] public string? HudSpriteId { get; init; }

    /// <summary>A photograph of the team's valley.</summary>
    [Column("place_sprite_id")] public string? PlaceSpriteId { get; init; }

    public string? PreviewSpriteId => HudSpriteId;
    public ContractorDefinition Contractor => field ??= Definitions.Get<ContractorDefinition>(ContractorId);
}

[Table("community_contest_round")]
public sealed class CommunityContestRoundDefinition : DefinitionBase
{
    [Column("community_id")] public int CommunityId { get; init; }
    [Column("round")] public int Round { get; init; }
    [Column("min_required_progress_for_claim_reward")] public int MinRequiredProgressForClaimReward { get; init; }
}

/// <summary>A tier of the ranking by contribution.</summary>
[Table("community_contribution")]
public sealed class CommunityContributionDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("position")] public int Position { get; init; }
    [Column("community_id")] public int CommunityId { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";

    /// <summary>The percentage of players who are in this tier or a better one.</summary>
    [Column("top_number")] public double TopNumber { get; init; }

    [Column("rank_sprite_id")] public string RankSpriteId { get; init; } = "";

    public int Key => Position;
}
