/*
 * Keeps the session of the current player: the access token, the remember-me token and the
 * profile. LoginAsync fills all three and then copies the access token and player id into the
 * headers that the facade holds for its requests. Later answers with new session data go through
 * UpdateProfileData, which replaces the token and profile and stores the token. The restore and
 * load-progress methods only return the server's answer, so their caller, such as OrvelIdApi,
 * decides whether the session adopts it.
 */
namespace Hollowmere.Backend;

/// <summary>The player's session with the game server.</summary>
public sealed class Login
{
    public const string LOG_TAG = "Login";

    const string LanguageMark = ":language:";
    const string DefaultLanguage = "en";
    const string LocalizedEula = "localized_eula";

    readonly BackendFacade _backend;
    readonly ITokenStorage _tokenStorage = new RememberMeTokenPlayerPrefsStorage();

    public Login(BackendFacade backend)
    {
        _backend = backend;
        // OrvelIdApi gets this object before its constructor has ended. That works because it only
        // keeps the reference and reads the session when a request is made.
        OrvelId = new(this, backend);
    }

    public OrvelIdApi OrvelId { get; }
    public string? GameAccessToken { get; set; }
    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }

    /// <summary>Logs the player in. A failure is only logged and returned; the caller has to handle it.</summary>
    public async Task<LoginResponse> LoginAsync(LoginRequestData loginRequestData)
    {
        string url = _backend.GetUrl(OrvelEndpoints.Login);
        Log.Debug($"Login: {url} type: {loginRequestData.LoginType}", LOG_TAG);
        var response = await Post<LoginResponse>(url, loginRequestData);
        if (response is not { Success: true, Data: { } session })
        {
            // A success without session data counts as a failure: all later requests need the session.
            if (response.Success)
                (response.Success, response.Error) =
                    (false, new() { Code = OrvelRequestSender.Unreadable, ErrorMessage = "No session received!" });
            Log.Debug($"Error: {response.Error}", LOG_TAG);
            return response;
        }
        // Nothing of the session changes before this point, so a failed login leaves the previous
        // tokens, profile and headers as they were.
        _backend.BackendTime.SyncTime(response.Time);
        // The access token isn't part of IUpdateProfileData, so it is copied here.
        // UpdateCommonHeaders reads both it and the profile, and therefore has to come last.
        GameAccessToken = session.GameAccessToken;
        UpdateProfileData(session);
        UpdateCommonHeaders();
        Log.Debug($"Login successful! playerId={Profile?.PlayerId}", LOG_TAG);
        return response;
    }

    /// <summary>
    /// Takes any answer with session data, whether from a login, a restore or a profile update. The
    /// property takes over even a null token, while the storage ignores a null or empty one and
    /// keeps the token it has.
    /// </summary>
    public void UpdateProfileData(IUpdateProfileData profileData)
    {
        RememberMeToken = profileData.RememberMeToken;
        Profile = profileData.Profile;
        _tokenStorage.SaveToken(RememberMeToken);
    }

    public void UpdateCommonHeaders()
    {
        // Without a profile there is no player to name, so neither header is touched. With one, a
        // missing token or player id becomes an empty header value.
        if (Profile is null) return;
        _backend.CommonHeaders.Add("ZVRA-Game-Access-Token", GameAccessToken ?? "");
        _backend.CommonHeaders.Add("ZVRA-Player-Id", Profile.PlayerId ?? "");
    }

    /// <summary>
    /// False both before login and for a player whose profile has no linked account.
    /// </summary>
    public bool HasOrvelId() => Profile?.OrvelIdProfile is not null;

    /// <summary>Loads the progress of another account without switching the session to it.</summary>
    public async Task<RestoreResponse<T>> LoadProgressAsync<T>(LoginRequestData loginData, bool silent)
    {
        // TokenTo throws if there is no token, so nothing is sent then. As the method is async,
        // the caller sees the exception when it awaits the task.
        var body = new RestoreRequestData { CurrentRememberMeToken = TokenTo("load progress"), RestoreWith = loginData };
        // Built by hand instead of through Post, because this request needs a header of its own.
        var request = RequestData.Post(_backend.GetUrl(OrvelEndpoints.LoadProgressUrl), body);
        request.AddHeader("ZVRA-Silent", silent);
        return await _backend.RequestSender.SendAsync<RestoreResponse<T>>(request, maxRetryCount: 1);
    }

    /// <summary>
    /// Unlike LoadProgressAsync, this takes the current token from the caller and doesn't check it.
    /// OrvelIdApi passes null credentials to ask for a code, and the code itself to confirm the
    /// address.
    /// </summary>
    public Task<RestoreResponse> RestoreAsync(
        string? rememberMeToken, string loginType, string? identity, bool hasAllowMarketing, string? credentials) =>
        Restore<RestoreResponse>(rememberMeToken, CreateOrvelLoginRequestData(loginType, identity, hasAllowMarketing, credentials));

    public Task<RestoreResponse<T>> RestoreAsync<T>(
        string? rememberMeToken, string loginType, string? identity, bool hasAllowedMarketing, string? credentials) =>
        Restore<RestoreResponse<T>>(rememberMeToken, CreateOrvelLoginRequestData(loginType, identity, hasAllowedMarketing, credentials));

    /// <summary>
    /// The marketing flag selects the constructor that creates a Context, so these requests carry
    /// one, with its defaults for the other members.
    /// </summary>
    public static LoginRequestData CreateOrvelLoginRequestData(
        string loginType, string? identity, bool hasAllowedMarketing, string? credentials) =>
        new OrvelIdLoginRequestData(loginType, identity, hasAllowedMarketing, credentials, language: null);

    /// <summary>Sends the player's choice between two accounts.</summary>
    public async Task<RestoreActionResponse> RestoreActionAsync(string action, string? restoredRememberMeToken)
    {
        var body = new RestoreActionRequestData
        {
            CurrentRememberMeToken = TokenTo("send restore action"),
            RestoredRememberMeToken = restoredRememberMeToken,
            Action = action,
        };
        return await Post<RestoreActionResponse>(_backend.GetUrl(OrvelEndpoints.RestoreActionUrl), body);
    }

    /// <summary>Registers this installation's device id with the account, so that it can log in without a token.</summary>
    public async Task<ResponseData> UpdateDeviceIdAsync()
    {
        var body = new UpdateDeviceIdRequestData { RememberMeToken = TokenTo("send update device id"), DeviceId = DeviceIdentity.Get() };
        var response = await Post<UpdateProfileResponse>(_backend.GetUrl(OrvelEndpoints.UpdateDeviceId), body);
        // A fatal error also goes to the facade. The response is still returned, so the caller can
        // react to it as well.
        if (response.IsFatalError) _backend.HandleResponseData(response);
        if (response is { Success: true, Data: { } session }) UpdateProfileData(session);
        return response;
    }

    /// <summary>
    /// Puts the player's language where the URL has the mark: with "de", ":language:" becomes "de".
    /// A null or empty language gives "en", and a URL without the mark stays unchanged.
    /// </summary>
    public string GetEulaUrl()
    {
        string? language = _backend.ClientInformation.Language;
        return _backend.GetUrl(LocalizedEula).Replace(LanguageMark, string.IsNullOrEmpty(language) ? DefaultLanguage : language);
    }

    Task<T> Restore<T>(string? rememberMeToken, LoginRequestData with) where T : ResponseData, new() =>
        Post<T>(
            _backend.GetUrl(OrvelEndpoints.RestoreUrl),
            new RestoreRequestData { CurrentRememberMeToken = rememberMeToken, RestoreWith = with });

    /// <summary>
    /// The constraint lets the sender create a response itself. LoginAsync relies on getting an
    /// object even after a failure, since it reads Success and Error without a null check.
    /// </summary>
    Task<T> Post<T>(string url, object body) where T : ResponseData, new() =>
        _backend.RequestSender.SendDataAsync<T>(url, body, maxRetryCount: 1);

    /// <summary>
    /// The purpose completes the error text, for example "Player must be logged in to load
    /// progress."
    /// </summary>
    string TokenTo(string purpose) =>
        RememberMeToken ?? throw new InvalidOperationException($"Missing RememberMeToken! Player must be logged in to {purpose}.");
}
