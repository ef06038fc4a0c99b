namespace Hollowmere.Models.Tasks;

[Table("task_list")]
public sealed class TaskListDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("type")] public string ListType { get; init; } = "";

    /// <summary>Whether tasks can be replaced for free, with a cooldown.</summary>
    [Column("cancelable")] public bool IsCancelable { get; init; }

    [Column("remove_task_on_collect")] public bool RemoveTaskOnCollect { get; init; }

    /// <summary>The milestone to which such a list belongs; 0 for none.</summary>
    [Column("milestone_id")] public int MilestoneId { get; init; }

    public string Key => ListType;
}

/// <summary>An action that scores for lists of a type.</summary>
[Table("task_list_static")]
public sealed class TaskListStaticDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("id")] public string Id { get; init; } = "";
    [Column("task_list_type")] public string ListType { get; init; } = "";
    [Column("action")] public string Action { get; init; } = "";

    public string Key => Id;
}
