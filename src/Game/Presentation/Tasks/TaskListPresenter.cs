namespace Hollowmere.Presentation;

/// <summary>Counts the tasks of each list that can be collected, and the lists whose own reward can be claimed.</summary>
public sealed class TaskListPresenter : ManagerBase
{
    public const string Lessons = "tutorial", Daily = "daily";

    /// <summary>When the next list begins or ends.</summary>
    DateTime _nextChange;

    public override void Init()
    {
        Recalculate();
        UpdateOn<TaskListEvents.ITaskListChangeEvent>(Recalculate);
        UpdateOn<UnlockedContentEvents.OnUnlockClaimed>(Recalculate);
        UpdateOn<WarehouseEvents.OnArticleChanged>(Recalculate, e => GetAll().Exists(list => PriceOf(list)?.Id == e.ArticleId));
        Schedule(FollowTime, 1, 1);
    }

    /// <summary>Returns the current lists that belong to no event or competition, the lessons first.</summary>
    public List<TaskListData> GetOwnLists() => [.. GetAll().Where(IsOwn).OrderBy(static list => list.Type == Daily)];

    /// <summary>
    /// Whether a list belongs to no event or competition and has not ended. Its beginning is not checked, because that of a new list can be
    /// slightly ahead of the game's clock.
    /// </summary>
    public bool IsOwn(TaskListData list) => list.Type is Lessons or Daily && list.AvailableTo > Context.ServerTime;

    public static string EncodeTaskListNotification(string? taskListId) => $"{Notification.ClaimableTaskList}_{taskListId}";
    public static string EncodeTaskListRewardNotification(string? taskListId) => $"{Notification.ClaimableTaskListReward}_{taskListId}";

    static Article? PriceOf(TaskListData list) => list.TaskListReward is { } reward ? (Article)reward.RequiredItem : null;

    List<TaskListData> GetAll()
    {
        var lists = new List<TaskListData>();
        Context.GetModel<ITaskListModel>().GetAll(lists);
        return lists;
    }

    /// <summary>Looks at the time each second, since the server's clock can jump.</summary>
    void FollowTime()
    {
        if (Context.ServerTime >= _nextChange) Recalculate();
    }

    void Recalculate()
    {
        var (now, lists) = (Context.ServerTime, GetAll());
        lists.ForEach(Evaluate);
        _nextChange = lists.SelectMany(static list => (DateTime[])[list.AvailableFrom, list.AvailableTo])
            .Where(time => time > now).DefaultIfEmpty(DateTime.MaxValue).Min();
        Context.GameNotifications[Notification.FinishedTasks] = GetOwnLists()
            .Sum(list => list.Tasks.Count(static task => task.IsCollectable) + (IsRewardClaimable(list) ? 1 : 0));
    }

    /// <summary>
    /// Updates the badges of a list. Nothing can be collected before its beginning, nor while its track is locked, although its tasks
    /// already make progress then. After its end, only its own reward can be claimed.
    /// </summary>
    void Evaluate(TaskListData list)
    {
        bool isAvailable = list.AvailableFrom <= Context.ServerTime;
        int track = list.Definition.MilestoneId;
        bool isOpen = isAvailable && list.AvailableTo > Context.ServerTime
            && (track == 0 || !Context.GetModel<IMilestoneModel>().IsLocked(track, out _));
        Context.GameNotifications[EncodeTaskListNotification(list.Id)] = isOpen ? list.Tasks.Count(static task => task.IsCollectable) : 0;
        Context.GameNotifications[EncodeTaskListRewardNotification(list.Id)] = isAvailable && IsRewardClaimable(list) ? 1 : 0;
    }

    bool IsRewardClaimable(TaskListData list) => PriceOf(list) is { } price && Context.GetModel<IWarehouseModel>().HasEnough(price);
}
