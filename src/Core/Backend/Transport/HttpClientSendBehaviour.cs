namespace Hollowmere.Backend;

public interface ISendBehaviour
{
    Task<RequestResult> SendAsync(RequestData requestData, CancellationToken token);
}

/// <summary>
/// Sends one request and returns its outcome, also if it has failed. Only a request that cannot be built makes the task fail.
/// </summary>
public class HttpClientSendBehaviour : ISendBehaviour
{
    /// <summary>How long to wait for the start of the response, and then for each further part of its body.</summary>
    static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(30);

    static readonly HttpMethod[] Methods = [HttpMethod.Get, HttpMethod.Head, HttpMethod.Post, HttpMethod.Put, HttpMethod.Delete];

    readonly HttpClient _client;
    readonly HttpJsonContentBuilder _contentBuilder = new(BackendFacade.JsonSerializerSettings);

    public HttpClientSendBehaviour(HttpMessageHandler? messageHandler = null)
    {
        if (messageHandler is DelegatingHandler { InnerHandler: null } outer) outer.InnerHandler = HttpHandlers.Create();
        _client = new HttpClient(messageHandler ?? HttpHandlers.Create()) { Timeout = Timeout.InfiniteTimeSpan };
    }

    public bool RequestGzipCompression { set => _contentBuilder.RequestGzipCompression = value; }

    public TimeProvider Timers { get; init; } = TimeProvider.System;

    public virtual async Task<RequestResult> SendAsync(RequestData requestData, CancellationToken token)
    {
        using var request = CreateRequest(requestData);
        using var timeout = new CancellationTokenSource(ReadTimeout, Timers);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(token, timeout.Token);
        try
        {
            await HttpHandlers.AwaitRestart(request.RequestUri, end.Token).ConfigureAwait(false);
            using var response = await _client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end.Token)
                .ConfigureAwait(false);
            if (!response.IsSuccessStatusCode) return RequestResult.Fail(response.ReasonPhrase, (int)response.StatusCode);

            using var body = await ReadBody(response.Content, timeout, end.Token).ConfigureAwait(false);
            return requestData.IsBinary ? RequestResult.Ok(body.ToArray()) : RequestResult.Ok(new StreamReader(body).ReadToEnd());
        }
        catch (OperationCanceledException error)
        {
            return RequestResult.Fail(error.Message, token.IsCancellationRequested ? RequestResult.Cancelled : RequestResult.TimedOut);
        }
        catch (Exception error) when (error is HttpRequestException or IOException)
        {
            return RequestResult.Fail(error.Message, RequestResult.ConnectionFailed);
        }
        catch (Exception error)
        {
            return RequestResult.Fail(error.Message, RequestResult.OtherFailure);
        }
    }

    protected virtual HttpRequestMessage CreateRequest(RequestData requestData)
    {
        var request = new HttpRequestMessage(Methods[(int)requestData.RequestMethod], requestData.Url);
        foreach (var (name, value) in requestData.Headers ?? new Dictionary<string, object>())
            request.Headers.Add(name, Convert.ToString(value, CultureInfo.InvariantCulture));
        request.Content = _contentBuilder.CreateHttpContent(requestData.Data);
        return request;
    }

    /// <summary>Reads the body. Every part that arrives restarts the timeout, so a large file may take any time.</summary>
    async Task<MemoryStream> ReadBody(HttpContent content, CancellationTokenSource timeout, CancellationToken end)
    {
        using var source = await content.ReadAsStreamAsync(end).ConfigureAwait(false);
        var body = new MemoryStream();
        byte[] piece = new byte[64 * 1024];
        while (await source.ReadAsync(piece, end).ConfigureAwait(false) is > 0 and int length)
        {
            body.Write(piece, 0, length);
            timeout.CancelAfter(ReadTimeout);
        }
        body.Position = 0;
        return body;
    }
}
