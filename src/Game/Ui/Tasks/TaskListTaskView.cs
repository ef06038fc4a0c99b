namespace Hollowmere.Ui;

/// <summary>
/// Shows one task of a list: where it is done, its progress and its reward. Buttons lead to that place, collect the reward, or replace the
/// task.
/// </summary>
public sealed class TaskListTaskView : OrvelKestraBehavior<PresentationContext>, ILayoutElementInitiator<TaskRelationData>
{
    [Wire] ActionPicture _picture = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] Text _descriptionLabel = null!;
    [Wire] UiRect _finishedHolder = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _collectButton = null!, _replaceButton = null!, _goButton = null!;
    [Wire] GameNotificationBehaviour _waiting = null!;

    public void Init(TaskRelationData data)
    {
        var (list, task) = (data.TaskList!, data.Task!);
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
        new GoalGuide(Context).LinkButton(_goButton, task.IsDone || !list.IsValid(Context.ServerTime) ? null : task.Type);
        _waiting.SetIdentifier(StationPresenter.MatterOf(task));
    }

    void Collect(TaskListData list, TaskData task)
    {
        _collectButton.SetOnClickListener(static () => { });             // the button disappears together with its card
        Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id));
        _rewards.AnimateArticles();
    }
}
