namespace Hollowmere.Ui;

/// <summary>Warns while the server does not answer. When that lasts too long, the player can start the game anew.</summary>
public sealed class ConnectionLostWarningBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int DefaultRestartTimeAfterLostConnection = 60;

    [Wire] UiRect _holder = null!;
    [Wire] Text _messageText = null!, _timeText = null!;

    /// <summary>By how much it hangs lower while the counters of the map stand at the top.</summary>
    [Wire] float _countersHeight;

    Vector2 _place;
    DateTime _triedUntil, _restartAt;
    bool _offersRestart;

    protected override void WhenCreated()
    {
        _holder.SetActive(false);
        _place = _holder.AnchoredPosition;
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
        var (now, backend) = (Context.ServerTime, Context.CommonApplication!.Backend);
        bool isLost = backend.IsLostConnectionWarningSet;
        _holder.SetActive(isLost && now < _restartAt);
        if (isLost && now < _restartAt)
        {
            _holder.AnchoredPosition = _place - new Vector2(0, Context.Popups.HidesPanels ? 0 : _countersHeight);
            _messageText.Value = "GUI1149".Translate();
            _timeText.Value = IsEndCertain(now) ? (_restartAt - now).Format(TimeSpanFormat.HighestTwo) : "";
            return;
        }
        if (isLost)
        {
            OfferRestart();
            return;
        }
        Unschedule(Update);
        if (_offersRestart && backend.IsCommandSenderActive) Context.Popups.Get<ServerErrorPopup>()?.CloseAlone();      // it is back
        _offersRestart = false;
    }

    /// <summary>A dead server is given up sooner than one that is only slow, and until then nobody knows which it is.</summary>
    bool IsEndCertain(DateTime now) => now >= _triedUntil || _triedUntil >= _restartAt;

    void OfferRestart()
    {
        if (Context.Popups.IsVisible<ServerErrorPopup>()) return;
        _offersRestart = true;
        Context.Popups.Open(
            new ServerErrorParameters("SYS003".Translate(), "SYS008".Translate(), Context.CommonApplication!.Restart, ShowRestart: true));
    }
}
