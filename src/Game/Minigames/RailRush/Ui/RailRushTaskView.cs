using static Hollowmere.Minigames.RailRushEvents;

namespace Hollowmere.Minigames;

/// <summary>A card for each train that waits, in the order in which they came.</summary>
public sealed class RailRushTasksView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RailRushTaskView _taskPrefab = null!;

    RailRushSession? _session;

    public void Init(RailRushSession session)
    {
        _session = session;
        Context.Pool.ReturnChildren(_taskPrefab, Transform);
    }

    protected override void WhenEnabled() => RegisterEvent<OnTaskStateChanged>(OnTaskChanged);

    void OnTaskChanged(OnTaskStateChanged e)
    {
        if (e.State != RailRushTaskState.Assignable || _session?.Task(e.TaskId) is not { } task) return;
        var card = Context.Pool.Retrieve(_taskPrefab, Transform)!;
        card.Transform.SiblingIndex = Transform.Count - 1;
        card.Init(task, _session, () => Context.Pool.Return(card));
    }
}

/// <summary>A waiting train: what it carries, what it pays now and how long it stays. A click selects it.</summary>
public sealed class RailRushTaskView : RefreshingView
{
    const float MakingRoomTime = 0.2f;

    [Wire] Text _rewardText = null!, _railText = null!;
    [Wire] Image _rewardIcon = null!, _cargoImage = null!, _trainImage = null!, _timerImage = null!, _railImage = null!;
    [Wire] SceneObject _selectedImage = null!, _vipHolder = null!, _crown = null!;
    [Wire] Button _button = null!;
    [Wire, Plays("Show Hide Shake", Reports = "OnHidden")] MotionGraph _rivu = null!;

    RailRushSession _session = null!;
    RailRushTask? _task;
    LayoutItem _place = null!;
    Vector2 _least, _usual;
    Tween? _makingRoom;
    bool _hasShaken;

    /// <summary>Whether the card is moving, because one before it appears or disappears.</summary>
    bool IsMoving
    {
        get
        {
            for (int i = 0; i < Transform.SiblingIndex; i++)
            {
                if (Transform.Parent![i].Get<RailRushTaskView>() is { Object.Active: true, _makingRoom.Playing: true }) return true;
            }
            return false;
        }
    }

    /// <param name="onGone">Called when the card has disappeared and the others have moved up.</param>
    public void Init(RailRushTask task, RailRushSession session, Action onGone)
    {
        (_task, _session, _hasShaken) = (task, session, false);
        MakeRoom(0, 1);
        _vipHolder.Active = _crown.Active = task.Definition.IsVip;
        _railText.Value = $"{task.RailId + 1}";
        Context.Assets.LoadArticleSprite(_rewardIcon, session.Settings.RewardArticleId);
        Context.Assets.LoadArticleSprite(_cargoImage, task.ArticleId);
        Context.Assets.LoadSprite(_trainImage, $"train/{task.Locomotive(session)}");
        _button.SetOnClickListener(Select);
        _rivu.Listen("OnHidden", () => MakeRoom(1, 0).Done(onGone), alone: true);
        Play("Show");
        if (task.Definition.IsVip) Context.Sounds.PlayAudioClip("announcement");
        Refresh();
    }

    protected override void WhenCreated()
    {
        _place = Get<LayoutItem>()!;
        (_least, _usual) = (_place.Min, _place.Preferred);
        RefreshOn<OnTaskStateChanged>(e => e.TaskId == _task?.Id);
        RefreshOn<OnTaskDecayLevelChanged>(e => e.TaskId == _task?.Id);
        RefreshOn<OnSelectedTaskChanged>();
        RefreshOn<OnBoostTypeChanged>();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _makingRoom?.Kill();
        _task = null;
    }

    protected override void Refresh()
    {
        if (_task == null) return;
        if (_task.State != RailRushTaskState.Assignable)
        {
            _task = null;
            Play("Hide");
            return;
        }
        var level = _session.Settings.GetDecayLevel(_task);
        _rewardText.Value = $"{_task.GetBoostedReward(_session, stationId: 0)}";
        _timerImage.Color = _railImage.Color = level.BackgroundColor;
        _selectedImage.Active = _session.SelectedRail == _task.RailId;
        if (_hasShaken || !_session.Settings.IsLastDecayLevel(level)) return;
        _hasShaken = true;
        Play("Shake");
    }

    protected override void EveryFrame()
    {
        if (_task != null) _timerImage.Fill = _task.ExpiresIn / _task.WaitTime;
    }

    /// <summary>Widens or narrows the card's place little by little. If cards jumped, the player could click the wrong one.</summary>
    Tween MakeRoom(float from, float to)
    {
        TakeRoom(from);
        return _makingRoom = Tween.Value(from, to, MakingRoomTime, TakeRoom).Ease(Ease.SineInOut).On(this);
    }

    void TakeRoom(float share) =>
        (_place.Min, _place.Preferred) = (_least with { X = _least.X * share }, _usual with { X = _usual.X * share });

    void Select()
    {
        if (_task?.State == RailRushTaskState.Assignable && !IsMoving) _session.TaskManager.SelectRail(_task.RailId);
    }

    void Play(string motion)
    {
        _rivu.Stop();
        _rivu.Send(motion);
    }
}
