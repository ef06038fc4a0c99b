namespace Hollowmere.Backend;

/// <summary>Sends all requests to the game server. Sending them and parsing the responses happens on other threads.</summary>
public sealed class OrvelRequestSender : IRequestSender
{
    public const int MAX_RETRY_COUNT = 3;
    public const int HttpFailed = 3001;
    public const int Unreadable = 3002;

    readonly BackendTime _backendTime;
    readonly RequestSender _sender;

    public OrvelRequestSender(
        CommonRequestHeaders commonHeaders, BackendTime backendTime, IJsonParser jsonParser, BackendConfiguration configuration)
    {
        (_backendTime, JsonParser) = (backendTime, jsonParser);
        _sender = new(
            new OrvelHttpClientSendBehaviour(backendTime, new CommonHeadersHandler(commonHeaders)) { Timers = configuration.Timers },
            configuration);
    }

    public IJsonParser JsonParser { get; }

    public Task<T> SendAsync<T>(RequestData requestData, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new() =>
        Loop.Await(Task.Run(() => Exchange<T>(requestData, maxRetryCount, includeDebugData)));

    public Task<T> SendDataAsync<T>(string url, object? data, int maxRetryCount, bool includeDebugData = false)
        where T : ResponseData, new() =>
        SendAsync<T>(RequestData.Post(url, data), maxRetryCount, includeDebugData);

    public Task<T> SendGetAsync<T>(string url, int maxRetryCount, bool includeDebugData = false) where T : ResponseData, new() =>
        SendAsync<T>(RequestData.Get(url), maxRetryCount, includeDebugData);

    /// <summary>Sends a request without parsing the response. The task may complete on another thread.</summary>
    public Task<RequestResult> SendRawAsync(RequestData requestData, int maxRetryCount) =>
        Loop.Await(_sender.SendRetryAsync(requestData, maxRetryCount));

    async Task<T> Exchange<T>(RequestData requestData, int maxRetryCount, bool includeDebugData) where T : ResponseData, new()
    {
        var times = includeDebugData ? new DebugData() : null;
        requestData.DebugData = times;
        var result = await _sender.SendRetryAsync(requestData, maxRetryCount).ConfigureAwait(false);
        times?.MarkRequestTime();
        var answer = Read<T>(result);
        if (times is null) return answer;
        times.MarkProcessingTime();
        answer.DebugData = times;
        return answer;
    }

    T Read<T>(RequestResult result) where T : ResponseData, new()
    {
        if (!result.Success)
            return Fail<T>(
                new() { Code = HttpFailed, Message = result.Error, ErrorMessage = result.Error, StatusCode = result.StatusCode });
        try
        {
            return JsonParser.DeserializeObject<T>(result.Data!) ?? throw new InvalidDataException("Empty response received!");
        }
        catch (Exception error)
        {
            string message = Describe(error);
            return Fail<T>(new()
            {
                Code = Unreadable,
                Message = message,
                ErrorMessage = $"{message} data={DescribeBody(result.Data!)}",
                Trace = error.StackTrace
            });
        }
    }

    T Fail<T>(ErrorData error) where T : ResponseData, new() => new() { Success = false, Time = _backendTime.GetLastTime(), Error = error };

    /// <summary>Describes a parser error without its own message, which quotes the unreadable text: that may be a token.</summary>
    static string Describe(Exception error) => error switch
    {
        JsonReaderException at => $"Unreadable answer at '{at.Path}', line {at.LineNumber}, position {at.LinePosition}",
        JsonSerializationException at => $"Unexpected answer at '{at.Path}', line {at.LineNumber}, position {at.LinePosition}",
        InvalidDataException => error.Message,
        _ => error.GetType().Name,
    };

    /// <summary>
    /// Describes a response well enough to recognise it in the server's log. The text itself may contain tokens, so it must not be logged.
    /// </summary>
    static string DescribeBody(string body) => $"{body.Length} characters, SHA-256 {Fingerprint.Of(body)}";
}
