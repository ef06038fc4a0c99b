/*
 * Keeps the marker over one station in step with the run. Init binds it to a session and a
 * station; after that, task, selection, decay and boost events lead to Refresh, which picks at
 * most one holder and fills in its texts. Show makes the switch and remembers the holder in
 * _holder, so Refresh can run as often as events arrive. EveryFrame moves only the unload timer,
 * and clicks go to the session's StationManager.
 */
using static Hollowmere.Minigames.RailRushEvents;

namespace Hollowmere.Minigames;

/// <summary>
/// The marker over an open station: what it offers to the selected train, how long it still unloads, what can be collected.
/// </summary>
public sealed class RailRushStationMarker : Marker
{
    [Wire] SceneObject _assignableHolder = null!, _assignedHolder = null!, _claimHolder = null!, _bonusHolder = null!;
    [Wire] SceneObject _specializationHolder = null!;
    [Wire] Text _timerText = null!, _bonusText = null!;
    [Wire] Image _timerFillImage = null!, _bonusIcon = null!, _specializationIcon = null!;
    [Wire] ButtonBehaviour _assignButton = null!, _claimButton = null!;
    [Wire, Plays("Claimable")] MotionGraph _rivu = null!;

    [Wire] CanvasGroup _shown = null!;
    [Wire] CrossFader _before = null!;

    RailRushSession? _session;
    RailRushStation _station = null!;
    SceneObject? _holder;
    /// <summary>
    /// The number last written to the timer, so that the text is built again only when the whole
    /// second changes.
    /// </summary>
    int _shownSeconds;

    /// <summary>
    /// Looked up anew at each use, because the station's AssignedTaskId changes during a run. Null
    /// before Init, and while the id leads to no task.
    /// </summary>
    RailRushTask? Task => _session?.Task(_station.AssignedTaskId);

    public void Init(RailRushSession session, int stationId)
    {
        (_session, _station) = (session, session.Station(stationId)!);
        _assignButton.Init(() => session.StationManager.AssignTaskTo(stationId));
        _claimButton.Init(() => session.StationManager.ClaimTaskFor(stationId));
        Context.Assets.LoadArticleSprite(_bonusIcon, session.Settings.RewardArticleId);
        if (_station.Specialization is { } boost) Context.Assets.LoadSprite(_specializationIcon, boost.SpriteId);
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<OnTaskStateChanged>();
        RefreshOn<OnSelectedTaskChanged>();
        RefreshOn<OnTaskDecayLevelChanged>();
        RefreshOn<OnBoostTypeChanged>();
        RegisterEvent<OnTaskRewardCollected>(OnCollected);
    }

    protected override void Refresh()
    {
        // Events are registered when the marker is created, so they can arrive before Init has set
        // the session and the station.
        if (_session == null) return;
        // A station that has a task offers nothing. On a free one the selected train comes first,
        // and the specialization is shown only while no train is selected.
        var offered = Task == null ? _session.SelectedTask : null;
        Show(offered != null ? _assignableHolder : Task?.State switch
        {
            null => _station.Specialization != null ? _specializationHolder : null,
            RailRushTaskState.Unloading => _assignedHolder,
            RailRushTaskState.Claimable => _claimHolder,
            _ => null,
        });
        if (offered != null) ShowOffer(_session, offered);
        if (_holder == _claimHolder) ShowReward(_session, Task!);
    }

    void Show(SceneObject? holder)
    {
        // Without this, each refresh would repeat the cross-fade and the "Claimable" trigger,
        // although nothing had changed.
        if (holder == _holder) return;
        // Must come before the switch, while the old holder is still active.
        _before.Replace(_shown);
        if (_holder != null) _holder.Active = false;
        if (holder != null) holder.Active = true;
        _holder = holder;
        if (holder == _claimHolder) _rivu.Send("Claimable");
    }

    protected override void EveryFrame()
    {
        if (Task is not { State: RailRushTaskState.Unloading } task) return;
        // The share of time that is left: 3 s of 12 s fill a quarter. The check avoids dividing by
        // an unload time of zero.
        _timerFillImage.Fill = task.UnloadTime > 0 ? task.UnloadedIn / task.UnloadTime : 0;
        // Rounds up, so 2.1 s are shown as "3s" and zero appears only when no time is left.
        int seconds = (int)MathF.Ceiling(task.UnloadedIn);
        if (seconds != _shownSeconds) _timerText.Value = $"{_shownSeconds = seconds}s";
    }

    void ShowOffer(RailRushSession session, RailRushTask task)
    {
        // The surplus over what the same call returns for station id 0: 130 against 100 shows
        // "+30", and without a surplus the holder is hidden.
        int extra = session.StationManager.GetUnloadReward(_station.Id, task) - session.StationManager.GetUnloadReward(stationId: 0, task);
        (_bonusHolder.Active, _bonusText.Value) = (extra > 0, $"+{extra}");
        _assignButton.SetContent($"{session.StationManager.GetUnloadDuration(_station.Id, task):F0}s", "sign/timer");
    }

    void ShowReward(RailRushSession session, RailRushTask task) => _claimButton.SetContent(
        $"{session.StationManager.GetUnloadReward(_station.Id, task)}",
        Context.Definitions.Get<ArticleDefinition>(session.Settings.RewardArticleId).SpriteId);

    void OnCollected(OnTaskRewardCollected e)
    {
        // The event names only the task, so its station is looked up through the session. The task
        // must still be assigned there when the event arrives, or nothing is animated.
        if (_session?.Task(e.TaskId)?.AssignedStationId != _station.Id) return;
        Context.ItemAnimator.AnimateCollect(new Article(_session.Settings.RewardArticleId, e.RewardAmount),
            _claimButton.Transform.Position);
    }
}
