namespace Hollowmere.Ui;

/// <summary>
/// Invites the player to the browser version. The server mails the link to the player's account, at most once in ten minutes.
/// </summary>
public sealed class WebVersionView : OrvelKestraBehavior<PresentationContext>
{
    static readonly TimeSpan ResendCooldown = TimeSpan.FromMinutes(10);

    [Wire] Text _infoText = null!;
    [Wire] Button _orvelIdButton = null!;
    [Wire] BuyButtonBehaviour _sendLinkButton = null!;

    Login Login => Context.CommonApplication!.Backend.Login;
    static LastLink Sent => Host.Current.Get<LastLink>();

    /// <param name="onAccepted">The argument is whether the player wants the link; if not, they go on to create an account.</param>
    /// <param name="close">Called when the player returns from creating an account.</param>
    public void Init(Action<bool> onAccepted, Action close)
    {
        bool hasAccount = Login.HasOrvelId();
        _infoText.Value = !hasAccount ? "GUI1663".Translate()
            : Sent.At == null ? "GUI1664".Translate() : "GUI1668".Translate(Login.Profile!.Email);
        _orvelIdButton.SetActive(!hasAccount);
        _orvelIdButton.SetOnClickListener(() =>
        {
            onAccepted(false);
            Context.Popups.Open(new OrvelIdParameters(close));
        });
        _sendLinkButton.SetActive(hasAccount);
        _sendLinkButton.Init(new ResendStrategy(Context), () =>
        {
            Sent.At = Context.ServerTime;
            onAccepted(true);
            Init(onAccepted, close);
        });
    }

    public void Track(string action) =>
        Context.EventTracking.SendPopupEvent(new(action, Login.HasOrvelId() ? "desktop_invite" : "desktop_orvel_id"));

    sealed class LastLink
    {
        public DateTime? At { get; set; }
    }

    sealed class ResendStrategy(PresentationContext context) : TimedBuyButtonStrategy(context)
    {
        public override void Init(BuyButtonBehaviour button)
        {
            base.Init(button);
            UpdateState();
        }

        protected override void UpdateState()
        {
            if (!Button.Alive() || IsWaitingFor(Sent.At + ResendCooldown ?? default)) return;
            Button.SetContent((Sent.At == null ? "GUI1665" : "GUI1670").Translate());
            Button.Enable();
        }
    }
}

[PopupData(PopupIds.WebVersion)]
public readonly record struct WebVersionPopupParameters;

/// <summary>The invitation as a popup that the player opens.</summary>
public sealed class WebVersionPopup : MerrowPopup<WebVersionPopupParameters>
{
    [Wire] WebVersionView _view = null!;

    protected override void Init()
    {
        _view.Init(OnAccepted, CloseSelf);
        _view.Track("hud_opened");
    }

    protected override void OnClose()
    {
        _view.Track("hud_closed");
        base.OnClose();
    }

    void OnAccepted(bool wantsLink)
    {
        if (wantsLink) Context.ProcessCommand(new InteractReminderInput(new ReminderId(ReminderCategory.WebVersion)));
        _view.Track("hud_accepted");
    }
}

/// <summary>The invitation as a reminder.</summary>
public sealed class WebVersionReminderView : ReminderView
{
    [Wire] WebVersionView _view = null!;

    bool _hasAccepted;

    public override void OnCloseClicked()
    {
        if (_hasAccepted) return;
        Postpone();
        _view.Track("reminder_postponed");
    }

    protected override void OnInit()
    {
        _hasAccepted = false;
        _view.Init(OnAccepted, CloseReminder);
        _view.Track("reminder_presented");
    }

    void OnAccepted(bool wantsLink)
    {
        if (!_hasAccepted) _view.Track("reminder_accepted");
        _hasAccepted = true;
        if (wantsLink) Accept();
    }
}
