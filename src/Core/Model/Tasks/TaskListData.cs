namespace Hollowmere.Models.Tasks;

public sealed class TaskListData(TaskListSessionData data, TaskListDefinition definition)
{
    readonly List<TaskData> _tasks = data.Tasks.ConvertAll(task => new TaskData(task));

    /// <summary>The index of the task that was removed last. The next one is inserted there.</summary>
    int? _free;

    public TaskListDefinition Definition { get; } = definition;
    public string Id { get; } = data.TaskListId;
    public string Type { get; } = data.Type;
    public DateTime AvailableFrom { get; } = data.AvailableFrom;
    public DateTime AvailableTo { get; } = data.AvailableTo;
    public DateTime NextReplaceAt { get; set; } = data.NextReplaceAt;
    public DateTime NextVideoReplaceAt { get; set; } = data.NextVideoReplaceAt;
    public TaskListReward? TaskListReward { get; set; } = data.TaskListReward?.Clone();
    public IReadOnlyList<TaskData> Tasks => _tasks;

    public bool IsValid(DateTime time) => AvailableFrom <= time && time < AvailableTo;

    /// <summary>Returns how many tasks are done, including those that are collected; 0 while the list is not available.</summary>
    public int CountDoneTasks(DateTime serverTime) => IsValid(serverTime) ? _tasks.Count(task => task.IsDone) : 0;

    public IEnumerable<TaskRelationData> GetTasks() => _tasks.Select(task => new TaskRelationData(this, task));
    public TaskData? GetTask(string id) => _tasks.Find(task => task.Id == id);

    public void AddTask(TaskSessionData task)
    {
        _tasks.Insert(_free ?? _tasks.Count, new TaskData(task));
        _free = null;
    }

    public void RemoveTask(string taskId)
    {
        if (_tasks.FindIndex(task => task.Id == taskId) is not (>= 0 and var index)) return;
        _tasks.RemoveAt(index);
        _free = index;
    }

    public void UpdateProgress(string taskId, int newProgress)
    {
        if (GetTask(taskId) is { } task) task.Progress = newProgress;
    }

    public TaskListSessionData Export() => new()
    {
        TaskListId = Id,
        Type = Type,
        AvailableFrom = AvailableFrom,
        AvailableTo = AvailableTo,
        NextReplaceAt = NextReplaceAt,
        NextVideoReplaceAt = NextVideoReplaceAt,
        Tasks = _tasks.ConvertAll(task => task.Export()),
        TaskListReward = TaskListReward?.Clone()
    };
}

public sealed class TaskData(TaskSessionData data)
{
    public string Id { get; } = data.Id;
    public string Type { get; } = data.Type;
    public int Progress { get; set; } = data.Progress;
    public int RequiredProgress { get; } = data.RequiredProgress;
    public Reward Reward { get; } = data.Reward;
    public int LevelFrom { get; } = data.LevelFrom;
    public string? DescriptionLocaKey { get; } = data.DescriptionLocaKey;
    public bool IsCollected { get; set; } = data.IsCollected;

    public bool IsDone => Progress >= RequiredProgress;
    public bool IsReplaceable => !IsDone;
    public bool IsCollectable => IsDone && !IsCollected;

    public TaskSessionData Export() => new()
    {
        Id = Id,
        Type = Type,
        Progress = Progress,
        RequiredProgress = RequiredProgress,
        Reward = Reward,
        LevelFrom = LevelFrom,
        DescriptionLocaKey = DescriptionLocaKey,
        IsCollected = IsCollected
    };
}

/// <summary>A task within its list.</summary>
public readonly record struct TaskRelationData(TaskListData? TaskList, TaskData? Task)
{
    public static readonly TaskRelationData Empty;

    public bool IsValid => TaskList is not null && Task is not null;
}
