namespace Hollowmere.Minigames;

/// <summary>The number of a rail on which a train waits, in the colour of the time left.</summary>
public sealed class RailRushTaskMarker : ClickableMarker
{
    [Wire] Text _number = null!;
    [Wire] Image _face = null!;
    [Wire] SceneObject _selected = null!;

    RailRushSession? _session;
    RailRushTask _task = null!;

    public void Init(RailRushSession session, RailRushTask task)
    {
        (_session, _task, _number.Value) = (session, task, $"{task.RailId + 1}");
        SetAction(() => session.TaskManager.SelectRail(task.RailId));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<RailRushEvents.OnSelectedTaskChanged>();
        RefreshOn<RailRushEvents.OnTaskDecayLevelChanged>();
    }

    protected override void Refresh()
    {
        if (_session == null) return;
        _face.Color = _session.Settings.GetDecayLevel(_task).BackgroundColor;
        _selected.Active = _session.SelectedRail == _task.RailId;
    }
}

/// <summary>Warns over a waiting train that it leaves soon.</summary>
public sealed class RailRushTaskExpiringMarker : Marker
{
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    public void Init() => _rivu.StopAndSendEvent("Show");
}

/// <summary>A sign that rises from a train whose reward was collected.</summary>
public sealed class RailRushTaskCollectedMarker : Marker
{
    [Wire, Plays("Show", Reports = "OnShown")] MotionGraph _rivu = null!;

    public void Init(Action onShown)
    {
        _rivu.Listen("OnShown", onShown, once: true);
        _rivu.Send("Show");
    }
}

/// <summary>The marker of the yard on the map. During the cooldown after a run it is grey and shows the time left.</summary>
public sealed class RailRushMarker : ClickableMarker
{
    [Wire] Image _face = null!, _icon = null!;
    [Wire] CountdownBehaviour _cooldownCountdown = null!;
    [Wire] SceneObject _cooldownHolder = null!;

    public void Init(Action onClick) => SetAction(onClick);

    protected override void Refresh()
    {
        var endsAt = Context.GetModel<IRailRushModel>().CooldownEndsAt();
        bool rests = endsAt > Context.ServerTime;
        _face.Effect = _icon.Effect = rests ? UiLook.Gray : UiLook.Plain;
        _cooldownHolder.Active = rests;
        if (rests) _cooldownCountdown.Init(endsAt, "");
    }

    protected override void EveryFrame()
    {
        if (_cooldownHolder.Active && !Context.GetModel<IRailRushModel>().IsOnCooldown(Context.ServerTime)) Refresh();
    }
}

/// <summary>The place on the map at which the player can play the rail rush, once that is unlocked.</summary>
public sealed class RailRushLocation : RefreshingView, IPointerClick
{
    [Wire] Transform _markerParent = null!;

    bool IsOpen
    {
        get
        {
            int unlockId = Context.Definitions.GetSetting(RailRushModel.SettingsModule, GameSettingKey.UnlockId).Get(0);
            return Context.HasFeature(Feature.RailRush)
                && (unlockId == 0 || Context.GetModel<IUnlockedContentModel>().IsClaimed(unlockId, out _));
        }
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsOpen && Context.Input.IsWorldObjectSelectable(e)) Open();
    }

    protected override void WhenCreated()
    {
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
        RefreshOn<UnlockedContentEvents.OnUnlockClaimed>();
    }

    protected override void Refresh()
    {
        if (IsOpen) Context.Markers.Create<RailRushMarker>(_markerParent)?.Init(Open);
    }

    void Open()
    {
        if (Context.GetModel<IRailRushModel>().IsOnCooldown(Context.ServerTime))
            Context.Notifications.ShowTranslated("ADV093");
        else Context.Popups.Open(new RailRushStartParameters());
    }
}
