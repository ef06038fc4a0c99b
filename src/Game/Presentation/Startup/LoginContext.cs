namespace Hollowmere.Presentation;

/// <summary>Logs the player in at the start: by the token of the last time, else by the identity of this installation.</summary>
public sealed class LoginContext(BackendFacade backend)
{
    const string TAG = "[LoginContext] - ";
    const string ImpersonatePath = "/impersonate/";
    const long UnknownToken = 2;

    readonly RememberMeTokenPlayerPrefsStorage _rememberMeTokenStorage = new();
    bool _forceDeviceId;
    string? _impersonateToken;

    /// <summary>
    /// Sets a link for logging in as another player. It applies to the next login only, also after a restart of the game.
    /// </summary>
    public static void SetImpersonateLink(string link) => Host.Current.Get<PendingLink>().Link = link;

    /// <summary>Makes all logins use the device id, whatever tokens and links there are.</summary>
    public void ForceDeviceId() => _forceDeviceId = true;

    /// <summary>Reads the token from a link for logging in as another player. The link is secret, so it is never logged.</summary>
    public void TryProcessImpersonateLink(string urlString)
    {
        if (!Uri.TryCreate(urlString, UriKind.Absolute, out var link)) Log.Warning($"{TAG}Unable to create Uri from url!");
        else if (link.AbsolutePath.StartsWith(ImpersonatePath, StringComparison.Ordinal) && link.Segments.Length > 2)
            _impersonateToken = link.Segments[2].TrimEnd('/');
    }

    /// <summary>Logs in. An error is returned, not shown to the player.</summary>
    public async Task<LoginResponse> Login()
    {
        if (Host.Current.Get<PendingLink>().Take() is { Length: > 0 } link) TryProcessImpersonateLink(link);
        if (_forceDeviceId) return await LoginAsOther(LoginType.DeviceId, backend.DeviceId);
        if (_impersonateToken != null) return await LoginAsOther(LoginType.Impersonate, _impersonateToken);
        var response = await LoginByToken() ?? await LoginBy(LoginType.DeviceId, DeviceIdentity.Get());
        if (response.Success) UpdateDeviceId().Forget();
        return response;
    }

    /// <summary>Logs in as another player, for developers. The player's own token is kept for the next time.</summary>
    async Task<LoginResponse> LoginAsOther(string loginType, string identity)
    {
        string? own = _rememberMeTokenStorage.GetToken();
        var response = await LoginBy(loginType, identity);
        if (own == null) _rememberMeTokenStorage.DeleteToken();
        else _rememberMeTokenStorage.SaveToken(own);
        return response;
    }

    /// <summary>Returns null if there is no token, or the server does not know it.</summary>
    async Task<LoginResponse?> LoginByToken()
    {
        if (_rememberMeTokenStorage.GetToken() is not { } token) return null;
        var response = await LoginBy(LoginType.RememberMeToken, token);
        return response.Success || response.Error.Code != UnknownToken ? response : null;
    }

    Task<LoginResponse> LoginBy(string loginType, string identity) => backend.Login.LoginAsync(new LoginRequestData(loginType, identity));

    async Task UpdateDeviceId()
    {
        try
        {
            var response = await backend.Login.UpdateDeviceIdAsync();
            if (!response.Success) Log.Error($"{TAG}DeviceId update failed! responseData={response.Error}");
        }
        catch (InvalidOperationException problem)
        {
            Log.Debug($"{TAG}DeviceId update failed! exception={problem.Message}");
        }
    }

    sealed class PendingLink
    {
        public string? Link { get; set; }

        public string? Take()
        {
            string? link = Link;
            Link = null;
            return link;
        }
    }
}
