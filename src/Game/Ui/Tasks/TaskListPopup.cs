namespace Hollowmere.Ui;

[PopupData(PopupIds.TaskList)]
public readonly record struct TaskListParameters;

/// <summary>
/// Shows the next of the tasks that teach the game, and then the tasks of the day. Those that can be collected come first.
/// </summary>
public sealed class TaskListPopup : MerrowPopup<TaskListParameters>
{
    const int MinColumns = 3, MaxColumns = 4;

    [Wire] TaskListTaskView _taskPrefab = null!;
    [Wire] UiRect _panel = null!, _allDone = null!, _timeHolder = null!;
    [Wire] Grid _cards = null!;

    [Wire] float _cardWidth, _frameWidth;
    [Wire] CountdownBehaviour _countdown = null!;

    LayoutAnimatorPooled<TaskListTaskView, TaskRelationData> Cards => field ??= new(_cards.Transform, _taskPrefab);

    protected override void Init()
    {
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(e =>
            ScheduleOnce(Refresh, e is TaskListEvents.OnTaskRemoved ? ReplacementPopup.SuccessorTimeout : TimeSpan.Zero));
        Cards.RemoveAllInstances();                                      // at once, so that nobody sees the old cards disappear
        MakeRoom(GetTasks().Count);
        Refresh();
    }

    /// <summary>
    /// Makes the window smaller if there are three cards or fewer. Its size doesn't change while it is open: a player who collects one card
    /// after another finds the next one where the last one was.
    /// </summary>
    void MakeRoom(int count)
    {
        float width = WidthOf(Math.Clamp(count, MinColumns, MaxColumns));
        _panel.SizeDelta = _panel.SizeDelta with { X = width + _frameWidth };
        _cards.Cell = _cards.Cell with { X = (width + _cards.Gap.X) / Math.Clamp(count, 1, MaxColumns) - _cards.Gap.X };
    }

    float WidthOf(int cards) => cards * (_cardWidth + _cards.Gap.X) - _cards.Gap.X;

    List<TaskRelationData> GetTasks() =>
        [.. Context.GetManager<TaskListPresenter>()!.GetOwnLists()
            .SelectMany(static list => list.GetTasks())
            .Where(static row => !row.Task!.IsCollected)
            .OrderByDescending(static row => row.Task!.IsCollectable)];

    void Refresh()
    {
        var tasks = GetTasks();
        Cards.SetInstances(tasks);
        _allDone.ShowWhenHere(tasks.Count == 0);

        var today = Context.GetManager<TaskListPresenter>()!.GetOwnLists().Find(static list => list.Type == TaskListPresenter.Daily);
        _timeHolder.SetActive(today != null);
        if (today == null) return;
        _countdown.Init(today.AvailableTo, "0s", "tasks.new_in".Translate());
        ScheduleOnce(Refresh, today.AvailableTo - Context.ServerTime);
    }
}

/// <summary>Opens the tasks of the day.</summary>
public sealed class TaskListHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.TaskList;

    protected override void OnClick() => Context.Popups.Open(new TaskListParameters());
}
