namespace Hollowmere.Models.Player;

/// <summary>A rank of the player's company. Ranks count up from 1 without gaps.</summary>
[Table("company_rank")]
public sealed class CompanyRankDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>The company value at which this rank is reached.</summary>
    [Column("value_requirement")] public int ValueRequirement { get; init; }

    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("grade_loca_key")] public string GradeLocaKey { get; init; } = "";
    [Column("sprite_id")] public string SpriteName { get; init; } = "";
    [Column("grade_sprite_id")] public string GradeSpriteName { get; init; } = "";
    [Column("visual")] public int Visual { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;

    /// <summary>Paid when the company leaves this rank for the next one.</summary>
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
}

[Table("company_stats")]
public sealed class CompanyStatDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("type")] public string StatType { get; init; } = "";

    /// <summary>What one unit adds to the company value.</summary>
    [Column("unit_income_value")] public int UnitScore { get; init; }

    [Column("unit_loca_key")] public string UnitLocaKey { get; init; } = "";

    /// <summary>Replaces the default description.</summary>
    [Column("override_loca_key")] public string OverrideLocaKey { get; init; } = "";

    public string Key => StatType;
}
