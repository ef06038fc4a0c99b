namespace Definitions.Game;

/// <summary>A heading within a sorted list.</summary>
[Table("divider")]
public sealed class DividerDefinition : DefinitionBase
{
    /// <summary>The list in which the heading appears.</summary>
    [Column("category")] public string? Category { get; init; }

    [Column("priority_threshold")] public int PriorityThreshold { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
}
