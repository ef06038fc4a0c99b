/*
 * Runs the account flow on top of Login's session. RegisterAsync or LoginAsync first asks the
 * server for a code and notes the email in the profile; SendAuthCodeAsync then sends the code with
 * that email and adopts the restored session. Profile edits send the whole profile and adopt the
 * one in the answer. Requests of the flow pass fatal errors to the facade before looking at the
 * data. The two configurations are loaded separately, without the session.
 */
namespace Hollowmere.Backend;

/// <summary>Links, restores and edits the player's account across games. The server mails a code to verify the address.</summary>
public sealed class OrvelIdApi(Login login, BackendFacade backend)
{
    const int OutdatedProfile = 14;

    /// <summary>
    /// Used only for the configurations, which bypass the facade's request sender and are tried by
    /// a single call here.
    /// </summary>
    readonly HttpClientSendBehaviour _sendBehaviour = new();

    public IJsonParser JsonParser { get; } = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);

    public Task<ResponseData> RegisterAsync(string email, bool hasAllowedMarketing) =>
        AskForCode(email, LoginType.OrvelIdRegistration, hasAllowedMarketing);

    public Task<ResponseData> LoginAsync(string email) => AskForCode(email, LoginType.OrvelIdLogin, hasAllowedMarketing: false);

    /// <summary>
    /// Needs the email that AskForCode wrote to the profile, so a code has to be requested first.
    /// Throws if no player is logged in.
    /// </summary>
    public async Task<RestoreResponse<T>> SendAuthCodeAsync<T>(string authCode, bool hasAllowedMarketing)
    {
        var response = await login.RestoreAsync<T>(
            login.RememberMeToken, LoginType.OrvelIdRegistration, ProfileOfPlayer().Email, hasAllowedMarketing, authCode);
        HandleFatalError(response);
        // On a conflict or an error the session stays untouched, and the caller gets the response
        // with both accounts to choose from, if the server sent them.
        if (response is not { Success: true, Data: { Result: RestoreResult.Ok or RestoreResult.AutoRestored } session }) return response;
        login.UpdateProfileData(session);
        if (session.Result == RestoreResult.Ok) backend.ForceHeartbeat();
        return response;
    }

    /// <summary>Allows marketing in all categories. Returns false if the server refuses.</summary>
    public async Task<bool> EnableMarketing()
    {
        // This is the session's own object, not a copy, so the flags change before the server
        // answers. An adopted answer then replaces the whole profile.
        var profile = ProfileOfPlayer().OrvelIdProfile ?? throw new InvalidOperationException("The player has no account.");
        profile.HasAllowedMarketing = true;
        foreach (var category in profile.MarketingCategories ?? []) category.Allowed = true;
        return (await UpdateProfileAsync(profile)).Success;
    }

    public async Task<ResponseData> UpdateProfileAsync(OrvelIdProfile profile)
    {
        var body = new UpdateOrvelIdRequestData { RememberMeToken = login.RememberMeToken, OrvelIdProfile = profile };
        var response = await backend.RequestSender.SendDataAsync<UpdateProfileResponse>(
            backend.GetUrl(OrvelEndpoints.UpdateOrvelId), body, maxRetryCount: 1);
        HandleFatalError(response);
        // When the server rejects an outdated profile, its response contains the current one.
        if (response.Data is { } session && (response.Success || response.Error.Code == OutdatedProfile)) login.UpdateProfileData(session);
        return response;
    }

    /// <summary>Returns null if the configuration can't be loaded. The task may complete on another thread.</summary>
    public Task<OrvelIdConfig?> LoadConfigAsync() => Load<OrvelIdConfig>(OrvelEndpoints.OrvelIdConfig, "OrvelId config");

    /// <summary>Returns null if the configuration can't be loaded. The task may complete on another thread.</summary>
    public Task<OrvelHubConfig?> LoadOrvelIdHubConfigAsync() =>
        Load<OrvelHubConfig>(OrvelEndpoints.OrvelIdHubConfig, "OrvelIdHubConfig config");

    /// <summary>
    /// The null credentials mark this as the request for a code. Only the result Ok changes the
    /// session here; for others the caller has the response.
    /// </summary>
    async Task<ResponseData> AskForCode(string email, string loginType, bool hasAllowedMarketing)
    {
        // Set before the request, since SendAuthCodeAsync later reads the address from here. It
        // also throws before anything is sent if nobody is logged in.
        ProfileOfPlayer().Email = email;
        var response = await login.RestoreAsync(login.RememberMeToken, loginType, email, hasAllowedMarketing, credentials: null);
        HandleFatalError(response);
        if (response is { Success: true, Data: { Result: RestoreResult.Ok } session }) login.UpdateProfileData(session);
        return response;
    }

    /// <summary>
    /// Turns a failed request and an unreadable document alike into null, so callers need one
    /// check. Only the unreadable document is logged here, under the given name.
    /// </summary>
    async Task<T?> Load<T>(string endpoint, string name) where T : class
    {
        var result = await _sendBehaviour.SendAsync(RequestData.Get(backend.GetUrl(endpoint)), default).ConfigureAwait(false);
        if (!result.Success) return null;
        try
        {
            return JsonParser.DeserializeObject<T>(result.Data!);
        }
        catch (Exception error)
        {
            Log.Error($"Failed to deserialize {name}. Reason: {error.Message}.", Login.LOG_TAG);
            return null;
        }
    }

    void HandleFatalError(ResponseData response)
    {
        if (response.IsFatalError) backend.HandleResponseData(response);
    }

    Profile ProfileOfPlayer() => login.Profile ?? throw new InvalidOperationException("The player is not logged in.");
}
