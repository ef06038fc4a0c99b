/*
 * Drives an event's days from its start to its removal. While the event runs, Replenish creates
 * the task list of each day, sets the day's progress to its number of collected tasks and unlocks
 * a day once the one before is collected. After the end, Begin writes late progress straight into
 * the records, and AwaitsStart tells whether such work is waiting. RemoveEvent settles the tickets
 * against the prize. An event counts as a journey here if it has a row in _prizes.
 */
namespace Hollowmere.Server;

/// <summary>
/// A fortune train is a journey of several days, for each of which the event has a track. Every task of a day that is collected loads one
/// wagon; the next train comes when all wagons are loaded, but not before its day.
/// </summary>
sealed class FortuneTrains(GameServer server) : Life
{
    /// <summary>
    /// One row per event: a second row for the same event would make ToDictionary throw.
    /// </summary>
    readonly Dictionary<int, PrizeRow> _prizes = server.Content.Get<PrizeRow>().ToDictionary(row => row.EventId);
    readonly ILookup<string, TaskRow> _tasks = server.Content.Get<TaskRow>().ToLookup(row => row.ListType);
    readonly List<TaskListDefinition> _lists = server.Definitions.Get<TaskListDefinition>()!;

    public override void Replenish(Player player)
    {
        foreach (var journey in player.Events().Where(data => _prizes.ContainsKey(data.Id) && player.Plays(data.Id)))
        {
            var days = journey.Milestones.Select(id => player.Model.Get<MilestoneModel>().ById(id)!).ToList();
            foreach (var (index, day) in days.Index())
            {
                // The order of the milestones is the order of the days, so index 0 opens at the
                // start and index 2 two days later.
                var opensAt = journey.Activity.StartsAt.AddDays(index);
                Load(player, day, Tasks(player, journey, day, opensAt, isLast: day == days[^1]));
                // A full track is not enough, it must have been collected. The unlock can be sent
                // early because it carries the day's opening time.
                if (index > 0 && days[index - 1].IsCollected) Open(player, day, opensAt);
            }
        }
    }

    /// <summary>
    /// Completes journeys that have ended: finished tasks that were not collected load their wagons too, and a full train is followed by
    /// the next.
    /// </summary>
    public override void Begin(Player player, InitialData records)
    {
        var journeys = records.Of<EventsSessionData>()?.Events ?? [];
        foreach (var journey in journeys.Where(run => _prizes.ContainsKey(run.EventId) && run.EndsAt <= player.Time))
            LoadLate(records, journey);
    }

    /// <summary>
    /// Compares finished tasks with loaded wagons: 4 done at a progress of 3 means that one wagon
    /// is still to be loaded by Begin.
    /// </summary>
    public override bool AwaitsStart(Player player) => player.Events().Exists(journey =>
        _prizes.ContainsKey(journey.Id) && journey.Activity.HasEnded(player.Time) && journey.Milestones.Any(day =>
            player.Model.Get<TaskListModel>().Get(ListId(TypeOf(day), journey.UniqueId)) is { } list
            && list.Tasks.Count(task => task.IsDone) > player.Model.Get<MilestoneModel>().ById(day)!.Progress));

    void LoadLate(InitialData records, EventSessionData journey)
    {
        var lists = records.Of<TaskListsSessionData>()?.TaskLists ?? [];
        var unlocks = records.GetOrAdd<UnlockedContentsSessionData>("unlocked_contents").UnlockedContents;
        var days = records.GetOrAdd<MilestonesSessionData>("milestones").Milestones;
        // Stays true as long as all earlier days are full. With 5 wagons a day and 5, 3 and 5
        // finished tasks, the second day is unlocked but the third is not, although its progress
        // is still set to 5.
        bool isOpen = true;
        foreach (int id in server.Definitions.Get<EventDefinition>(journey.EventId).RewardPass.MilestoneIds)
        {
            var track = server.Definitions.Get<MilestoneDefinition>(id);
            // The check for an existing unlock and the maximum below make it harmless to run this
            // again at the next start.
            if (isOpen && track.UnlockedById > 0 && !unlocks.Exists(unlock => unlock.DefinitionId == track.UnlockedById))
                unlocks.Add(new() { DefinitionId = track.UnlockedById, UnlockedAt = journey.EndsAt });
            string list = ListId(TypeOf(id), journey.UniqueId);
            int done = lists.Find(one => one.TaskListId == list)?.Tasks.Count(task => task.Progress >= task.RequiredProgress) ?? 0;
            if (days.Find(one => one.MilestoneId == id) is not { } day) days.Add(day = new() { MilestoneId = id });
            // Wagons that are already loaded are kept, even if the task list is missing and
            // nothing counts as done.
            day.MilestoneProgress = Math.Max(day.MilestoneProgress, done);
            isOpen &= day.MilestoneProgress >= track.MaxProgress;
        }
    }

    /// <summary>Returns the prize if the player had all tickets but did not hand them in. Some may still be in the wagons.</summary>
    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        if (!_prizes.TryGetValue(gone.Id, out var row)) return [];
        var prize = row.Make();
        var price = (Article)prize.RequiredItem;
        // Splits what the tracks still owe into tickets (true) and everything else (false). A
        // missing group is simply empty.
        var inWagons = Tracks.Close(player, records, gone.RewardPass.MilestoneIds)
            .ToLookup(item => item.Id == ItemCategory.Article && item.Value == price.Id);
        // EventCleanup removes the event's own articles from the same records, so tickets that
        // belong to the event must be counted before that.
        int owned = records.Of<WarehouseSessionData>()?.Articles
            .Where(article => article.Id == price.Id).Sum(article => article.Amount) ?? 0;
        // With a price of 7, 4 owned and 3 in the wagons earn the prize, while 4 and 2 do not.
        // Either way the other items are returned and the tickets from the wagons are not.
        return owned + inWagons[true].Sum(ticket => ticket.Amount) >= price.Amount
            ? [.. inWagons[false], .. prize.Reward]
            : inWagons[false];
    }

    /// <summary>Returns the tasks of a day. They count from that day on, even if the player is still busy with an earlier one.</summary>
    TaskListData Tasks(Player player, EventData journey, MilestoneData day, DateTime opensAt, bool isLast)
    {
        string type = TypeOf(day.Id), id = ListId(type, journey.UniqueId);
        // A known list is returned as it is, so tasks are sent once per event run and not at each
        // Replenish.
        if (player.Model.Get<TaskListModel>().Get(id) is { } known) return known;
        foreach (var row in _tasks[type])
            player.Send(new NewTaskReceivedData
            {
                TaskListId = id, TaskListType = type, AvailableFrom = opensAt, AvailableTo = journey.Activity.EndsAt, Task = row.Make(),
            });
        // Only the last day's list carries the prize and its price in tickets.
        if (isLast)
            player.Send(
                new NewTaskListRewardReceivedData { TaskListId = id, TaskListType = type, TaskListReward = _prizes[journey.Id].Make() });
        // Relies on the messages above having already created the list in the model.
        return player.Model.Get<TaskListModel>().Get(id)!;
    }

    string TypeOf(int day) => _lists.First(list => list.MilestoneId == day).ListType;
    /// <summary>
    /// The event's unique id keeps the lists of separate runs apart. LoadLate and AwaitsStart must
    /// build the same id to find them.
    /// </summary>
    static string ListId(string type, string journey) => $"{type} {journey}";

    static void Load(Player player, MilestoneData day, TaskListData list)
    {
        int collected = list.Tasks.Count(task => task.IsCollected);
        // Sends the count itself, not a difference, and never lowers the progress: 3 collected at
        // a progress of 2 sends 3, and at 3 sends nothing.
        if (collected > day.Progress) player.Send(new MilestoneChangedData { MilestoneId = day.Id, MilestoneProgress = collected });
    }

    static void Open(Player player, MilestoneData day, DateTime opensAt)
    {
        int unlock = day.Definition.UnlockedById;
        if (!player.Model.Get<UnlockedContentModel>().IsAdded(unlock))
            player.Send(new ContentUnlockedData { UnlockedContent = new() { DefinitionId = unlock, UnlockedAt = opensAt } });
    }

    [Table("server_fortune")]
    sealed class PrizeRow : DefinitionBase
    {
        [Column("event_id")] public int EventId { get; set; }
        [Column("price")] public string Price { get; set; } = "";
        [Column("reward")] public string Reward { get; set; } = "";

        /// <summary>
        /// Only the first item of the price is used, and RemoveEvent needs it to be an article.
        /// </summary>
        public TaskListReward Make() =>
            new() { RequiredItem = Parser.DeserializeObject<Reward>(Price)[0], Reward = Parser.DeserializeObject<Reward>(Reward) };
    }
}
