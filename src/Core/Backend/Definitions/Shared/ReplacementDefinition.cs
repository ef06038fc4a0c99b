namespace Definitions;

/// <summary>What it takes to replace a job or task early.</summary>
[Table("replacement")]
public sealed class ReplacementDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("delay_after_replaced")] public int DelayAfterReplaced { get; init; }
    [Column("replace_gem_amount")] public int ReplaceGemAmount { get; init; }

    public int Key => Id;
}
