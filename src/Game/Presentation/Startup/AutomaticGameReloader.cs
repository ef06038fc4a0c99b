namespace Hollowmere.Presentation;

/// <summary>
/// Tells the server when the player leaves and returns. Restarts the game after a long absence, since much has changed meanwhile. If it
/// stays open, it is restarted when there is something new that needs a restart, such as the next day, and the player is idle.
/// </summary>
public sealed class AutomaticGameReloader : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>If a frame takes longer than this, the machine was suspended.</summary>
    static readonly TimeSpan MachineSlept = TimeSpan.FromMinutes(1);

    /// <summary>How long the player has to be idle before a restart, in seconds: usually, and while a popup is open.</summary>
    const float IdleTime = 30, IdleTimeWithPopup = 600;

    /// <summary>The most that a frame adds to the idle time, in seconds: on a slow machine, the player also waits for the frames.</summary>
    const float LongestFrame = 1 / 30f;

    DateTime _lastFocusTime = DateTime.MaxValue, _lastFrame;
    float _rest;
    bool _isAway, _wasLongAway, _wasTouched;

    /// <summary>Whether the player is idle. After a long time, this is also true if a popup is open.</summary>
    bool IsResting => _rest > IdleTime && (_rest > IdleTimeWithPopup || !Context.Screens.IsUnderWay && Context.Popups.IsEmpty())
        && !Context.Tutorial.IsTutorialActive();

    bool IsDue => !Context.Screens.IsInMinigame && (_wasLongAway || Context.GetModel<IGameModel>().IsOutdated && IsResting);

    protected override void WhenStarted() => _lastFrame = Clock.Utc;

    protected override void WhenFocus(bool gained)
    {
        (_isAway, _lastFrame) = (!gained, Clock.Utc);
        if (gained) OnFocusGained();
        else OnFocusLost();
    }

    /// <summary>Also detects that the machine was suspended, which does not take the focus from the window.</summary>
    protected override void EveryFrame()
    {
        var now = Clock.Utc;
        if (!_isAway && now - _lastFrame > MachineSlept)
        {
            _lastFocusTime = _lastFrame;
            OnFocusGained();
        }
        _rest += Math.Min((float)(now - _lastFrame).TotalSeconds, LongestFrame);
        _lastFrame = now;
        if (Pointer.Delta != default) _rest = 0;
        if (Pointer.Down || Pointer.Wheel != default || Keys.AnyDown) OnTouched();
        if (!IsDue) return;
        if (!_wasLongAway) Context.ProcessCommand(new GameSleepInputData());      // tells the server that the idle player is away
        (_rest, _wasLongAway) = (0, false);
        TakeGifts();
        Scenes.Add("GameLeaver");
    }

    /// <summary>Claims the daily gifts that are shown now, since their day may be over after the restart.</summary>
    void TakeGifts()
    {
        Context.Popups.Close<DailyRewardPopup>();
        Context.Popups.Get<CalendarClaimPopup>()?.ClaimAtEnd();
    }

    void OnTouched()
    {
        _rest = 0;
        if (_wasTouched) return;
        _wasTouched = true;
        Context.ProcessCommand(new GameWakeUpInputData());
    }

    void OnFocusLost()
    {
        _lastFocusTime = Clock.Utc;
        Context.ProcessCommand(new GameSleepInputData());
    }

    void OnFocusGained()
    {
        _wasLongAway |= (Clock.Utc - _lastFocusTime).TotalSeconds > GetMaxBackgroundTimeInSeconds();
        if (!_wasLongAway || Context.Screens.IsInMinigame) Context.ProcessCommand(new GameWakeUpInputData());
    }

    int GetMaxBackgroundTimeInSeconds() => Context.Definitions.GetSetting("global", "restart_after_app_in_background_time");
}
