namespace Hollowmere.Server;

[Table("server_task")]
sealed class TaskRow : DefinitionBase
{
    [Column("id")] public int Id { get; set; }
    [Column("task_list_type")] public string ListType { get; set; } = "";
    [Column("level_from")] public int LevelFrom { get; set; }
    [Column("level_to")] public int LevelTo { get; set; }
    [Column("action")] public string Action { get; set; } = "";
    [Column("required")] public int Required { get; set; }
    [Column("reward")] public string Reward { get; set; } = "";
    [Column("weight")] public int Weight { get; set; }

    public TaskSessionData Make() => new()
    {
        Id = Guid.NewGuid().ToString(),
        Type = Action,
        RequiredProgress = Required,
        Reward = Parser.DeserializeObject<Reward>(Reward),
        LevelFrom = LevelFrom,
    };
}
