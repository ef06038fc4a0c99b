namespace Hollowmere.Ui;

/// <summary>Warns while the server does not answer. If that lasts too long, the player can restart the game.</summary>
public sealed class ConnectionLostWarningBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int DefaultRestartTimeAfterLostConnection = 60;

    [Wire] UiRect _holder = null!;
    [Wire] Text _messageText = null!, _timeText = null!;

    /// <summary>How much lower the warning is placed while the counters of the map are at the top of the screen.</summary>
    [Wire] float _countersHeight;

    Vector2 _place;
    DateTime _restartAt;
    bool _offersRestart;

    protected override void WhenCreated()
    {
        _holder.SetActive(false);
        _place = _holder.AnchoredPosition;
        RegisterEvent<ConnectionLostWarningEvent>(OnConnectionLostWarning);
    }

    /// <summary>Shows the warning a moment later, since an answer may just be on its way.</summary>
    void OnConnectionLostWarning(ConnectionLostWarningEvent e)
    {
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
            _timeText.Value = (_restartAt - now).Format(TimeSpanFormat.HighestTwo);
            return;
        }
        if (isLost)
        {
            OfferRestart();
            return;
        }
        Unschedule(Update);
        // the server is back
        if (_offersRestart && backend.IsCommandSenderActive) Context.Popups.Get<ServerErrorPopup>()?.CloseAlone();
        _offersRestart = false;
    }

    void OfferRestart()
    {
        if (Context.Popups.IsVisible<ServerErrorPopup>()) return;
        _offersRestart = true;
        Context.Popups.Open(
            new ServerErrorParameters("SYS003".Translate(), "SYS008".Translate(), Context.CommonApplication!.Restart, ShowRestart: true));
    }
}
