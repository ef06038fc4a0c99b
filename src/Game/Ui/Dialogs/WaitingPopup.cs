namespace Hollowmere.Ui;

[PopupData(PopupIds.Waiting)]
public sealed record WaitingParameters(WaitingStrategy Strategy);

/// <summary>Covers the game until a request is answered. The strategy defines the request.</summary>
public sealed class WaitingPopup : MerrowPopup<WaitingParameters>
{
    [Wire] ButtonBehaviour _confirmButton = null!;
    [Wire] UiRect _guild = null!;
    [Wire] GuildEmblemView _emblem = null!;
    [Wire] Text _guildName = null!;

    WaitingStrategy? _strategy;

    [Wire] public LoadingPanel LoadingPanel { get; private set; } = null!;
    [Wire] public Text Header { get; private set; } = null!;
    [Wire] public Text Message { get; private set; } = null!;

    public override string FaderCategory => "black_50";

    public void ShowMessage(string message, bool showLoading)
    {
        Message.Value = message;
        Message.SetActive(!showLoading);
        if (showLoading) LoadingPanel.ShowNow();
        else LoadingPanel.Hide();
    }

    /// <summary>Shows the guild that the request is about.</summary>
    public void ShowGuild(GuildSessionData guild)
    {
        _guild.SetActive(true);
        _emblem.Init(guild.Emblem);
        _guildName.Value = GuildUtils.Normalize(guild.Name);
    }

    public void SetCloseButtonsEnabled(bool isEnabled)
    {
        _confirmButton.SetEnabled(isEnabled);
        foreach (var button in CloseButtons) button.Interactable = isEnabled;
    }

    /// <summary>Also called when the popup is no longer covered by another one. The request must not be sent again then.</summary>
    protected override void Init()
    {
        if (_strategy == Parameters.Strategy) return;
        _strategy?.Dispose();
        _strategy = Parameters.Strategy;
        _confirmButton.Init(CloseSelf);
        _guild.SetActive(false);
        _strategy.Init(this, Context);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _strategy?.Dispose();
        _strategy = null;
    }
}

/// <summary>A request that a <see cref="WaitingPopup"/> waits for. It listens for the answer until it is disposed.</summary>
public abstract class WaitingStrategy : IDisposable
{
    readonly Cleanup _cleanup = new();

    protected WaitingPopup Popup { get; private set; } = null!;
    protected PresentationContext Context { get; private set; } = null!;

    public virtual void Init(WaitingPopup popup, PresentationContext context) => (Popup, Context) = (popup, context);

    public virtual void Dispose()
    {
        StopListening();
        (Popup, Context) = (null!, null!);
        GC.SuppressFinalize(this);
    }

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);

    /// <summary>To be called once the answer has come.</summary>
    protected void StopListening() => _cleanup.End();

    /// <summary>Tells why the request has failed, and lets the player close the popup.</summary>
    protected void ShowStatusMessage(int status, string defaultLocaKey)
    {
        string key = Context.Definitions.Find<StatusCodeDefinition>(status)?.NameLocaKey ?? defaultLocaKey;
        Popup.ShowMessage(key.Translate(), showLoading: false);
        Popup.SetCloseButtonsEnabled(true);
    }
}
