namespace Hollowmere.Presentation;

/// <summary>
/// Tells the server when the player leaves and comes back. After a long absence the game starts anew, since much has changed
/// meanwhile; where it stays open, as soon as a new day waits and the player's hands rest.
/// </summary>
public sealed class AutomaticGameReloader : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>No frame takes that long: the machine itself has slept.</summary>
    static readonly TimeSpan MachineSlept = TimeSpan.FromMinutes(1);

    /// <summary>Seconds.</summary>
    const float Pause = 30, LongPause = 600;

    /// <summary>Of a longer frame only this counts: on a slow machine also the hands wait.</summary>
    const float LongestFrame = 1 / 30f;

    DateTime _lastFocusTime = DateTime.MaxValue, _lastFrame;
    float _rest;
    bool _isAway, _wasLongAway, _wasTouched;

    /// <summary>Whoever left a window open and went away finds it closed.</summary>
    bool IsResting => _rest > Pause && (_rest > LongPause || !Context.Screens.IsUnderWay && Context.Popups.IsEmpty())
        && !Context.Tutorial.IsTutorialActive();

    bool IsDue => !Context.Screens.IsInMinigame && (_wasLongAway || Context.GetModel<IGameModel>().IsOutdated && IsResting);

    protected override void WhenStarted() => _lastFrame = Clock.Utc;

    protected override void WhenFocus(bool gained)
    {
        (_isAway, _lastFrame) = (!gained, Clock.Utc);
        if (gained) OnFocusGained();
        else OnFocusLost();
    }

    /// <summary>A machine whose lid is closed takes no focus from anybody.</summary>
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
        if (!_wasLongAway) Context.ProcessCommand(new GameSleepInputData());      // nobody sees the new start
        (_rest, _wasLongAway) = (0, false);
        TakeGifts();
        Scenes.Add("GameLeaver");
    }

    /// <summary>Those that are shown just now: after the new start their day may be over.</summary>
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
