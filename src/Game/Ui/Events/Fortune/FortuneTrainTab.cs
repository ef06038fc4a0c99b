namespace Hollowmere.Ui;

/// <summary>The days of the journey, the train of the present one, and the tasks that load its wagons.</summary>
public sealed partial class FortuneTrainTab : PopupTab
{
    [Wire] CountdownBehaviour _timeLeft = null!, _availableInCountdown = null!;
    [Wire] UiRect _daysParent = null!, _tasksParent = null!, _unavailableTasksHolder = null!;

    /// <summary>Contains the tasks, and what is shown in their place while there are none.</summary>
    [Wire] CanvasGroup _below = null!;

    /// <summary>The final reward. The tickets that it costs fly here.</summary>
    [Wire] ArticleAnimatorTarget _finalRewardHolder = null!;
    [Wire] FortuneTrainDayView _dayPrefab = null!;
    [Wire] FortuneTrainTaskView _taskPrefab = null!;
    [Wire] Text _messageText = null!, _finalRewardText = null!;
    [Wire] Image _finalRewardImage = null!;
    [Wire] ButtonBehaviour _claimButton = null!;

    readonly List<FortuneTrainTaskView> _tasks = [];

    EventData? _event;
    List<MilestoneData> _days = [];

    /// <summary>When a day or the event begins or ends next.</summary>
    DateTime _nextRefresh;

    IMilestoneModel Milestones => Context.GetModel<IMilestoneModel>();
    TaskListData? LastList => ListOf(_days[^1]);

    public void Init(EventData data)
    {
        _event = data;
        _days = [.. Milestones.ByIds(data.Milestones).OfType<MilestoneData>()];
    }

    public override bool HasContent() => _days.Count > 0;

    protected override void WhenCreated()
    {
        _locomotiveRivu.Listen("OnShown", OnLocomotiveArrived);
        _locomotiveRivu.Listen("OnHidden", OnLocomotiveDeparted);
        _skipArrivalButton.SetOnClickListener(OnSkipArrivalClicked);
    }

    protected override void OnShow()
    {
        RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnChanged);
        RegisterEvent<TaskListEvents.ITaskListChangeEvent>(OnTaskListChanged);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnChanged);
        Schedule(RefreshWhenDue, 1, 1);
        Refresh();
    }

    void OnChanged<TEvent>(TEvent e) => ScheduleOnNextTick(Refresh);

    /// <summary>
    /// Refreshes the page, but not when a task was collected: that also changes the progress of the day, which refreshes the page a moment
    /// later. Until then, the task's button keeps showing that it waits.
    /// </summary>
    void OnTaskListChanged(TaskListEvents.ITaskListChangeEvent e)
    {
        if (e is not TaskListEvents.OnTaskCollected) ScheduleOnNextTick(Refresh);
    }

    /// <summary>Looks at the time each second, since the server's clock can jump.</summary>
    void RefreshWhenDue()
    {
        if (Context.ServerTime >= _nextRefresh) Refresh();
    }

    public void Refresh()
    {
        if (_event == null || !HasContent() || _isLeaving) return;
        var (now, activity) = (Context.ServerTime, _event.Activity);
        int index = SelectSuitableMilestone(out var availableFrom);
        bool isOver = activity.HasEnded(now), isPlayable = activity.IsPlayable(now) && availableFrom <= now && !_days[index].IsCollected;
        _timeLeft.Init(activity, "GUI976".Translate(), startsInKey: "GUI207");
        if (_unavailableTasksHolder.Object.Active == isPlayable) CrossFader.Of(_below).Turn(_below);
        SpawnDays(isOver ? null : index);
        SpawnTasks(_days[index].Id, isPlayable ? ListOf(_days[index]) : null);
        bool awaitsPrize = _days[^1].IsCollected && LastList?.TaskListReward != null;
        bool departs = isOver && (IsLoaded(_days[index]) || ((!_days[index].IsCollected || awaitsPrize)
            && !Context.Event.WasEventSeen(_event.UniqueId, EventPresenter.HasSeenFortuneEnd)));
        ShowTrain(isPlayable || departs || (awaitsPrize && !isOver) ? _days[index] : null, awaitsPrize);
        if (departs) OnEventEnded();
        InitFinalReward();
        _unavailableTasksHolder.SetActive(!isPlayable);
        if (!isPlayable) InitUnavailable(index, availableFrom);
        _nextRefresh = ((DateTime[])[activity.StartsAt, availableFrom, activity.EndsAt, DateTime.MaxValue]).Where(time => time > now).Min();
    }

    TaskListData? ListOf(MilestoneData day) => Context.GetModel<ITaskListModel>().GetByMilestoneId(day.Id);

    bool IsLoaded(MilestoneData day) => Milestones.CountUnclaimed(day.Id) > 0;

    /// <summary>
    /// Returns the last day that the server has opened, possibly for a later time. After the event's end, when all days that were done are
    /// open, it is the first one with a loaded train: the trains come one after the other.
    /// </summary>
    int SelectSuitableMilestone(out DateTime availableFrom)
    {
        int index = 0;
        availableFrom = _event!.Activity.StartsAt;
        bool isOver = _event.Activity.HasEnded(Context.ServerTime);
        while (index + 1 < _days.Count && !(isOver && IsLoaded(_days[index])) && !Milestones.IsLocked(_days[index + 1].Id, out var opensAt))
            (index, availableFrom) = (index + 1, opensAt);
        return index;
    }

    void SpawnDays(int? current)
    {
        Context.Pool.ReturnChildren(_dayPrefab, _daysParent);
        foreach (var (index, day) in _days.Index())
            Context.Pool.Retrieve(_dayPrefab, _daysParent)!.Init(index + 1, day.IsCollected, index == current);
    }

    /// <summary>
    /// Shows the tasks of a day. The cards are kept if their number is right, so that each can fade over to its new look.
    /// </summary>
    void SpawnTasks(int dayId, TaskListData? list)
    {
        List<TaskData> tasks = [.. list?.Tasks ?? []];
        if (tasks.Count != _tasks.Count)
        {
            Context.Pool.ReturnChildren(_taskPrefab, _tasksParent);
            _tasks.Clear();
            _tasks.AddRange(tasks.Select(_ => Context.Pool.Retrieve(_taskPrefab, _tasksParent)!));
        }
        foreach (var (card, task) in _tasks.Zip(tasks)) card.Init(list!, task, dayId);
    }

    /// <summary>
    /// Shows the final reward. After the event's end, players can't collect tickets any more, but those who have all of them can still hand
    /// them in.
    /// </summary>
    void InitFinalReward()
    {
        _finalRewardHolder.SetActive(false);
        _claimButton.SetActive(false);
        if (LastList is not { TaskListReward: { } prize } list) return;
        var (price, warehouse) = ((Article)prize.RequiredItem, Context.GetModel<IWarehouseModel>());
        string name = Context.Definitions.Get<ArticleDefinition>(price.Id).NameLocaKey.Translate();
        _finalRewardHolder.SetArticleTarget(price.Id);
        Context.Assets.LoadSprite(_finalRewardImage, prize.Reward[0]);
        _finalRewardText.Value = "GUI1293".Translate($"{warehouse.GetAmount(price.Id)}/{price.Amount} {name}");
        _claimButton.SetActive(warehouse.HasEnough(price));
        _finalRewardHolder.SetActive(warehouse.HasEnough(price) || !_event!.Activity.HasEnded(Context.ServerTime));
        _claimButton.Init(() => Context.ProcessCommand(new ClaimTaskListRewardInput(list.Id)));
    }

    void InitUnavailable(int index, DateTime availableFrom)
    {
        var now = Context.ServerTime;
        bool isDone = _days[^1].IsCollected, isOver = _event!.Activity.HasEnded(now);
        _messageText.Value = isDone ? "GUI1444".Translate()
            : isOver ? "GUI1443".Translate()
            : !_event.Activity.HasStarted(now) ? _event.PresentationData.DescriptionBodyLoca.Translate()
            : "GUI1435".Translate(_days[index].IsCollected ? index + 1 : index);
        _availableInCountdown.SetActive(!isOver && index > 0 && availableFrom > now);
        if (_availableInCountdown.Object.Active) _availableInCountdown.Init(availableFrom, "", "GUI1415".Translate());
    }
}
