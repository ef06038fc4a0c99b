namespace Hollowmere.Ui;

/// <summary>A task at its place in a list. Two of them are equal if their ids are.</summary>
/// <param name="Width">The width of its card; 0 for a row that is as wide as its list.</param>
public readonly record struct ListedTask(int Order, TaskRelationData Relation, float Width) : IComparable<ListedTask>
{
    (string?, string?) Id => (Relation.TaskList?.Id, Relation.Task?.Id);

    public static IEnumerable<ListedTask> Of(IEnumerable<TaskRelationData> tasks, float width = 0) =>
        tasks.Select((task, order) => new ListedTask(order, task, width));

    public int CompareTo(ListedTask other) => Order.CompareTo(other.Order);
    public bool Equals(ListedTask other) => Id == other.Id;
    public override int GetHashCode() => Id.GetHashCode();
}

/// <summary>
/// Shows one task of a list: where it is done, its progress and its reward. Buttons lead to that place, collect the reward, or replace the
/// task.
/// </summary>
public sealed class TaskListTaskView : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<ListedTask>
{
    [Wire] ActionPicture _picture = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] Text _descriptionLabel = null!;
    [Wire] UiRect _finishedHolder = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _collectButton = null!, _replaceButton = null!, _goButton = null!;
    [Wire] GameNotificationBehaviour _waiting = null!;

    public Component Component => this;

    public bool IsHandled(ListedTask data) => data.Relation.IsValid;

    public void Init(ListedTask data)
    {
        if (data.Width > 0) Object.Rect!.SizeDelta = Object.Rect.SizeDelta with { X = data.Width };
        var (list, task) = (data.Relation.TaskList!, data.Relation.Task!);
        var action = Context.Definitions.Find<ActionDefinition>(task.Type);
        _descriptionLabel.Value = (task.DescriptionLocaKey is { Length: > 0 } own ? own : action?.DescriptionLocaKey).Translate();
        _picture.Init(action);
        _progressBar.SetProgress(task.Progress, task.RequiredProgress);
        _rewards.Init(task.Reward);

        _finishedHolder.SetActive(task.IsCollectable);
        _collectButton.SetActive(task.IsCollectable);
        _collectButton.SetOnClickListener(() => Collect(list, task));
        _replaceButton.SetActive(task.IsReplaceable && list.Definition.IsCancelable);
        _replaceButton.SetOnClickListener(() =>
            Context.Popups.Open(new ReplacementParameters(new TaskListReplacementStrategy(list, task))));
        new GoalGuide(Context).LinkButton(_goButton, task);
        _waiting.SetIdentifier(StationPresenter.MatterOf(task));
    }

    void Collect(TaskListData list, TaskData task)
    {
        _collectButton.SetOnClickListener(static () => { });             // the button disappears together with its card
        Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id));
        _rewards.AnimateArticles();
    }
}
