namespace Hollowmere.Models.Tasks;

public sealed class TaskListsSessionData
{
    public List<TaskListSessionData> TaskLists { get; set; } = [];
}

public sealed class TaskListSessionData
{
    public string TaskListId { get; set; } = "";
    public string Type { get; set; } = "";
    public DateTime AvailableFrom { get; set; }
    public DateTime AvailableTo { get; set; }
    public DateTime NextReplaceAt { get; set; }
    public DateTime NextVideoReplaceAt { get; set; }
    public List<TaskSessionData> Tasks { get; set; } = [];

    /// <summary>Null if the list has no reward, or if it was claimed.</summary>
    public TaskListReward? TaskListReward { get; set; }
}

/// <summary>A task: an action that has to be done a number of times.</summary>
public sealed class TaskSessionData
{
    public string Id { get; set; } = "";

    /// <summary>The action.</summary>
    public string Type { get; set; } = "";

    public int Progress { get; set; }
    public int RequiredProgress { get; set; }
    public Reward Reward { get; set; }
    public int LevelFrom { get; set; }

    /// <summary>The text key of the task's description; without one, the text of its action is shown.</summary>
    public string? DescriptionLocaKey { get; set; }

    public bool IsCollected { get; set; }
}

/// <summary>What a list pays for an amount of an article.</summary>
public sealed class TaskListReward
{
    public Item RequiredItem { get; set; }
    public Reward Reward { get; set; }

    public TaskListReward Clone() => (TaskListReward)MemberwiseClone();
}
