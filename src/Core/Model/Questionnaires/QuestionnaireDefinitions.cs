/*
 * Describes questionnaires as rows of three tables that are joined by id on demand. A
 * questionnaire gathers its pages by QuestionnaireId, and a page gathers its answers by matching
 * its QuestionId with the Id that all answers to a question share. The joined lists and the parsed
 * reward are kept after the first read, so the tables must be loaded before then.
 */
namespace Hollowmere.Models.Questionnaires;

[Table("questionnaire")]
public sealed class QuestionnaireDefinition : DefinitionBase, ISingleKeyDefinition
{
    Reward? _reward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }

    public int Key => Id;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);

    /// <summary>
    /// A missing table counts as empty, so the result is an empty list and not null. That empty
    /// list is kept as well.
    /// </summary>
    public IReadOnlyList<QuestionnairePageDefinition> Pages => field ??=
        [.. (Definitions.Get<QuestionnairePageDefinition>() ?? []).Where(page => page.QuestionnaireId == Id)
            .OrderBy(page => page.Ordering)];
}

public static class PageCategory
{
    public const string Description = "description", Options = "options", Results = "results";
}

[Table("questionnaire_page")]
public sealed class QuestionnairePageDefinition : DefinitionBase
{
    [Column("questionnaire_id")] public int QuestionnaireId { get; init; }
    [Column("id")] public int Id { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("question_id")] public int QuestionId { get; init; }

    /// <summary>One of <see cref="PageCategory"/>.</summary>
    [Column("category")] public string Category { get; init; } = "";
    [Column("header_loca_key")] public string? HeaderLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("link_url")] public string? LinkUrl { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    /// <summary>
    /// Several rows share one question id, so this filters the table instead of looking up a single
    /// key. With QuestionId 5, two rows of id 5 with orderings 2 and 1 come out as 1, 2; rows of
    /// other questions are left out.
    /// </summary>
    public IReadOnlyList<QuestionDefinition> Options => field ??=
        [.. (Definitions.Get<QuestionDefinition>() ?? []).Where(option => option.Id == QuestionId).OrderBy(option => option.Ordering)];
}

/// <summary>One answer to a question.</summary>
[Table("question")]
public sealed class QuestionDefinition : DefinitionBase, IPreviewSpriteDefinition
{
    /// <summary>The id of the question, which is the same in all its answers.</summary>
    [Column("id")] public int Id { get; init; }
    [Column("option_key")] public int OptionKey { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    public string PreviewSpriteId => "question/" + SpriteId;
}
