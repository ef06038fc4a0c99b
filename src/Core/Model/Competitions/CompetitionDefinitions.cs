namespace Hollowmere.Models.Competitions;

/// <summary>The possible opponents in a competition.</summary>
public static class CompetitionScope
{
    public const string Group = "group";
    public const string Global = "global";
    public const string Player = "player";
}

[Table("competition")]
public sealed class CompetitionDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("name")] public string Name { get; init; } = "";
    [Column("content_category_id")] public int ContentCategory { get; init; }
    [Column("content_id")] public int ContentId { get; init; }
    [Column("event_id")] public int EventId { get; init; }
    [Column("season_id")] public int SeasonId { get; init; }

    /// <summary>If this is 0, the competition is a challenge.</summary>
    [Column("required_article_id")] public int RequiredArticleId { get; init; }

    [Column("milestone_id")] public int MilestoneId { get; init; }
    [Column("task_list_id")] public string? TaskListId { get; init; }
    [Column("presentation_data_id")] public int PresentationDataId { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("level_to")] public int LevelTo { get; init; }
    [Column("max_attendees")] public int MaxAttendees { get; init; }
    [Column("max_guilds")] public int MaxGuilds { get; init; }

    /// <summary>One of <see cref="CompetitionScope"/>.</summary>
    [Column("scope")] public string Scope { get; init; } = "";

    /// <summary>The player is shown only one of the competitions with the same group name.</summary>
    [Column("group_name")] public string? GroupName { get; init; }

    public string Key => Name;
    public PresentationDataDefinition? Presentation => field ??= Definitions.Find<PresentationDataDefinition>(PresentationDataId);
}

/// <summary>A kind of final position that is counted in the player's profile.</summary>
[Table("competition_placement")]
public sealed class CompetitionPlacementDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string Sprite { get; init; } = "";
    [Column("unit_income_value")] public int UnitScore { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("unit_loca_key")] public string UnitLocaKey { get; init; } = "";

    public int Key => Id;
}

/// <summary>The reward for all positions from <see cref="PositionFrom"/> up to the next row with the same reward type.</summary>
[Table("competition_reward")]
public sealed class CompetitionRewardDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("reward_type")] public string RewardType { get; init; } = "";
    [Column("position_from")] public int PositionFrom { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;
    public Reward Reward => _reward ??= string.IsNullOrEmpty(RewardRaw) ? default : Parser.DeserializeObject<Reward>(RewardRaw);
}
