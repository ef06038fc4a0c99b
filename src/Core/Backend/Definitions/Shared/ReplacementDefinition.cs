namespace Definitions;

/// <summary>The gem price for replacing a job or task at once, and the delay between two free replacements.</summary>
[Table("replacement")]
public sealed class ReplacementDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("delay_after_replaced")] public int DelayAfterReplaced { get; init; }
    [Column("replace_gem_amount")] public int ReplaceGemAmount { get; init; }

    public int Key => Id;
}

/// <summary>The ids of the table's rows.</summary>
public static class ReplacementCategory
{
    public const int Job = 1, BuildingTask = 2, TaskList = 3;
}
