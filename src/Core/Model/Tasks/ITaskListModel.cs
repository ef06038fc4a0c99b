namespace Hollowmere.Models.Tasks;

/// <summary>Questions about replacements need a list that exists.</summary>
public interface ITaskListModel : IReadOnlyModel
{
    /// <summary>Appends every list.</summary>
    void GetAll(List<TaskListData> taskLists);

    TaskListData? Get(string taskListId);
    DateTime GetNextVideoReplaceAt(string taskListId);
    bool CanReplaceTask(string taskListId, DateTime serverTime);
    TimeSpan GetRemainingTimeToNextTaskReplacement(string taskListId, DateTime serverTime);
    TaskListData? GetByType(string taskListType);

    /// <summary>The newest list that belongs to the milestone.</summary>
    TaskListData? GetByMilestoneId(int milestoneId);
}
