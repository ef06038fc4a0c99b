using Definitions;
using Hollowmere.Models;

namespace Hollowmere.Presentation;

/// <summary>
/// Tells the server when the player leaves and comes back. After a long absence the game starts anew, since much has changed
/// meanwhile.
/// </summary>
public sealed class AutomaticGameReloader : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>No frame takes that long: the machine itself has slept.</summary>
    static readonly TimeSpan MachineSlept = TimeSpan.FromMinutes(1);

    DateTime _lastFocusTime, _lastFrame;

    protected override void WhenStarted() => _lastFocusTime = _lastFrame = Clock.Utc;

    protected override void WhenFocus(bool gained)
    {
        if (gained)
        {
            Return(Clock.Utc - _lastFocusTime);
            return;
        }
        _lastFocusTime = Clock.Utc;
        Context.ProcessCommand(new GameSleepInputData());
    }

    protected override void EveryFrame()
    {
        var now = Clock.Utc;
        if (now - _lastFrame > MachineSlept) Return(now - _lastFrame);
        _lastFrame = now;
    }

    void Return(TimeSpan away)
    {
        int limit = Context.Definitions.GetSetting("global", "restart_after_app_in_background_time");
        if (away.TotalSeconds > limit) Context.CommonApplication!.Restart();
        else Context.ProcessCommand(new GameWakeUpInputData());
    }
}
