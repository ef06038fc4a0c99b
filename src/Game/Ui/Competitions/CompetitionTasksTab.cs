namespace Hollowmere.Ui;

/// <summary>The open tasks of a competition, while it runs.</summary>
public sealed class CompetitionTasksTab : CompetitionTab
{
    [Wire] DynamicVirtualLayout<ListedTask> _layout = new();

    TaskListData? TaskList => Context.GetModel<ITaskListModel>().Get(Competition.Id);

    public override void Init(CompetitionData competition)
    {
        base.Init(competition);
        NotificationId = CompetitionNotification.FinishedTasks(competition.Id);
    }

    public override bool HasContent() => TaskList != null && Competition.Activity.IsPlayable(Context.ServerTime);

    protected override void OnShow()
    {
        _layout.Init(Context.Pool);
        Refresh();
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
    }

    void Refresh() => _layout.OverlapSet(ListedTask.Of(TaskList?.GetTasks() ?? []));

    void OnTaskListChanged(TaskListEvents.ITaskListChangeEvent e)
    {
        if (e.TaskListId == Competition.Id)
            ScheduleOnce(Refresh, e is TaskListEvents.OnTaskRemoved ? ReplacementPopup.SuccessorTimeout : TimeSpan.Zero);
    }
}
