/*
 * Text from an input popup takes one of two ways to a login link. A number is a player id: after a
 * confirmation, the server is asked for the link. Text with "://" in it is taken as the link
 * itself, and other text does nothing. Both ways end in Impersonate, which stores the link and
 * restarts the game.
 */
namespace Hollowmere.DevTools;

/// <summary>Restarts the game once as another player of the same save. Only a developers' server gives the link that this needs.</summary>
public sealed class ImpersonateBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string PlayerToken = ":player_id:";

    public void OpenImpersonatePopup() =>
        Context.Popups.Open(new InputParameters("Impersonate", OnEntered, PlaceholderText: "PID or impersonate link"));

    /// <summary>Waits for the next tick, when the popup with the input field has closed.</summary>
    void OnEntered(string text) => ScheduleOnNextTick(() =>
    {
        // The number is tried first and may have spaces around it, so " 42 " asks about player 42.
        // A pasted link skips the confirmation.
        if (text.Trim().TryParseInt(out int player))
            Context.Popups.Open(new ConfirmationParameters(
                new BasicConfirmationStrategy($"Do you really want to impersonate into player with ID {player}?"),
                () => ImpersonateToPlayer(player).Forget()));
        else if (text.Contains("://")) Impersonate(text);
    });

    async Task ImpersonateToPlayer(int player)
    {
        Log.Debug($"Impersonating into {player}...");
        var backend = Context.CommonApplication!.Backend;
        string address = backend.GetUrl(OrvelEndpoints.ImpersonateLink);
        // Without the token there is no place for the id, so no request is sent.
        if (!address.Contains(PlayerToken))
        {
            Complain("Missing or invalid impersonate url!");
            return;
        }
        var answer = await backend.RequestSender.SendGetAsync<SupportUrlResponse>(
            address.Replace(PlayerToken, player.ToString(CultureInfo.InvariantCulture)), maxRetryCount: 1);
        // Needs both a successful answer and a link that is not null.
        if (answer is { Success: true, Data.Url: { } link }) Impersonate(link);
        else Complain($"Cannot impersonate to PID {player}!");
    }

    void Impersonate(string link)
    {
        // Stored before the restart, which begins the login anew.
        LoginContext.SetImpersonateLink(link);
        Context.CommonApplication!.Restart();
    }

    void Complain(string message) => Context.Popups.Open(new ServerErrorParameters(message, "GUI177".Translate()));
}
