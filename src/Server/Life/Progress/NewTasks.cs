using Definitions.Game;

namespace Hollowmere.Server;

/// <summary>
/// The first tasks teach the game, one after another. Each day brings three more, which never ask for something that the first ones will
/// still teach.
/// </summary>
sealed class NewTasks : TaskGenerator
{
    const string Tutorial = "tutorial", Daily = "daily", RaiseHouses = "upgrade_building";
    const int TasksADay = 3;

    /// <summary>
    /// The buildings that these actions need. Such a task is only given once the building stands. At the older station, the level is enough.
    /// </summary>
    static readonly Dictionary<string, int> Buildings = new()
    {
        ["spin_wheel"] = RegionQuestConsts.LuckyWheel, ["load_ship"] = RegionQuestConsts.Dock,
        ["run_logistics"] = RegionQuestConsts.LogisticsCenter,
    };

    /// <summary>How long a command may be on its way that collects a reward in the last moment.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromMinutes(1);

    readonly GameClock _clock;
    readonly ILookup<string, TaskRow> _rows;
    readonly HashSet<string?> _competing;
    readonly GameDefinitions _definitions;
    readonly bool _isOlderStation;

    public NewTasks(GameServer server)
    {
        _competing = [.. server.Definitions.Get<CompetitionDefinition>()!.Select(competition => competition.TaskListId)];
        (_definitions, _clock, _rows) = (server.Definitions, server.Clock, server.Content.Get<TaskRow>().ToLookup(row => row.ListType));
        _isOlderStation = server.Definitions.GetSetting("station", GameSettingKey.ReworkEnabled) < 1;
        After<ReplaceTaskInput>((player, command) => player.Notes[command.TaskListId]--);
        After<ReplaceTaskInstantlyInput>((player, command) => player.Notes[command.TaskListId]--);
    }

    /// <summary>
    /// Pays for tasks that were finished but not collected in time. In a competition they count for the final place, so its list stays
    /// until that has been paid. A list with a prize stays until its event is gone: until then the prize can be claimed.
    /// </summary>
    public override void Begin(Player player, InitialData records)
    {
        if (records.Of<TaskListsSessionData>() is not { } held) return;
        var unpaid = records.Of<CompetitionsSessionData>()?.Competitions.Where(CompetitionTasks.IsUnpaid).Select(run => run.CompetitionId)
            .ToHashSet() ?? [];
        var over = held.TaskLists.FindAll(list => list.AvailableTo <= player.Time && !unpaid.Contains(list.TaskListId));
        var events = records.Of<EventsSessionData>()?.Events ?? [];
        bool HasPrize(TaskListSessionData list) =>
            list.TaskListReward != null && events.Exists(run => list.TaskListId.EndsWith($" {run.UniqueId}", StringComparison.Ordinal));
        held.TaskLists.RemoveAll(list => over.Contains(list) && !HasPrize(list));
        var owed = over.Where(list => !_competing.Contains(list.Type) && player.Notes[Paid(list.TaskListId)] == 0);
        foreach (var lists in owed.GroupBy(list => HomeOf(list.Type)))
        {
            var done = lists.SelectMany(list => list.Tasks).Where(task => !task.IsCollected && task.Progress >= task.RequiredProgress);
            UnclaimedRewards.Keep(player, records, done.SelectMany(task => task.Reward), lists.Key);
        }
        foreach (var list in over) list.Tasks.Clear();
    }

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        Teach(player);
        PayOld(player);
        if (player.Model.Get<GameFeatureModel>().Has("tasks", level)) FillToday(player);
    }

    static string Paid(string list) => $"paid {list}";

    /// <summary>Returns the presentation of the event to which tasks of this type belong; null for daily tasks.</summary>
    PresentationDataDefinition? HomeOf(string type) => _definitions.Find<TaskListDefinition>(type) is { MilestoneId: > 0 and var day }
        ? _definitions.Get<EventDefinition>()!.Find(one => one.RewardPass.MilestoneIds.Contains(day))?.PresentationData
        : null;

    /// <summary>Pays for finished tasks of past days, so that a player who plays past midnight need not restart the game for it.</summary>
    void PayOld(Player player)
    {
        var lists = new List<TaskListData>();
        player.Model.Get<TaskListModel>().GetAll(lists);
        var owed = lists.FindAll(list => !_competing.Contains(list.Type) && list.AvailableTo < player.Time - Grace
            && list.Tasks.Any(static task => task.IsCollectable) && player.Notes[Paid(list.Id)] == 0);
        foreach (var group in owed.GroupBy(list => HomeOf(list.Type)))
        {
            foreach (var list in group) player.Notes[Paid(list.Id)] = 1;
            var done = group.SelectMany(static list => list.Tasks).Where(static task => task.IsCollectable);
            UnclaimedRewards.Send(player, new Reward(done.SelectMany(static task => task.Reward)), group.Key);
        }
    }

    void Teach(Player player)
    {
        if (player.Model.Get<TaskListModel>().GetByType(Tutorial) is { Tasks.Count: > 0 }) return;
        long last = player.Notes["last lesson"];
        if (_rows[Tutorial].Where(row => row.Id > last).MinBy(row => row.Id) is not { } next) return;
        player.Notes["last lesson"] = next.Id;
        Add(player, Tutorial, Tutorial, new(2099, 12, 31, 0, 0, 0, DateTimeKind.Utc), next);
    }

    void FillToday(Player player)
    {
        var today = _clock.DayOf(player.Time);
        string id = $"{Daily} {today.Number}";
        var taught = player.Model.Get<TaskListModel>().GetByType(Tutorial) is { Tasks.Count: > 0 }
            ? _rows[Tutorial].Where(row => row.Id >= player.Notes["last lesson"]).Select(row => row.Action).ToHashSet()
            : [];
        var houses = player.Model.Get<CityLoopModel>().GetPlacedBuildings();
        bool canRaise = houses.Any(house => house.Level < house.Definition.MaxLevel);
        var regions = player.Model.Get<RegionModel>();
        var rows = _rows[Daily].Where(row => !taught.Contains(row.Action) && (canRaise || row.Action != RaiseHouses)
            && (_isOlderStation || !Buildings.TryGetValue(row.Action, out int building) || regions.IsBuilt(building))).ToList();
        for (int given = (int)player.Notes[id]; given < TasksADay; given++)
        {
            if (Draw(player, id, rows, player.Chance["tasks"]) is not { } task) return;
            player.Notes[id] = given + 1;
            Add(player, id, Daily, today.End, task);
        }
    }

    static void Add(Player player, string list, string type, DateTime availableTo, TaskRow task) => player.Send(new NewTaskReceivedData
    {
        TaskListId = list,
        TaskListType = type,
        AvailableFrom = player.Time,
        AvailableTo = availableTo,
        Task = task.Make(),
    });
}
