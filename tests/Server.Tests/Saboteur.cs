using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Hollowmere.ServerTests;

/// <summary>
/// A proxy between a game and its server. Now and then it kills the server in the midst of a batch, restarts it and sends the batch
/// again, as a game does that got no answer.
/// </summary>
sealed class Saboteur : IDisposable
{
    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false });

    readonly ServerProcess _server;
    readonly WebApplication _door;
    readonly Random _chance;

    /// <summary>
    /// Lets only one request through at a time: on a slow machine, the game may repeat a request while the first one is still being
    /// answered.
    /// </summary>
    readonly SemaphoreSlim _turn = new(1);

    TimeSpan _usual;
    bool _isWarm;

    public Saboteur(ServerProcess server)
    {
        (_server, _chance) = (server, new(Seed));
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(IPAddress.Loopback, 0));
        _door = builder.Build();
        _door.Run(Pass);
        _door.StartAsync().GetAwaiter().GetResult();
    }

    public string Address => _door.Urls.Single() + "/v1/endpoints";

    /// <summary>The seed of the moments at which the server is killed; a new one in each run.</summary>
    public int Seed { get; } = Random.Shared.Next();

    /// <summary>How many more times the server may be killed.</summary>
    public int Left { get; set; }

    /// <summary>How often the server was killed before it had answered.</summary>
    public int Unanswered { get; private set; }

    /// <summary>Batches that got another answer the second time.</summary>
    public List<string> Contradictions { get; } = [];

    public void Dispose() => _door.DisposeAsync().AsTask().GetAwaiter().GetResult();

    async Task Pass(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        string body = await reader.ReadToEndAsync();
        await _turn.WaitAsync();
        try
        {
            byte[] answer = context.Request.Path.Value!.EndsWith("batch")
                ? await PassBatch(context.Request, body)
                : await Send(context.Request, body);
            await context.Response.Body.WriteAsync(answer);
        }
        catch (HttpRequestException error)
        {
            context.Response.StatusCode = StatusCodes.Status502BadGateway;
            context.Features.Get<IHttpResponseFeature>()!.ReasonPhrase = error.Message;
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Passes a batch on. A restarted server first answers one batch undisturbed, which tells how long an answer takes.</summary>
    async Task<byte[]> PassBatch(HttpRequest request, string body)
    {
        long start = Stopwatch.GetTimestamp();
        var first = Send(request, body);
        if (Left == 0 || !_isWarm || _chance.Next(2) == 0)
        {
            await first;
            (_usual, _isWarm) = (Stopwatch.GetElapsedTime(start), true);
            return await first;
        }
        var moment = _usual * _chance.NextDouble() * 1.5;
        while (!first.IsCompleted && Stopwatch.GetElapsedTime(start) < moment) Thread.Yield();
        _server.KillAndStart();
        (Left, _isWarm) = (Left - 1, false);
        await ((Task)first).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        byte[] second = await Send(request, body);
        if (!first.IsCompletedSuccessfully) Unanswered++;
        else if (!JToken.DeepEquals(DataOf(await first), DataOf(second))) Contradictions.Add(body);
        return second;
    }

    static JToken? DataOf(byte[] answer) => JObject.Parse(Encoding.UTF8.GetString(answer))["Data"];

    /// <summary>
    /// Sends a request to the server. It keeps the game's Host header, so that the addresses in the answers lead back to this proxy.
    /// </summary>
    async Task<byte[]> Send(HttpRequest from, string body)
    {
        using var request = new HttpRequestMessage(new(from.Method), new Uri(new Uri(_server.Address), from.Path.Value));
        request.Content = new StringContent(body);
        foreach (var (name, value) in from.Headers) request.Headers.TryAddWithoutValidation(name, value.ToString());
        request.Headers.TransferEncodingChunked = false;
        using var response = await Http.SendAsync(request);
        return await response.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync();
    }
}
