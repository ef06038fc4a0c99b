namespace Hollowmere.Models.Tasks;

public sealed class NewTaskReceivedData : ICommandData
{
    public string TaskListId { get; set; } = "";
    public string TaskListType { get; set; } = "";
    public DateTime AvailableFrom { get; set; }
    public DateTime AvailableTo { get; set; }
    public TaskSessionData Task { get; set; } = new();
}

[BackendCommand("TaskList:NewTask")]
public sealed class NewTaskReceived : BackendCommandBase<GameModelContext, NewTaskReceivedData>
{
    protected override void Execute(NewTaskReceivedData data) => Context.Get<TaskListModel>().AddTask(new TaskListSessionData
    {
        TaskListId = data.TaskListId,
        Type = data.TaskListType,
        AvailableFrom = data.AvailableFrom,
        AvailableTo = data.AvailableTo
    }, data.Task);
}

public sealed class NewTaskListRewardReceivedData : ICommandData
{
    public string TaskListId { get; set; } = "";
    public string TaskListType { get; set; } = "";
    public TaskListReward TaskListReward { get; set; } = new();
}

[BackendCommand("TaskList:NewReward")]
public sealed class NewTaskListRewardReceived : BackendCommandBase<GameModelContext, NewTaskListRewardReceivedData>
{
    protected override void Execute(NewTaskListRewardReceivedData data) => Context.Get<TaskListModel>()
        .AddTaskListReward(new TaskListSessionData { TaskListId = data.TaskListId, Type = data.TaskListType }, data.TaskListReward);
}

/// <summary>The new progress of a task in a list.</summary>
public readonly record struct ReceivedTaskProgress(string TaskListId, string Id, int Progress, int RequiredProgress, string Type);

public sealed class TaskUpdateReceivedData : ICommandData
{
    public ReceivedTaskProgress Progress { get; set; }
}

[BackendCommand("Task:Update")]
public sealed class TaskUpdateReceived : BackendCommandBase<GameModelContext, TaskUpdateReceivedData>
{
    protected override void Execute(TaskUpdateReceivedData data) => Context.Get<TaskListModel>().UpdateTask(data.Progress);
}
