namespace Hollowmere.Presentation;

/// <summary>
/// Tells the server when the player leaves and comes back. After a long absence the game starts anew, since much has changed
/// meanwhile.
/// </summary>
public sealed class AutomaticGameReloader : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>No frame takes that long: the machine itself has slept.</summary>
    static readonly TimeSpan MachineSlept = TimeSpan.FromMinutes(1);

    DateTime _lastFocusTime = DateTime.MaxValue, _lastFrame;
    bool _isAway;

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
        _lastFrame = now;
    }

    void OnFocusLost()
    {
        _lastFocusTime = Clock.Utc;
        Context.ProcessCommand(new GameSleepInputData());
    }

    void OnFocusGained()
    {
        if ((Clock.Utc - _lastFocusTime).TotalSeconds > GetMaxBackgroundTimeInSeconds()) Context.CommonApplication!.Restart();
        else Context.ProcessCommand(new GameWakeUpInputData());
    }

    int GetMaxBackgroundTimeInSeconds() => Context.Definitions.GetSetting("global", "restart_after_app_in_background_time");
}
