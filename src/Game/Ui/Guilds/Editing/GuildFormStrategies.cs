namespace Hollowmere.Ui;

/// <summary>Waits for the server's answer to a guild's form. After a failure, the form is still open and can be corrected.</summary>
public abstract class GuildFormStrategy<TSuccess, TFailure>(GuildSessionData form, string headerKey, string successKey, Action? onSuccess)
    : WaitingStrategy
    where TSuccess : IEvent where TFailure : GuildEvents.IGuildFailure
{
    public override void Init(WaitingPopup popup, PresentationContext context)
    {
        base.Init(popup, context);
        popup.SetCloseButtonsEnabled(false);
        popup.Header.Value = headerKey.Translate();
        popup.ShowGuild(form);
        popup.ShowMessage(" ", showLoading: true);
        RegisterEvent<TSuccess>(OnSuccess);
        RegisterEvent<TFailure>(OnFailure);
    }

    void OnSuccess(TSuccess e)
    {
        StopListening();
        Popup.ShowMessage(successKey.Translate(), showLoading: false);
        Popup.SetCloseButtonsEnabled(true);
        onSuccess?.Invoke();
    }

    void OnFailure(TFailure e)
    {
        StopListening();
        ShowStatusMessage(e.Status, "GLD075");
    }
}

public sealed class WaitForGuildCreateStrategy(GuildSessionData form, Action? onSuccess)
    : GuildFormStrategy<GuildEvents.OnGuildCreated, GuildEvents.OnGuildCreateFailed>(form, "GLD023", "GLD092", onSuccess);

public sealed class WaitForGuildUpdateStrategy(GuildSessionData form, Action? onSuccess)
    : GuildFormStrategy<GuildEvents.OnGuildUpdated, GuildEvents.OnGuildUpdateFailed>(form, "GLD098", "GLD153", onSuccess);
