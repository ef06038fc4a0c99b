using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Common.OrvelId;

public enum LoginAction { None, Login, Registration }

/// <summary>The support's pages that the account leads to. Each game may have names of its own for them.</summary>
public static class OrvelIdSupportNode
{
    public const string Delete = "delete", Feedback = "feedback";
}

public static partial class EmailValidator
{
    public static string Sanitize(string? email) => email?.Trim() ?? "";
    public static bool IsValid(string email) => Address().IsMatch(Sanitize(email));

    [GeneratedRegex(@"^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$")]
    private static partial Regex Address();
}

/// <summary>
/// What all pages of the account share: the current sign-in, the configuration of the account, and the methods that open its web pages.
/// </summary>
/// <param name="restartAction">Called when the account's company has replaced this one.</param>
/// <param name="getSupportNodeFromNodeName">Returns the game's own name for an <see cref="OrvelIdSupportNode"/>.</param>
/// <param name="projectCode">The code of the game, by which the account knows it.</param>
public abstract class LoginContext(
    BackendFacade backend, Action restartAction, Func<string, string> getSupportNodeFromNodeName, string projectCode)
{
    const string RedeemCode = "redeem_code";

    readonly WebAuthorizedUrlOpener _opener = new(backend);
    Action<string>? _trackUIInteraction;

    public event Action? OnConfigLoaded, OnHubConfigLoaded;

    public Login Login => backend.Login;
    public string ProjectCode => projectCode;
    public GameObjectPool Pool { get; } = new();
    public AvatarLibrary AvatarLibrary { get; } = new();
    public SimpleSpriteCache SpriteCache { get; } = new(backend);
    public string Email { get; set; } = backend.Login.Profile?.Email ?? "";
    public bool HasAllowedMarketing { get; set; }
    public LoginAction LastAction { get; protected set; }

    /// <summary>Whether the account's company replaces this one, so that the game has to start again.</summary>
    public bool ForceRestart { get; protected set; }

    /// <summary>The configurations of the account; null until they are loaded.</summary>
    public OrvelIdConfig? Config { get; private set; }
    public OrvelHubConfig? OrvelHubConfig { get; private set; }

    /// <summary>When the account's rewards are ready. Null if that isn't known yet.</summary>
    public IReadOnlyList<OrvelIdNotificationData>? Notifications { get; private set; }

    /// <summary>Asks the server for newer <see cref="Notifications"/>.</summary>
    public Action? RefreshNotificationDataAction { get; private set; }

    /// <summary>A gift code from a link. The page for codes receives it when it opens next.</summary>
    public string? ForcedRedeemCode { get; private set; }

    public void WithNotificationsData(IReadOnlyList<OrvelIdNotificationData>? notifications, Action requestRefresh) =>
        (Notifications, RefreshNotificationDataAction) = (notifications, requestRefresh);

    public void UpdateNotificationsData(IReadOnlyList<OrvelIdNotificationData>? notifications) => Notifications = notifications;

    /// <summary>Sets a callback that receives the name of each page that the player opens in the browser.</summary>
    public void WithUIInteractionTracker(Action<string> callback) => _trackUIInteraction = callback;
    public void TrackUIInteraction(string target) => _trackUIInteraction?.Invoke(target);

    public Task<ResponseData> LoginAsync() => AskForCode(LoginAction.Login);
    public Task<ResponseData> RegisterAsync() => AskForCode(LoginAction.Registration);
    public Task<ResponseData> ResendCodeAsync() => AskForCode(LastAction);

    /// <summary>Checks the code from the mail.</summary>
    public abstract Task<ResponseData> SendAuthCodeAsync(string authCode);

    /// <summary>
    /// Finishes the sign-in after a valid code. Fails if the player does not choose between two companies, or the server refuses the
    /// choice.
    /// </summary>
    public abstract Task<ResponseData> FinishOrvelIdLoginAsync();

    /// <summary>
    /// Finishes a sign-in by the link in the mail. The player must have begun the sign-in here: a stranger's link would otherwise connect
    /// the player's company with the stranger's account.
    /// </summary>
    public async Task<ResponseData> FinishAuthorization(string data, string authCode)
    {
        if (!IsAwaited(data))
            return new() { Error = new() { Message = "Unable to process authorization request! Please try again." } };
        var response = await SendAuthCodeAsync(authCode);
        if (response.Success) response = await FinishOrvelIdLoginAsync();
        if (response.Success) HandleGameRestartAfterAuthorization();
        else Log.Warning($"The sign-in by a link failed: {response.Error}", "OrvelId");
        return response;
    }

    public void HandleGameRestartAfterAuthorization()
    {
        if (ForceRestart) restartAction();
    }

    /// <summary>Loads the configurations that are still missing.</summary>
    public async Task LoadConfig()
    {
        LoadOrvelIdHubConfig().Forget();
        if (Config != null) return;
        Config = await Login.OrvelId.LoadConfigAsync();
        if (Config == null) return;
        foreach (var image in Config.avatar?.images ?? []) AvatarLibrary.Add(new CharacterAvatarData(image.name, image.url));
        foreach (var color in Config.avatar?.colors ?? [])
        {
            if (ColorUtils.FromHexString(color.value, Color.Clear) is { A: > 0 } value)
                AvatarLibrary.Add(new CharacterColorData(color.name, value));
        }
        OnConfigLoaded?.Invoke();
    }

    public async Task LoadOrvelIdHubConfig()
    {
        if (OrvelHubConfig != null) return;
        OrvelHubConfig = await Login.OrvelId.LoadOrvelIdHubConfigAsync();
        OnHubConfigLoaded?.Invoke();
    }

    /// <summary>Returns the player's avatar. Until the configuration is loaded, it may have no picture.</summary>
    public AvatarVisualData GetAvatar()
    {
        var profile = Login.Profile?.OrvelIdProfile;
        if (profile?.AvatarUrl is { Length: > 0 } url) return new() { Url = url };
#pragma warning disable CS0618                                            // older accounts have no picture of their own
        var avatar = profile?.AvatarData;
#pragma warning restore CS0618
        return new(avatar) { Url = AvatarLibrary.GetAvatarUrl(avatar?.Id), Color = AvatarLibrary.GetColor(avatar?.Color) };
    }

    public void OpenSupport(string supportNodeName) => backend.OpenSupport(getSupportNodeFromNodeName(supportNodeName));

    /// <summary>Opens the page of a reward in the browser.</summary>
    public void OpenWebAuthorizedUrlForCga(string target)
    {
        TrackUIInteraction(target);
        if (target != RedeemCode)
        {
            _opener.OpenWebAuthorizedUrlForCga(target);
            return;
        }
        _opener.OpenWebAuthorizedUrlForRedeemCode(ForcedRedeemCode);
        ForcedRedeemCode = null;
    }

    public void OpenWebAuthorizedUrlForCgaProfile()
    {
        TrackUIInteraction("profile");
        _opener.OpenOrvelIdProfile();
    }

    public void ForceCodeAtRedeemCodeAuthorizedUrlOpener(string? code) => ForcedRedeemCode = string.IsNullOrEmpty(code) ? null : code;
    public bool HasStoredNewForcedRedeemCode() => ForcedRedeemCode != null;

    bool IsAwaited(string linkData)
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
}

/// <summary>Adds the choice between the company on this machine and that of the account.</summary>
/// <typeparam name="T">The type of the data by which the player can tell two companies apart.</typeparam>
/// <param name="resolveConflictAction">
/// Lets the player choose, and calls back once with a <see cref="RestoreAction"/>, or with anything else if they don't.
/// </param>
public sealed class LoginContext<T>(
    BackendFacade backend, Action<Action<string>> resolveConflictAction, Action restartAction,
    Func<string, string> getSupportNodeFromNodeName, string projectCode)
    : LoginContext(backend, restartAction, getSupportNodeFromNodeName, projectCode)
{
    /// <summary>The two companies, while the player has to choose.</summary>
    public RestorePlayerData<T>? CurrentPlayer { get; private set; }
    public RestorePlayerData<T>? RestoredPlayer { get; private set; }

    public override async Task<ResponseData> SendAuthCodeAsync(string authCode)
    {
        Login.Profile!.Email = Email;
        var response = await Login.OrvelId.SendAuthCodeAsync<T>(authCode, HasAllowedMarketing);
        if (response is not { Success: true, Data: { } found }) return response;
        bool isConflict = found.Result == RestoreResult.Conflict;
        (CurrentPlayer, RestoredPlayer) = isConflict ? (found.CurrentPlayer, found.RestoredPlayer) : (null, null);
        ForceRestart |= found.Result == RestoreResult.AutoRestored;
        if (found.Result != RestoreResult.Ok) LastAction = LoginAction.Login;
        return response;
    }

    public override async Task<ResponseData> FinishOrvelIdLoginAsync()
    {
        if (RestoredPlayer == null) return new() { Success = true };
        var choice = new TaskCompletionSource<string>();
        resolveConflictAction(choice.SetResult);
        string action = await choice.Task;
        if (action is not (RestoreAction.Replace or RestoreAction.Restore)) return new();
        var response = await Login.RestoreActionAsync(action, RestoredPlayer.RememberMeToken);
        if (response is not { Success: true, Data: { } session }) return response;
        Login.UpdateProfileData(session);
        ForceRestart |= action == RestoreAction.Restore;
        (CurrentPlayer, RestoredPlayer) = (null, null);
        return response;
    }
}
