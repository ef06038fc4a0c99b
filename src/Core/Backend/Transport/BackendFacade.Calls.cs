namespace Hollowmere.Backend;

/// <summary>Sends commands and the other requests of the running game.</summary>
public sealed partial class BackendFacade
{
    readonly Dictionary<Type, AsyncCommandAttribute> _asyncCommands = [];

    /// <summary>Called with the URL of a page that could not be shown to the player.</summary>
    public Action<string>? PageNotOpened { get; set; }

    public void SendCommand(CommandData command, bool sendAsap) => _commandsSender!.AddCommand(command, sendAsap);

    public void SendAsyncCommand(CommandData command) => _asyncCommandSender!.Send(command);

    /// <summary>Downloads a file that the game can do without, so there are no retries.</summary>
    public Task<RequestResult> DownloadAsync(string url) => _requestSender.SendRawAsync(RequestData.GetBinary(url), maxRetryCount: 0);

    public void BeginTransaction() => _commandsSender!.BeginTransaction();

    public void EndTransaction() => _commandsSender!.EndTransaction();

    public void ForceHeartbeat() => _heartbeatSender?.SendHeartbeat();

    /// <summary>Sends a command in a request of its own and returns the response. The caller has to handle failures, too.</summary>
    public Task<T> SendApiCommandAsync<T>(ICommandInputData input) where T : ResponseData, new()
    {
        var command = new CommandData
        {
            Command = AsyncCommandOf(input.GetType()).CommandName,
            Parameters = input,
            Time = GetTime(),
            IncludeDebugData = input is IIncludeDebugData,
        };
        return RequestSender.SendDataAsync<T>(
            GetUrl(OrvelEndpoints.CommandProcessing), command, maxRetryCount: 1, command.IncludeDebugData);
    }

    public Task<ResponseData> StoreNotificationToken(string token)
    {
        NotificationToken = token;
        var request = new StoreNotificationTokenRequestData { Token = token };
        return RequestSender.SendDataAsync<ResponseData>(GetUrl(OrvelEndpoints.StoreNotificationToken), request, maxRetryCount: 3);
    }

    public Task<FirebaseAuthTokenResponse> GetFirebaseAuthTokenAsync() =>
        RequestSender.SendGetAsync<FirebaseAuthTokenResponse>(GetUrl(OrvelEndpoints.FirebaseAuthToken), maxRetryCount: 3);

    public void OpenSupport(string supportNode) => OpenSupport([(SupportNodeParameterName, supportNode)]);

    public void OpenSupport(IReadOnlyList<(string Name, string Value)> parameters) => OpenSupportPage(parameters).Forget();

    /// <summary>Requests a URL that opens a page with the player logged in. Returns null if the server gives none.</summary>
    public async Task<string?> GetWebAuthorizedUrl(
        string target, IReadOnlyList<(string Name, string Value)>? data, string? customRememberMeToken = null)
    {
        string url = GetUrl(OrvelEndpoints.WebAuthorizedUrl);
        if (url.Length == 0 || string.IsNullOrEmpty(target)) return null;
        var request = new AuthorizedUrlRequestData(customRememberMeToken ?? Login.RememberMeToken, target, data);
        var response = await RequestSender.SendDataAsync<WebUrlResponse>(url, request, maxRetryCount: 1);
        if (response.Success) return response.Data?.Url;
        HandleResponseData(response);
        return null;
    }

    public void OpenWebAuthorizedUrl(
        string target, IReadOnlyList<(string Name, string Value)>? data, string? customRememberMeToken = null) =>
        OpenWebAuthorizedPage(target, data, customRememberMeToken).Forget();

    AsyncCommandAttribute AsyncCommandOf(Type input)
    {
        if (_asyncCommands.TryGetValue(input, out var known)) return known;
        if (input.GetCustomAttribute<AsyncCommandAttribute>() is { } found) return _asyncCommands[input] = found;
        Log.Error($"Missing AsyncCommand attribute on '{input.Name}'!", LOG_TAG);
        throw new InvalidOperationException("Missing AsyncCommand attribute!");
    }

    async Task OpenSupportPage(IReadOnlyList<(string Name, string Value)> parameters)
    {
        string url = GetUrl(OrvelEndpoints.SupportUrl);
        if (url.Length == 0) return;
        foreach (var (name, value) in parameters)
            if (!string.IsNullOrEmpty(name) && !string.IsNullOrEmpty(value)) url = UriUtils.AppendQueryParam(url, name, value);
        var response = await RequestSender.SendGetAsync<SupportUrlResponse>(url, maxRetryCount: 1);
        if (response.Success) ShowPage(response.Data?.Url);
    }

    async Task OpenWebAuthorizedPage(string target, IReadOnlyList<(string Name, string Value)>? data, string? customRememberMeToken) =>
        ShowPage(await GetWebAuthorizedUrl(target, data, customRememberMeToken));

    /// <summary>Opens a page in the player's language. If the machine has no browser, calls <see cref="PageNotOpened"/>.</summary>
    public void ShowPage(string? url)
    {
        if (string.IsNullOrEmpty(ClientInformation.Language)) Log.Warning("ClientInformation missing language!");
        url = url?.Replace(":language:", ClientInformation.Language is { Length: > 0 } language ? language : "en");
        if (!OpenPage(url) && !string.IsNullOrEmpty(url)) PageNotOpened?.Invoke(url);
    }

    /// <summary>Opens a web page. Refuses other URLs, because the system would also open a program or a file.</summary>
    public static bool OpenPage(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp)
        && Device.OpenUrl(url);
}
