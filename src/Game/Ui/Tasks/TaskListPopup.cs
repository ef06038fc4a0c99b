namespace Hollowmere.Ui;

[PopupData(PopupIds.TaskList)]
public readonly record struct TaskListParameters;

/// <summary>The tasks of the day, and before them the next of those that teach the game.</summary>
public sealed class TaskListPopup : MerrowPopup<TaskListParameters>
{
    [Wire] DynamicVirtualLayout<ListedTask> _layout = new();
    [Wire] UiRect _allDone = null!, _timeHolder = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void Init()
    {
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(e =>
            ScheduleOnce(Refresh, e is TaskListEvents.OnTaskRemoved ? ReplacementPopup.Patience : TimeSpan.Zero));
        _layout.Init(Context.Pool);
        Refresh();
    }

    void Refresh()
    {
        var lists = Context.GetManager<TaskListPresenter>()!.GetOwnLists();
        var tasks = lists.SelectMany(static list => list.GetTasks()).Where(static row => !row.Task!.IsCollected).ToList();
        _layout.OverlapSet(ListedTask.Of(tasks));
        _allDone.ShowWhenHere(tasks.Count == 0);

        var today = lists.Find(static list => list.Type == TaskListPresenter.Daily);
        _timeHolder.SetActive(today != null);
        if (today == null) return;
        _countdown.Init(today.AvailableTo, "0s", "tasks.new_in".Translate());
        ScheduleOnce(Refresh, today.AvailableTo - Context.ServerTime);
    }
}

/// <summary>To the tasks of the day.</summary>
public sealed class TaskListHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.TaskList;

    protected override void OnClick() => Context.Popups.Open(new TaskListParameters());
}
