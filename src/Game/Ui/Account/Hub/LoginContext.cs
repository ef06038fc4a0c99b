using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Common.OrvelId;

public enum LoginAction { None, Login, Registration }

public static partial class EmailValidator
{
    public static bool IsValid(string email) => Address().IsMatch(email.Trim());

    [GeneratedRegex(@"^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$")]
    private static partial Regex Address();
}

/// <summary>
/// A sign-in to the account for all games: the mail address, the code that was sent to it, and the choice between two companies.
/// </summary>
/// <param name="resolveConflictAction">Lets the player choose between two companies.</param>
/// <param name="restartAction">Called when the account's company has replaced this one.</param>
public sealed class LoginContext(BackendFacade backend, Action<PlayerRestoreParameters> resolveConflictAction, Action restartAction)
{
    RestoreResponseData<QorinRestoreGameData>? _conflict;

    public Login Login => backend.Login;
    public string Email { get; set; } = backend.Login.Profile?.Email ?? "";
    public bool HasAllowedMarketing { get; set; }
    public LoginAction LastAction { get; private set; }
    public bool ForceRestart { get; private set; }

    /// <summary>Null until they are loaded.</summary>
    public OrvelIdConfig? Config { get; private set; }
    public OrvelHubConfig? OrvelHubConfig { get; private set; }

    /// <summary>A gift code from a link, which is passed on to the page for codes.</summary>
    public string? ForcedRedeemCode { get; set; }

    public Task<ResponseData> LoginAsync() => AskForCode(LoginAction.Login);
    public Task<ResponseData> RegisterAsync() => AskForCode(LoginAction.Registration);
    public Task<ResponseData> ResendCodeAsync() => AskForCode(LastAction);

    /// <summary>Loads the configurations that are still missing.</summary>
    public async Task LoadConfig()
    {
        Config ??= await Login.OrvelId.LoadConfigAsync();
        OrvelHubConfig ??= await Login.OrvelId.LoadOrvelIdHubConfigAsync();
    }

    public async Task<ResponseData> SendAuthCodeAsync(string authCode)
    {
        Login.Profile!.Email = Email;
        var response = await Login.OrvelId.SendAuthCodeAsync<QorinRestoreGameData>(authCode, HasAllowedMarketing);
        if (response is not { Success: true, Data: { } found }) return response;
        _conflict = found.Result == RestoreResult.Conflict ? found : null;
        ForceRestart |= found.Result == RestoreResult.AutoRestored;
        if (found.Result != RestoreResult.Ok) LastAction = LoginAction.Login;
        return response;
    }

    /// <summary>
    /// Finishes the sign-in after a valid code. Returns false if the player does not choose between two companies, or the server refuses
    /// the choice.
    /// </summary>
    public async Task<bool> FinishOrvelIdLoginAsync()
    {
        if (_conflict != null && !await ResolveConflict(_conflict)) return false;
        if (ForceRestart) restartAction();
        return true;
    }

    /// <summary>
    /// Whether a link belongs to a sign-in that the player has begun here. A stranger's link would otherwise connect the player's company
    /// with the stranger's account.
    /// </summary>
    public bool IsAwaited(string linkData)
    {
        try
        {
            string json = Encoding.UTF8.GetString(Convert.FromBase64String(Uri.UnescapeDataString(linkData)));
            return LastAction != LoginAction.None
                && Email.Equals(JObject.Parse(json)[nameof(LoginRequestData.Identity)]?.ToString(), StringComparison.OrdinalIgnoreCase);
        }
        catch (Exception problem) when (problem is FormatException or JsonException)
        {
            Log.Warning("Failed to parse OrvelIdLoginRequestData.", "OrvelId");
            return false;
        }
    }

    Task<ResponseData> AskForCode(LoginAction action)
    {
        if (Email == "") return Task.FromResult(new ResponseData { Error = new() { Message = "Email is empty" } });
        LastAction = action;
        return action == LoginAction.Login ? Login.OrvelId.LoginAsync(Email) : Login.OrvelId.RegisterAsync(Email, HasAllowedMarketing);
    }

    async Task<bool> ResolveConflict(RestoreResponseData<QorinRestoreGameData> conflict)
    {
        if (conflict is not { CurrentPlayer: { } current, RestoredPlayer: { } restored }) return false;
        var choice = new TaskCompletionSource<string>();
        resolveConflictAction(new(current, restored, choice.SetResult));
        string action = await choice.Task;
        if (action is not (RestoreAction.Replace or RestoreAction.Restore)) return false;
        if (await Login.RestoreActionAsync(action, restored.RememberMeToken) is not { Success: true, Data: { } session }) return false;
        Login.UpdateProfileData(session);
        ForceRestart |= action == RestoreAction.Restore;
        _conflict = null;
        return true;
    }
}
