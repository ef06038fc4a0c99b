namespace Hollowmere.Ui;

/// <summary>Warns while the server does not answer. When that lasts too long, the player can start the game anew.</summary>
public sealed class ConnectionLostWarningBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int DefaultRestartTimeAfterLostConnection = 60;

    [Wire] UiRect _holder = null!;
    [Wire] Text _messageText = null!, _timeText = null!;

    DateTime _triedUntil, _restartAt;

    protected override void WhenCreated()
    {
        _holder.SetActive(false);
        RegisterEvent<ConnectionLostWarningEvent>(OnConnectionLostWarning);
    }

    /// <summary>A moment later, for an answer may just be on its way.</summary>
    void OnConnectionLostWarning(ConnectionLostWarningEvent e)
    {
        double tried = RequestSender.Patience(Context.CommonApplication!.Backend.Configuration.CommandsCollectionRetryCount);
        _triedUntil = e.LostConnectionWarningTime.AddSeconds(tried - CommandsSender.LostConnectionWarningTime);
        _restartAt = e.LostConnectionWarningTime.AddSeconds(Context.Definitions
            .GetSetting("connection", "restart_after_lost_connection_warning").Get(DefaultRestartTimeAfterLostConnection));
        Schedule(Update, 0.5, 0.5);
    }

    void Update()
    {
        var now = Context.ServerTime;
        bool isLost = Context.CommonApplication!.Backend.IsLostConnectionWarningSet;
        _holder.SetActive(isLost && now < _restartAt);
        if (isLost && now < _restartAt)
        {
            _messageText.Value = "GUI1149".Translate();
            _timeText.Value = (End(now) - now).Format(TimeSpanFormat.HighestTwo);
            return;
        }
        Unschedule(Update);
        if (isLost && !Context.Popups.IsVisible<ServerErrorPopup>()) OfferRestart();
    }

    /// <summary>The game cannot go on once its commands are given up. A server that is only slow has longer.</summary>
    DateTime End(DateTime now) => now < _triedUntil && _triedUntil < _restartAt ? _triedUntil : _restartAt;

    void OfferRestart() => Context.Popups.Open(
        new ServerErrorParameters("SYS003".Translate(), "SYS008".Translate(), Context.CommonApplication!.Restart, ShowRestart: true));
}
