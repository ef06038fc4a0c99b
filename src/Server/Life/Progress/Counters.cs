namespace Hollowmere.Server;

/// <summary>Adds what the player has done to achievements, tasks and the company's statistics.</summary>
sealed class Counters : Life
{
    readonly Dictionary<string, AchievementDefinition> _achievements;
    readonly Dictionary<string, CompanyStatDefinition> _statistics;

    public Counters(GameServer server)
    {
        _achievements = server.Definitions.Get<AchievementDefinition>()!.ToDictionary(row => row.Id);
        _statistics = server.Definitions.Get<CompanyStatDefinition>()!.ToDictionary(row => row.StatType);
        // The game may have collected a level while an answer with the old one was on its way.
        After<CollectAchievementRewardInput>((player, command) => Tell(player, command.AchievementId, 0));
        After<CollectAchievementRewardWithVideoInput>((player, command) => Tell(player, command.AchievementId, 0));
        // For the same reason, the game may replace a task without knowing that the task is finished.
        Before<ReplaceTaskInput>((player, command) => PayIfDone(player, command.TaskListId, command.Id));
        Before<ReplaceTaskInstantlyInput>((player, command) => PayIfDone(player, command.TaskListId, command.Id));
    }

    public override void Replenish(Player player) => player.CountActions(done => Add(player, done));

    bool PayIfDone(Player player, string list, string id)
    {
        Replenish(player);
        if (player.Model.Get<TaskListModel>().GetTask(list, id) is { IsCollectable: true } task)
            UnclaimedRewards.Send(player, task.Reward, player.Model.Get<CompetitionModel>().Find(list)?.Definition.Presentation);
        return true;
    }

    void Add(Player player, IReadOnlyDictionary<string, int> done)
    {
        foreach (var (action, amount) in done)
        {
            if (_achievements.ContainsKey(action)) Tell(player, action, amount);
            if (_statistics.ContainsKey(action)) Note(player, action, amount);
        }
        AddToTasks(player, done);
        foreach (var life in player.Server.Life) life.Count(player, done);
        AddToCompany(player, done.Sum(action => (_statistics.GetValueOrDefault(action.Key)?.UnitScore ?? 0) * action.Value));
    }

    static void Tell(Player player, string id, int more)
    {
        var known = player.Model.Get<AchievementModel>().GetAchievementById(id);
        player.Send(new ChangeAchievementReceivedData
        {
            Achievement = new() { AchievementId = id, Level = known?.Level ?? 0, Progress = (known?.Progress ?? 0) + more },
        });
    }

    static void Note(Player player, string action, int amount)
    {
        int before = player.Model.Get<PlayerModel>().GetPlayer().Company.Stats.GetValueOrDefault(action);
        player.Send(new CompanyStatsChangeData { Stats = new() { Type = action, Progress = before + amount } });
    }

    static void AddToTasks(Player player, IReadOnlyDictionary<string, int> done)
    {
        var lists = new List<TaskListData>();
        player.Model.Get<TaskListModel>().GetAll(lists);
        foreach (var list in lists.Where(list => list.IsValid(player.Time)))
            foreach (var task in list.Tasks.Where(task => !task.IsDone).ToList())
                if (done.GetValueOrDefault(task.Type) is > 0 and var amount)
                    player.Send(new TaskUpdateReceivedData
                    {
                        Progress = new(list.Id, task.Id, Math.Min(task.RequiredProgress, task.Progress + amount), task.RequiredProgress,
                            task.Type),
                    });
    }

    static void AddToCompany(Player player, int points)
    {
        if (points > 0)
            player.Send(new CompanyValueChangeData { Value = player.Model.Get<PlayerModel>().GetPlayer().Company.Value + points });
    }
}
