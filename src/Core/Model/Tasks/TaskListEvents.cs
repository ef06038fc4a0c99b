namespace Hollowmere.Models.Tasks;

public static class TaskListEvents
{
    public interface ITaskListChangeEvent : IEvent
    {
        string TaskListId { get; }
    }

    public readonly record struct OnTaskListAdded(string TaskListId) : ITaskListChangeEvent;
    public readonly record struct OnTaskAdded(string TaskListId, TaskSessionData Task) : ITaskListChangeEvent;
    public readonly record struct OnTaskUpdated(string TaskListId, string TaskId) : ITaskListChangeEvent;
    public readonly record struct OnTaskRemoved(string TaskListId, string TaskId) : ITaskListChangeEvent;
    public readonly record struct OnTaskCollected(string TaskListId, string TaskId) : ITaskListChangeEvent;

    /// <summary>The reward is null once it has been claimed.</summary>
    public readonly record struct OnTaskListRewardChanged(string TaskListId, TaskListReward? TaskListReward) : ITaskListChangeEvent;

    public readonly record struct OnTaskListRewardClaimed(string TaskListId, Reward Reward) : ITaskListChangeEvent;
}

public static class TaskListErrors
{
    public const int DoesNotExist = 8001;
    public const int RewardDoesNotExist = 8002;
    public const int RewardRequiredItemIsNotAnArticle = 8003;
    public const int TaskListDoesNotExist = 8010;
    public const int TaskDoesNotExist = 8011;
    public const int TaskIsNotAvailable = 8012;
    public const int TaskAlreadyCollected = 8013;
}
