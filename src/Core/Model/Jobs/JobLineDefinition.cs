namespace Hollowmere.Models.Jobs;

/// <summary>The text or dialogue that a job location shows at one level of its line.</summary>
[Table("job_line_v2")]
public sealed class JobLineDefinition : DefinitionBase
{
    [Column("job_location_id")] public int JobLocationId { get; init; }
    [Column("level")] public int Level { get; init; }

    /// <summary>One of <see cref="JobLineCategory"/>.</summary>
    [Column("category")] public string Category { get; init; } = "";

    [Column("desc_loca_key")] public string DescriptionLocaKey { get; init; } = "";

    /// <summary>The dialogue that is shown instead of the text; 0 for none.</summary>
    [Column("dialogue_id")] public int DialogueId { get; init; }

    /// <summary>The player level from which a chapter's job comes; 0 for the levels of a second round.</summary>
    [Column("level_from")] public int LevelFrom { get; init; }

    public bool HasDialogue => DialogueId != 0;
}

public static class JobLineCategory
{
    public const string Job = "job";
    public const string Contract = "contract";
}
