/*
 * Puts two companies side by side and carries out the player's choice. Selecting a card reveals
 * the keep button, which opens a confirmation whose callback ends in OnConfirmed. There the choice
 * goes to the caller's callback if one was given; otherwise it is sent to the server, a token is
 * saved and the application restarts. When both profiles have a mail address, the cards cannot be
 * selected and the support button is offered instead.
 */
namespace Hollowmere.Ui;

/// <param name="CurrentPlayer">The company on this machine.</param>
/// <param name="RestoredPlayer">The company that the sign-in has found.</param>
/// <param name="ConflictResolvedCallback">
/// Receives the choice or "cancel", once. Without it, the popup sends the choice to the server and restarts the game.
/// </param>
[PopupData(PopupIds.PlayerRestore)]
public sealed record PlayerRestoreParameters(
    RestorePlayerData<QorinRestoreGameData> CurrentPlayer, RestorePlayerData<QorinRestoreGameData> RestoredPlayer,
    Action<string>? ConflictResolvedCallback = null);

/// <summary>Lets the player choose which of two companies to keep. If both have an account, only the support can decide.</summary>
public sealed class PlayerRestorePopup : MerrowPopup<PlayerRestoreParameters>
{
    public const string Cancel = "cancel";

    [Wire] Text _infoText = null!, _footerInfoText = null!;
    [Wire] public PlayerRestoreDataBehaviour CurrentPlayer { get; private set; } = null!;
    [Wire] public PlayerRestoreDataBehaviour RestoredPlayer { get; private set; } = null!;
    [Wire] Button _keepAccountButton = null!, _supportButton = null!;

    Action<string>? _resolveConflictCallback;

    protected override void Init()
    {
        var (current, restored, callback) = Parameters;
        // True if at least one side has no address, which includes a missing profile.
        bool isOpen = string.IsNullOrEmpty(current.Profile?.Email) || string.IsNullOrEmpty(restored.Profile?.Email);
        _resolveConflictCallback = callback;
        _infoText.Value = (isOpen ? "GUI1499" : "GUI1500").Translate();
        _footerInfoText.SetActive(isOpen);
        _keepAccountButton.SetActive(false);
        _supportButton.SetActive(!isOpen);
        _supportButton.SetOnClickListener(() => Context.OpenSupport([]));
        CurrentPlayer.Init(current, RestoreAction.Replace, isOpen ? Select : null, showEmail: !isOpen);
        RestoredPlayer.Init(restored, RestoreAction.Restore, isOpen ? Select : null, showEmail: !isOpen);
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Does nothing after a decision, since Resolve has already dropped the callback; otherwise
        // closing counts as cancelling.
        Resolve(Cancel);
    }

    void Select(PlayerRestoreDataBehaviour card)
    {
        CurrentPlayer.Select(card == CurrentPlayer);
        RestoredPlayer.Select(card == RestoredPlayer);
        _footerInfoText.SetActive(false);
        _keepAccountButton.SetActive(true);
        _keepAccountButton.SetOnClickListener(() => OpenConfirmation(card));
    }

    void OpenConfirmation(PlayerRestoreDataBehaviour card) =>
        Context.Popups.Open(new RestoreConfirmationParameters(card.Data, card.Action, () => OnConfirmed(card).Forget()));

    /// <summary>
    /// Clears the field before calling, so the callback runs at most once, even if it closes this
    /// popup and OnClose calls in again. Returns false if there was no callback, which sends
    /// OnConfirmed on to the server.
    /// </summary>
    bool Resolve(string decision)
    {
        (var callback, _resolveConflictCallback) = (_resolveConflictCallback, null);
        callback?.Invoke(decision);
        return callback != null;
    }

    async Task OnConfirmed(PlayerRestoreDataBehaviour card)
    {
        if (Resolve(card.Action))
        {
            CloseSelf();
            return;
        }
        var application = Context.CommonApplication!;
        var response = await SendDecision(application.Backend.Login, card.Action);
        if (!response.Success)
        {
            // The popup is not closed here, so the player can try again.
            application.Backend.HandleResponseData(response);
            return;
        }
        // The server's token wins; if it is null or empty, the chosen card's own is used. It has
        // to be stored before the restart.
        SaveToken(response.Data?.RememberMeToken is { Length: > 0 } token ? token : card.Data.RememberMeToken);
        application.Restart();
    }

    static void SaveToken(string? token) => new RememberMeTokenPlayerPrefsStorage().SaveToken(token);

    async Task<RestoreActionResponse> SendDecision(Login login, string action)
    {
        Context.Input.FilterInteraction(_infoText.Object);
        try
        {
            // The restored company's token goes along with either choice, even when the current
            // company is kept.
            return await login.RestoreActionAsync(action, Parameters.RestoredPlayer.RememberMeToken);
        }
        finally
        {
            Context.Input.FilterInteraction(null);
        }
    }
}
