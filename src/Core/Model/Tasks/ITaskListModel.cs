namespace Hollowmere.Models.Tasks;

/// <summary>The methods about replacements throw an exception if the list does not exist.</summary>
public interface ITaskListModel : IReadOnlyModel
{
    void GetAll(List<TaskListData> taskLists);

    TaskListData? Get(string taskListId);
    DateTime GetNextVideoReplaceAt(string taskListId);
    bool CanReplaceTask(string taskListId, DateTime serverTime);
    TimeSpan GetRemainingTimeToNextTaskReplacement(string taskListId, DateTime serverTime);
    TaskListData? GetByType(string taskListType);

    /// <summary>The newest list that belongs to the milestone.</summary>
    TaskListData? GetByMilestoneId(int milestoneId);
}
