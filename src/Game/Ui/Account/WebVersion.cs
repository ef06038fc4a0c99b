namespace Hollowmere.Ui;

/// <param name="OnClose">Called when the player returns from creating an account.</param>
public sealed record WebVersionParameters(Action OnClose);

/// <summary>
/// Invites the player to the browser version. The server mails the link to the player's account, at most once in ten minutes.
/// </summary>
public sealed class WebVersionView : OrvelKestraBehavior<PresentationContext>
{
    static readonly TimeSpan ResendCooldown = TimeSpan.FromMinutes(10);

    [Wire] Text _infoText = null!;
    [Wire] Button _orvelIdButton = null!;
    [Wire] BuyButtonBehaviour _sendLinkButton = null!;

    WebVersionParameters _parameters = null!;
    WebVersionStrategy _strategy = null!;

    static LastLink Sent => Host.Current.Get<LastLink>();

    public void Init(WebVersionParameters parameters, WebVersionStrategy strategy)
    {
        (_parameters, _strategy) = (parameters, strategy);
        _orvelIdButton.SetOnClickListener(OnOrvelIdClicked);
        UpdateVisuals();
        strategy.Open();
    }

    public void OnClose() => _strategy.Close();

    void UpdateVisuals()
    {
        bool hasAccount = _strategy.HasOrvelId;
        _infoText.Value = !hasAccount ? "GUI1663".Translate()
            : Sent.At == null ? "GUI1664".Translate()
            : "GUI1668".Translate(Context.CommonApplication!.Backend.Login.Profile!.Email?.ToUpperInvariant());
        _orvelIdButton.SetActive(!hasAccount);
        _sendLinkButton.SetActive(hasAccount);
        _sendLinkButton.Init(new ResendStrategy(Context), SendLink);
    }

    void SendLink()
    {
        Sent.At = Context.ServerTime;
        _strategy.SendLink();
        UpdateVisuals();
    }

    void OnOrvelIdClicked()
    {
        _strategy.CreateOrvelId();
        Context.Popups.Open(new OrvelIdParameters(_parameters.OnClose));
    }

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

/// <summary>Sends the commands and the tracking events for the invitation. Both depend on where the invitation is shown.</summary>
public abstract class WebVersionStrategy(PresentationContext context)
{
    protected PresentationContext Context => context;

    public bool HasOrvelId => context.CommonApplication!.Backend.Login.HasOrvelId();

    public abstract void Open();
    public abstract void Close();

    /// <summary>Called when the player has asked for the link.</summary>
    public abstract void SendLink();

    /// <summary>Called when the player goes on to create an account.</summary>
    public abstract void CreateOrvelId();

    protected string GetPopupEventType() => HasOrvelId ? "desktop_invite" : "desktop_orvel_id";
    protected void Track(string action) => context.EventTracking.SendPopupEvent(new(action, GetPopupEventType()));
}

/// <summary>The strategy for the popup that the player opens from the HUD.</summary>
public sealed class WebVersionHudStrategy(PresentationContext context) : WebVersionStrategy(context)
{
    public override void Open() => Track("hud_opened");
    public override void Close() => Track("hud_closed");

    public override void SendLink()
    {
        Context.ProcessCommand(new InteractReminderInput(new ReminderId(ReminderCategory.WebVersion)));
        Track("hud_accepted");
    }

    public override void CreateOrvelId() => Track("hud_accepted");
}

/// <summary>The strategy for the reminder, which is postponed unless the player accepts it.</summary>
public sealed class WebVersionReminderStrategy(PresentationContext context, ReminderId reminderId) : WebVersionStrategy(context)
{
    bool _hasAccepted;

    public override void Open() => Track("reminder_presented");

    public override void Close()
    {
        if (_hasAccepted) return;
        Context.ProcessCommand(new PostponeReminderInput(reminderId));
        Track("reminder_postponed");
    }

    public override void SendLink()
    {
        CreateOrvelId();
        Context.ProcessCommand(new AcceptReminderInput(reminderId));
    }

    public override void CreateOrvelId()
    {
        if (!_hasAccepted) Track("reminder_accepted");
        _hasAccepted = true;
    }
}

[PopupData(PopupIds.WebVersion)]
public readonly record struct WebVersionPopupParameters;

/// <summary>The invitation as a popup that the player opens.</summary>
public sealed class WebVersionPopup : MerrowPopup<WebVersionPopupParameters>
{
    [Wire] WebVersionView _view = null!;

    protected override void Init() => _view.Init(new(CloseSelf), new WebVersionHudStrategy(Context));

    protected override void OnClose()
    {
        _view.OnClose();
        base.OnClose();
    }
}

/// <summary>The invitation as a reminder.</summary>
public sealed class WebVersionReminderView : ReminderView
{
    [Wire] WebVersionView _view = null!;

    public override void OnCloseClicked() => _view.OnClose();
    protected override void OnInit() => _view.Init(new(CloseReminder), new WebVersionReminderStrategy(Context, ReminderId));
}
