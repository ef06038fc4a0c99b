using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Definitions;
using Hollowmere.Backend;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Warns while the server does not answer. When that lasts too long, the player can start the game anew.</summary>
public sealed class ConnectionLostWarningBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int DefaultRestartTimeAfterLostConnection = 60;

    [Wire] UiRect _holder = null!;
    [Wire] Text _messageText = null!, _timeText = null!;

    DateTime _restartAt;

    protected override void WhenStarted()
    {
        _holder.SetActive(false);
        RegisterEvent<ConnectionLostWarningEvent>(OnConnectionLostWarning);
    }

    protected override void WhenDestroyed()
    {
        UnregisterEvent<ConnectionLostWarningEvent>(OnConnectionLostWarning);
        Unschedule(Update);
    }

    /// <summary>A moment later, for an answer may just be on its way.</summary>
    void OnConnectionLostWarning(ConnectionLostWarningEvent e)
    {
        _restartAt = e.LostConnectionWarningTime.AddSeconds(SecondsLeft());
        Schedule(Update, 0.5, 0.5);
    }

    /// <summary>No more than the commands are still tried for: the game cannot go on without them.</summary>
    double SecondsLeft()
    {
        int allowed = Context.Definitions.GetSetting("connection", "restart_after_lost_connection_warning")
            .Get(DefaultRestartTimeAfterLostConnection);
        double tried = RequestSender.Patience(Context.CommonApplication!.Backend.Configuration.CommandsCollectionRetryCount)
            - CommandsSender.LostConnectionWarningTime;
        return tried > 0 ? Math.Min(allowed, tried) : allowed;
    }

    void Update()
    {
        var remaining = _restartAt - Context.ServerTime;
        if (remaining > TimeSpan.Zero && Context.CommonApplication!.Backend.IsLostConnectionWarningSet)
        {
            _holder.SetActive(true);
            _messageText.Value = "GUI1149".Translate();
            _timeText.Value = remaining.Format(TimeSpanFormat.HighestTwo);
            return;
        }
        _holder.SetActive(false);
        Unschedule(Update);
        if (remaining <= TimeSpan.Zero && !Context.Popups.IsVisible<ServerErrorPopup>()) OfferRestart();
    }

    void OfferRestart() => Context.Popups.Open(
        new ServerErrorParameters("SYS003".Translate(), "SYS008".Translate(), Context.CommonApplication!.Restart, ShowRestart: true));
}
