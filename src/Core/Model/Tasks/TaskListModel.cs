namespace Hollowmere.Models.Tasks;

/// <summary>The player's task lists. The server creates them and counts their progress.</summary>
[Model("task_lists")]
public sealed class TaskListModel : ModelBase<TaskListsSessionData>, ITaskListModel
{
    const string LogTag = "TaskList";

    readonly OrderedDictionary<string, TaskListData> _taskLists = [];

    protected override void Init(TaskListsSessionData? initialData)
    {
        if (initialData is null) Log.Debug("No task list data received from server", LogTag);
        foreach (var list in initialData?.TaskLists ?? []) Add(list);
    }

    public override TaskListsSessionData Export() =>
        new() { TaskLists = [.. _taskLists.Values.OrderBy(list => list.Id, StringComparer.Ordinal).Select(list => list.Export())] };

    public void GetAll(List<TaskListData> taskLists) => taskLists.AddRange(_taskLists.Values);
    public TaskListData? Get(string taskListId) => _taskLists.GetValueOrDefault(taskListId);

    public TaskData? GetTask(string taskListId, string id) => Get(taskListId)?.GetTask(id);
    public DateTime GetNextVideoReplaceAt(string taskListId) => GetKnown(taskListId).NextVideoReplaceAt;

    public bool CanReplaceTask(string taskListId, DateTime serverTime)
    {
        var list = GetKnown(taskListId);
        return list.Definition.IsCancelable && serverTime >= list.NextReplaceAt;
    }

    public TimeSpan GetRemainingTimeToNextTaskReplacement(string taskListId, DateTime serverTime) =>
        CanReplaceTask(taskListId, serverTime) ? TimeSpan.Zero : GetKnown(taskListId).NextReplaceAt - serverTime;

    public TaskListData? GetByType(string taskListType) => _taskLists.Values.FirstOrDefault(list => list.Type == taskListType);

    public TaskListData? GetByMilestoneId(int milestoneId) =>
        milestoneId == 0 ? null : _taskLists.Values.LastOrDefault(list => list.Definition.MilestoneId == milestoneId);

    /// <summary>Adds a list. Logs an error and returns null if its type is not defined.</summary>
    public TaskListData? Add(TaskListSessionData data)
    {
        if (Context.Definitions.Find<TaskListDefinition>(data.Type) is not { } definition)
        {
            Log.Error($"TaskListDefinition for type={data.Type} not found.", LogTag);
            return null;
        }
        var list = new TaskListData(data, definition);
        _taskLists[list.Id] = list;
        TriggerEventAsync(new TaskListEvents.OnTaskListAdded(list.Id));
        return list;
    }

    public void UpdateTask(ReceivedTaskProgress progress)
    {
        if (Get(progress.TaskListId) is not { } list) return;
        list.UpdateProgress(progress.Id, progress.Progress);
        TriggerEvent(new TaskListEvents.OnTaskUpdated(list.Id, progress.Id));
    }

    /// <param name="empty">The list without tasks. It is added if it is new; a known list keeps its own times.</param>
    public void AddTask(TaskListSessionData empty, TaskSessionData task)
    {
        if ((Get(empty.TaskListId) ?? Add(empty)) is not { } list) return;
        list.AddTask(task);
        TriggerEvent(new TaskListEvents.OnTaskAdded(list.Id, task));
    }

    public void RemoveTask(string taskListId, string taskId)
    {
        GetKnown(taskListId).RemoveTask(taskId);
        TriggerEvent(new TaskListEvents.OnTaskRemoved(taskListId, taskId));
    }

    /// <summary>Removes a task and starts the cooldown. The server sends another task.</summary>
    public void ReplaceTask(string taskListId, string taskId, DateTime serverTime)
    {
        int delay = Context.Definitions.Get<ReplacementDefinition>(ReplacementCategory.TaskList).DelayAfterReplaced;
        GetKnown(taskListId).NextReplaceAt = serverTime.AddSeconds(delay);
        RemoveTask(taskListId, taskId);
    }

    /// <summary>
    /// Replaces a task without waiting for the cooldown. A replacement for a video starts the cooldown of the next video.
    /// </summary>
    public void ReplaceTaskInstantly(string taskListId, string taskId, DateTime serverTime, int replaceForArticles)
    {
        int cooldown = Context.Definitions.Get<VideoRewardDefinition>(VideoRewardCategory.TaskListReplacement).CooldownDuration;
        if (replaceForArticles == Articles.VideoReward) GetKnown(taskListId).NextVideoReplaceAt = serverTime.AddSeconds(cooldown);
        RemoveTask(taskListId, taskId);
    }

    public void CollectTask(TaskListData list, TaskData task)
    {
        task.IsCollected = true;
        TriggerEventAsync(new TaskListEvents.OnTaskCollected(list.Id, task.Id));
    }

    /// <param name="empty">The list without tasks. It is added if it is new.</param>
    /// <param name="reward">Replaces the previous reward.</param>
    public void AddTaskListReward(TaskListSessionData empty, TaskListReward reward)
    {
        if ((Get(empty.TaskListId) ?? Add(empty)) is not { } list) return;
        list.TaskListReward = reward;
        TriggerEvent(new TaskListEvents.OnTaskListRewardChanged(list.Id, reward));
    }

    public void RemoveTaskListReward(TaskListData list)
    {
        var claimed = list.TaskListReward?.Reward ?? Reward.Empty;
        list.TaskListReward = null;
        TriggerEvent(new TaskListEvents.OnTaskListRewardChanged(list.Id, null));
        TriggerEvent(new TaskListEvents.OnTaskListRewardClaimed(list.Id, claimed));
    }

    TaskListData GetKnown(string taskListId) =>
        Get(taskListId) ?? throw new InvalidOperationException($"Trying to update a task with unknown TaskListId: {taskListId}");
}
