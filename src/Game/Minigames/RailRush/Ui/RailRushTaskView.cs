using static Hollowmere.Minigames.RailRushEvents;

namespace Hollowmere.Minigames;

/// <summary>A card for each train that waits, in the order in which they came.</summary>
public sealed class RailRushTasksView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RailRushTaskView _taskPrefab = null!;

    public RailRushSession? Session { get; private set; }

    LayoutAnimatorPooled<RailRushTaskView, RailRushTask> Cards =>
        field ??= new(Transform, _taskPrefab, stopAtAnimations: false, cullTolerance: -1);

    public void Init(RailRushSession session)
    {
        Session = session;
        Cards.RemoveAllInstances();
    }

    protected override void WhenEnabled() => RegisterEvent<OnTaskStateChanged>(OnTaskChanged);

    void OnTaskChanged(OnTaskStateChanged e)
    {
        if (Session?.Task(e.TaskId) is not { } task) return;
        if (e.State == RailRushTaskState.Assignable) Cards.AddInstance(task);
        else if (e.State is RailRushTaskState.Assigned or RailRushTaskState.Expired) Cards.RemoveInstance(task);
    }
}

/// <summary>A waiting train: what it carries, what it pays now and how long it stays. A click selects it.</summary>
public sealed class RailRushTaskView : RefreshingView, ILayoutElementInitiator<RailRushTask>, IPointerEnter
{
    [Wire] Text _rewardText = null!, _railText = null!;
    [Wire] Image _rewardIcon = null!, _cargoImage = null!, _trainImage = null!, _timerImage = null!, _railImage = null!;
    [Wire] SceneObject _selectedImage = null!, _vipHolder = null!, _crown = null!;
    [Wire] Button _button = null!;
    [Wire, Plays("Shake")] MotionGraph _rivu = null!;

    RailRushSession _session = null!;
    RailRushTask? _task;
    bool _hasShaken;

    /// <summary>Whether the card has stood still since the pointer is over it. If not, it is just sliding under the pointer.</summary>
    bool _hasRested;

    public void Init(RailRushTask task)
    {
        (_task, _session, _hasShaken) = (task, GetInParents<RailRushTasksView>()!.Session!, false);
        _vipHolder.Active = _crown.Active = task.Definition.IsVip;
        _railText.Value = $"{task.RailId + 1}";
        Context.Assets.LoadArticleSprite(_rewardIcon, _session.Settings.RewardArticleId);
        Context.Assets.LoadArticleSprite(_cargoImage, task.ArticleId);
        Context.Assets.LoadSprite(_trainImage, $"train/{task.Locomotive(_session)}");
        _button.SetOnClickListener(Select);
        if (task.Definition.IsVip) Context.Sounds.PlayAudioClip("announcement");
        Refresh();
    }

    public void OnPointerEnter(PointerEvent e) => _hasRested = false;

    protected override void WhenCreated()
    {
        RefreshOn<OnTaskStateChanged>(e => e.TaskId == _task?.Id);
        RefreshOn<OnTaskDecayLevelChanged>(e => e.TaskId == _task?.Id);
        RefreshOn<OnSelectedTaskChanged>();
        RefreshOn<OnBoostTypeChanged>();
    }

    protected override void Refresh()
    {
        if (_task?.State != RailRushTaskState.Assignable) return;
        var level = _session.Settings.GetDecayLevel(_task);
        _rewardText.Value = $"{_task.GetBoostedReward(level, _session, _task.CheckData())}";
        _timerImage.Color = _railImage.Color = level.BackgroundColor;
        _selectedImage.Active = _session.SelectedRail == _task.RailId;
        if (_hasShaken || !_session.Settings.IsLastDecayLevel(level)) return;
        _hasShaken = true;
        _rivu.Send("Shake");
    }

    protected override void EveryFrame()
    {
        _hasRested = _hasRested || Get<LayoutAnimatorVisualElementBehaviour>()?.IsMoving != true;
        if (_task != null) _timerImage.Fill = _task.ExpiresIn / _task.WaitTime;
    }

    /// <summary>Selects the train, unless its card has just come to the pointer: the player would get the wrong one.</summary>
    void Select()
    {
        if (_task?.State == RailRushTaskState.Assignable && _hasRested) _session.TaskManager.SelectRail(_task.RailId);
    }
}
