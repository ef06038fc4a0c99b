namespace Hollowmere.Server;

/// <summary>Fills lists with tasks, each of another kind. A kind that the player has just replaced does not come back at once.</summary>
abstract class TaskGenerator : Life
{
    /// <summary>The kind of task that the player replaced last, until another one has been drawn.</summary>
    readonly Dictionary<(int Player, string List), string> _exchanged = [];

    protected TaskGenerator()
    {
        Before<ReplaceTaskInput>((player, command) => Note(player, command.TaskListId, command.Id));
        Before<ReplaceTaskInstantlyInput>((player, command) => Note(player, command.TaskListId, command.Id));
    }

    protected TaskRow? Draw(Player player, string list, IEnumerable<TaskRow> rows, Random chance)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        var held = player.Model.Get<TaskListModel>().Get(list)?.Tasks ?? [];
        var fitting = rows.Where(row => row.LevelFrom <= level && level <= row.LevelTo && held.All(task => task.Type != row.Action))
            .ToList();
        _exchanged.Remove((player.Id, list), out string? exchanged);
        var fresh = fitting.FindAll(row => row.Action != exchanged);
        return Server.Draw.One(chance, fresh.Count > 0 ? fresh : fitting, row => row.Weight);
    }

    bool Note(Player player, string list, string task)
    {
        if (player.Model.Get<TaskListModel>().GetTask(list, task) is { } exchanged) _exchanged[(player.Id, list)] = exchanged.Type;
        return true;
    }
}
