namespace Hollowmere.Ui;

/// <summary>One stop of the journey.</summary>
public sealed class FortuneTrainDayView : Behaviour
{
    [Wire] Text _numberText = null!;
    [Wire] UiRect _finishedHolder = null!, _currentHolder = null!;

    public void Init(int day, bool isFinished, bool isCurrent)
    {
        _numberText.Value = $"{day}";
        _finishedHolder.SetActive(isFinished);
        _currentHolder.SetActive(isCurrent && !isFinished);
    }
}

/// <summary>The engine. Its wheels turn as far as it is moved.</summary>
public sealed class FortuneTrainLocomotiveView : Behaviour
{
    [Wire] List<UiRect> _wheels = [];

    /// <summary>The rod that moves in circles with the first wheel, <see cref="_driveRodOffset"/> from its centre.</summary>
    [Wire] UiRect _driveRod = null!;
    [Wire] float _driveRodOffset;

    protected override void EveryFrameLate()
    {
        float way = Transform.Position.X / Transform.WorldScale.X;
        foreach (var wheel in _wheels) wheel.LocalEuler = new(0, 0, float.RadiansToDegrees(AngleOf(wheel, way)));
        var (sin, cos) = MathF.SinCos(AngleOf(_wheels[0], way));
        _driveRod.AnchoredPosition = new(cos * _driveRodOffset, sin * _driveRodOffset);
    }

    static float AngleOf(UiRect wheel, float way) => -way / (wheel.Size.Y / 2) % MathF.Tau;
}

/// <summary>A wagon with one reward of the day.</summary>
public sealed class FortuneTrainMilestoneView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CanvasGroup _load = null!;
    [Wire] CrossFader _before = null!;
    [Wire] RewardView _rewardHolder = null!;
    [Wire] UiRect _claimableHolder = null!, _claimedHolder = null!;
    [Wire] Button _button = null!;

    /// <param name="milestone">The day.</param>
    /// <param name="reward">One of its rewards.</param>
    /// <param name="proxyCount">The number of wagons that shine: their tasks are done and only have to be collected.</param>
    /// <param name="tooltip">Explains the reward after a click.</param>
    public void Init(MilestoneData milestone, MilestoneRewardDefinition reward, int proxyCount, MilestoneTooltipHandler tooltip)
    {
        bool isClaimed = milestone.ClaimedMilestoneLevel >= reward.Level;
        _rewardHolder.SetActive(!isClaimed);
        _rewardHolder.Init(Context.GameModel.ScaleRewardByPlayerRegion(reward.Reward));
        _claimedHolder.SetActive(isClaimed);
        _claimableHolder.SetActive(!isClaimed && proxyCount >= reward.Level);
        _button.Interactable = !isClaimed;
        _button.SetOnClickListener(() =>
        {
            if (!tooltip.TryShowPreview(reward)) Context.Notifications.ShowTranslated("fortune.hint");
        });
    }

    /// <summary>
    /// Shows how the reward is unloaded: articles fly off, containers come to the turntable by themselves, and everything else is shown in
    /// a popup.
    /// </summary>
    public void Unload(MilestoneRewardDefinition reward)
    {
        _before.Replace(_load);
        var scaled = Context.GameModel.ScaleRewardByPlayerRegion(reward.Reward);
        foreach (var item in scaled.Where(static item => item.Id == ItemCategory.Article))
            Context.ItemAnimator.AnimateCollect(item, Transform.Center);
        if (reward.Reward.Any(static item => item.Id is not (ItemCategory.Article or ItemCategory.Container)))
            Context.Popups.Open(new RewardReceivedParameters("GUI182".Translate(), reward.Reward));
    }
}

/// <summary>One task of the day. Its button waits until the wagon that the task loads has been emptied.</summary>
public sealed class FortuneTrainTaskView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ActionPicture _picture = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] CanvasGroup _collecting = null!;
    [Wire] CrossFader _before = null!;
    [Wire] UiRect _collectedHolder = null!;
    [Wire] LoadingButtonBehaviour _collectButton = null!;
    [Wire] Button _goButton = null!;

    /// <summary>The task that the player has just collected here.</summary>
    TaskData? _loading;

    /// <param name="rewardPassId">The id of the day.</param>
    public void Init(TaskListData list, TaskData task, int rewardPassId)
    {
        if (_loading == task) _before.Replace(_collecting);
        _loading = null;
        var action = Context.Definitions.Get<ActionDefinition>(task.Type);
        _picture.Init(action);
        _descriptionText.Value =
            (string.IsNullOrEmpty(task.DescriptionLocaKey) ? action.DescriptionLocaKey : task.DescriptionLocaKey).Translate();
        _progressBar.SetProgress(task.Progress, task.RequiredProgress);
        _progressBar.SetActive(!task.IsDone);
        _collectedHolder.SetActive(task.IsCollected);
        _collectButton.SetActive(task.IsCollectable);
        _collectButton.Init(new WaitForMilestoneCollect(Context, rewardPassId), () => OnCollectClicked(list, task));
        new GoalGuide(Context).LinkButton(_goButton, task);
    }

    void OnCollectClicked(TaskListData list, TaskData task)
    {
        if (!task.IsCollectable) return;
        _loading = task;
        Context.ProcessCommand(new CollectTaskInput(list.Id, task.Id));
        foreach (var item in task.Reward.Where(static item => item.Id == ItemCategory.Article))
            Context.ItemAnimator.AnimateCollect(item, _collectButton.Transform.Center);
    }
}
