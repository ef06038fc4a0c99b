namespace Hollowmere.Ui;

/// <summary>The open tasks of a competition. They can be read before it starts, but only count from then on.</summary>
public sealed class CompetitionTasksTab : CompetitionTab
{
    [Wire] UiRect _taskListParent = null!;
    [Wire] TaskListTaskView _taskPrefab = null!;

    LayoutAnimatorPooled<TaskListTaskView, TaskRelationData> LayoutAnimator => field ??= new(_taskListParent, _taskPrefab, cullTolerance: -1);

    TaskListData? TaskList => Context.GetModel<ITaskListModel>().Get(Competition.Id);

    public override void Init(CompetitionData competition)
    {
        base.Init(competition);
        NotificationId = CompetitionNotification.FinishedTasks(competition.Id);
    }

    public override bool HasContent() => TaskList != null && !Competition.Activity.HasEnded(Context.ServerTime);

    protected override void OnShow()
    {
        Refresh();
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
    }

    void Refresh() => LayoutAnimator.SetInstances(TaskList?.GetTasks() ?? []);

    void OnTaskListChanged(TaskListEvents.ITaskListChangeEvent e)
    {
        if (e.TaskListId == Competition.Id)
            ScheduleOnce(Refresh, e is TaskListEvents.OnTaskRemoved ? ReplacementPopup.SuccessorTimeout : TimeSpan.Zero);
    }
}
