namespace Hollowmere.Presentation;

/// <summary>Counts the tasks of each list that can be collected, and the lists whose own reward can be claimed.</summary>
public sealed class TaskListPresenter : ManagerBase
{
    public const string Lessons = "tutorial", Daily = "daily";

    /// <summary>The lists that have to be checked, or that have not begun yet.</summary>
    readonly HashSet<string> _scheduledTaskListIds = [];

    public override void Init()
    {
        using var loan = ListPool<TaskListData>.Get(out var lists);
        Context.GetModel<ITaskListModel>().GetAll(lists);
        _scheduledTaskListIds.UnionWith(lists.Select(static list => list.Id));
        EvaluateTaskListNotifications();
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    /// <summary>Returns the current lists that belong to no event or competition, the lessons first.</summary>
    public List<TaskListData> GetOwnLists()
    {
        var lists = new List<TaskListData>();
        Context.GetModel<ITaskListModel>().GetAll(lists);
        return [.. lists.Where(IsOwn).OrderBy(static list => list.Type == Daily)];
    }

    /// <summary>
    /// Whether a list belongs to no event or competition and has not ended. Its beginning is not checked, because that of a new list can be
    /// slightly ahead of the game's clock.
    /// </summary>
    public bool IsOwn(TaskListData list) => list.Type is Lessons or Daily && list.AvailableTo > Context.ServerTime;

    public static string EncodeTaskListNotification(string? taskListId) => $"{Notification.ClaimableTaskList}_{taskListId}";
    public static string EncodeTaskListRewardNotification(string? taskListId) => $"{Notification.ClaimableTaskListReward}_{taskListId}";

    void EvaluateTaskListNotifications()
    {
        var next = DateTime.MaxValue;
        _scheduledTaskListIds.RemoveWhere(id =>
        {
            var list = Context.GetModel<ITaskListModel>().Get(id);
            if (list != null) Evaluate(list);
            if (list == null || list.AvailableFrom <= Context.ServerTime) return true;
            if (list.AvailableFrom < next) next = list.AvailableFrom;
            return false;
        });
        Context.GameNotifications[Notification.FinishedTasks] = GetOwnLists()
            .Sum(list => list.Tasks.Count(static task => task.IsCollectable) + (IsRewardClaimable(list) ? 1 : 0));
        if (next != DateTime.MaxValue) ScheduleOnceAt(EvaluateTaskListNotifications, next);
    }

    /// <summary>
    /// Updates the badges of a list. Nothing can be collected before its beginning, nor while its track is locked, although its tasks
    /// already make progress then.
    /// </summary>
    void Evaluate(TaskListData list)
    {
        bool isAvailable = list.AvailableFrom <= Context.ServerTime;
        int track = list.Definition.MilestoneId;
        bool isOpen = isAvailable && (track == 0 || !Context.GetModel<IMilestoneModel>().IsLocked(track, out _));
        Context.GameNotifications[EncodeTaskListNotification(list.Id)] = isOpen ? list.Tasks.Count(static task => task.IsCollectable) : 0;
        Context.GameNotifications[EncodeTaskListRewardNotification(list.Id)] = isAvailable && IsRewardClaimable(list) ? 1 : 0;
    }

    bool IsRewardClaimable(TaskListData list) =>
        list.TaskListReward is { } reward && Context.GetModel<IWarehouseModel>().HasEnough((Article)reward.RequiredItem);

    void OnTaskListChanged(TaskListEvents.ITaskListChangeEvent e)
    {
        _scheduledTaskListIds.Add(e.TaskListId);
        ScheduleOnNextTick(EvaluateTaskListNotifications);
    }

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        using var loan = ListPool<TaskListData>.Get(out var lists);
        Context.GetModel<ITaskListModel>().GetAll(lists);
        _scheduledTaskListIds.UnionWith(lists
            .Where(list => Context.Definitions.Find<MilestoneDefinition>(list.Definition.MilestoneId)?.UnlockedById == e.UnlockId)
            .Select(static list => list.Id));
        ScheduleOnNextTick(EvaluateTaskListNotifications);
    }
}
