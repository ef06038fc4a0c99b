namespace Hollowmere.Backend;

/// <summary>The calls of the game's start, in their order.</summary>
public sealed partial class BackendFacade
{
    const int StartRetryCount = 3;

    Dictionary<string, string>? _endpoints;
    List<List<string>>? _initialDataUrls;

    public string GetUrl(string name) => _endpoints?.GetValueOrDefault(name) ?? "";

    /// <summary>
    /// Asks the server for the URLs of its endpoints. A failure is only logged and returned; the caller has to handle it.
    /// </summary>
    public async Task<ResponseData> GetEndpointsAsync(string apiUrl)
    {
        var response = await RequestSender.SendGetAsync<EndpointsResponseData>(apiUrl, maxRetryCount: 1);
        if (!response.Success)
        {
            Log.Debug($"Error: {response.Error}", LOG_TAG);
            return response;
        }
        BackendTime.SyncTime(response.Time);
        _endpoints = (response.Data?.Endpoints ?? []).ToDictionary(endpoint => endpoint.Name!, endpoint => endpoint.Url ?? "");
        _initialDataUrls = response.Data?.InitialDataUrls;
        if (GetUrl(OrvelEndpoints.AppLogs) is { Length: > 0 } logUrl) LogEndpointUrl = logUrl;
        _logSender.SetUrl(LogEndpointUrl);
        return new() { Success = true };
    }

    [Obsolete("Use Login.LoginAsync instead")]
    public Task<LoginResponse> LoginAsync(LoginRequestData request) => Login.LoginAsync(request);

    public async Task<ResponseData> StartGameAsync()
    {
        if (!IsSessionInitialized()) throw new InvalidOperationException("Not logged in!");
        var response = await RequestSender.SendDataAsync<ResponseData>(GetUrl(OrvelEndpoints.StartGame), null, StartRetryCount);
        if (response.Success)
        {
            BackendTime.SyncTime(response.Time);
            GameStarted = response.Time;
        }
        else HandleResponseData(response);
        return response;
    }

    public Task<DefinitionsResponse> LoadDefinitionsVersionAsync() =>
        RequestSender.SendGetAsync<DefinitionsResponse>(GetUrl(OrvelEndpoints.Definitions), StartRetryCount);

    /// <summary>The task may complete on another thread.</summary>
    public Task<RequestResult> DownloadDefinitionsAsync(string url) =>
        _requestSender.SendRawAsync(RequestData.GetBinary(url), StartRetryCount);

    /// <summary>
    /// Replaces the definitions file if it differs from the server's. The old one stays until the new one has been downloaded completely.
    /// </summary>
    public async Task UpdateDefinitionsAsync(DefinitionsResponseData server, string path)
    {
        string? known = FileUtils.SHA1Checksum(path);
        Log.Debug($"Definitions ClientChecksum={known} ServerChecksum={server.Checksum} ServerVersion={server.Version}");
        if (known == server.Checksum) return;

        Log.Debug($"Checksum is different! Downloading definitions from server. url={server.Url}");
        var download = await DownloadDefinitionsAsync(server.Url ?? "");
        if (download.Bytes is not { } file || FileUtils.SHA1Checksum(new MemoryStream(file)) != server.Checksum)
            throw new InvalidDataException("Can't download definitions!");
        AtomicFile.Write(path, file);
    }

    /// <summary>Downloads the player's state and passes it to the parser. Returns false if a request has failed.</summary>
    public async Task<bool> LoadInitialData(IDataParser parser)
    {
        foreach (var group in _initialDataUrls ?? throw new InvalidOperationException("The server has named no initial data."))
        {
            var responses = await Task.WhenAll(group.Select(url => RequestSender.SendGetAsync<InitialDataResponse>(url, StartRetryCount)));
            foreach (var response in responses)
            {
                if (!response.Success)
                {
                    HandleResponseData(response);
                    return false;
                }
                BackendTime.SyncTime(response.Time);                     // no time in the state may be ahead of the game's clock
                parser.ParseData(response);
            }
        }
        return true;
    }

    /// <summary>Creates the senders. From now on commands reach the server.</summary>
    public void InitSenders()
    {
        var handler = _responseDataHandler ?? throw new InvalidOperationException("Nobody would hear the answers.");
        _commandsSender = new(Configuration, GetUrl(OrvelEndpoints.CommandProcessingCollection), BackendTime, handler, RequestSender,
            _lostConnectionWarningCallback);
        _asyncCommandSender = new(GetUrl(OrvelEndpoints.CommandProcessing), BackendTime, handler, RequestSender);
        _heartbeatSender = new(_commandsSender);
    }
}
