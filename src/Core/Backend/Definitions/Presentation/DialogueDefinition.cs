namespace Definitions.Game;

[Table("dialogue")]
public sealed class DialogueDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>The dialogue that follows, 0 for none.</summary>
    [Column("next_id")] public int NextId { get; init; }

    public int Key => Id;
    public IReadOnlyList<DialogueStepDefinition> Steps => field ??= LoadSteps();

    List<DialogueStepDefinition> LoadSteps()
    {
        int id = Id;
        return [.. Definitions.Get<DialogueStepDefinition>(step => step.DialogueId == id)!.OrderBy(step => step.Step)];
    }
}
