using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Hollowmere.Server;

/// <summary>The HTTP interface for the game, on a free port that only this machine can reach.</summary>
public static class Api
{
    public const string Root = "/v1/";

    const int LongestBody = 4 << 20;

    public static void Serve(this WebApplication app, string key, GameServer server)
    {
        app.UseWebSockets();
        foreach (var endpoint in Endpoints.Of(server))
            app.MapMethods(Root + endpoint.Route, [endpoint.Method], context =>
                MayAsk(context.Request, key, endpoint.IsPublic) ? endpoint.Serve(server, context) : Refuse(context.Response));
    }

    /// <summary>
    /// Used if the save can't be opened: tells the game so and ends the server, so that the next start of the game tries again.
    /// </summary>
    public static void ServeClosed(this WebApplication app, string key) =>
        app.MapGet(Root + "endpoints", async context =>
        {
            if (!MayAsk(context.Request, key, isPublic: false))
            {
                await Refuse(context.Response);
                return;
            }
            var answer = Answer.Refuse(Refusal.Closed);
            answer.Time = TimeProvider.System.GetUtcNow().UtcDateTime;
            await Write(context, answer);
            app.Lifetime.StopApplication();
        });

    /// <summary>Creates the web server, without any endpoints yet.</summary>
    public static WebApplication Create(int port = 0)
    {
        // Empty: no settings files, no file watchers and no log lines on the output that the game reads.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Listen(IPAddress.Loopback, IsFree(port) ? port : 0);
            options.Limits.MaxRequestBodySize = LongestBody;
        });
        builder.Services.AddRoutingCore();
        return builder.Build();
    }

    /// <summary>Whether the port can still be used: while the server was down, another program may have taken it.</summary>
    static bool IsFree(int port)
    {
        try
        {
            using var listener = new TcpListener(IPAddress.Loopback, port);
            listener.Start();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Runs a handler on the model thread and writes what it answers.</summary>
    internal static async Task Serve(GameServer server, HttpContext context, Func<Request, Answer> handler)
    {
        var request = await Request.Read(server, context.Request);
        Answer answer;
        try
        {
            answer = await server.Run(() => Stamp(handler(request), request));
        }
        catch (SQLiteException error) when (error.Result == SQLite3.Result.Full)
        {
            answer = await server.Run(() => Stamp(Answer.Refuse(Refusal.FullDisk), request));
        }
        catch (Exception error)
        {
            Log.Logger.Write(error, context.Request.Path);
            if (!await server.HasIntactSave())                           // ends the server: its next start repairs the save
                context.RequestServices.GetRequiredService<IHostApplicationLifetime>().StopApplication();
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;  // the game repeats the request: nothing was changed
            return;
        }
        await Write(context, answer);
    }

    /// <summary>Runs a handler that needs neither players nor the save, without waiting until these are ready.</summary>
    internal static async Task ServeAtOnce(GameServer server, HttpContext context, Func<Request, Answer> handler)
    {
        var request = await Request.Read(server, context.Request);
        await Write(context, Stamp(handler(request), request));
    }

    internal static Task Write(HttpContext context, object answer)
    {
        context.Response.ContentType = "application/json; charset=utf-8";
        return context.Response.WriteAsync(WireJson.Write(answer), context.RequestAborted);
    }

    static Answer Stamp(Answer answer, Request request)
    {
        answer.Time = request.Server.Clock.Now;
        answer.RequestId = request.Id;
        return answer;
    }

    /// <summary>Whether the game is asking. Web pages and other users of the machine can reach the port, but don't know the key.</summary>
    static bool MayAsk(HttpRequest request, string key, bool isPublic) => request.Host.Host == IPAddress.Loopback.ToString()
        && (isPublic
            || CryptographicOperations.FixedTimeEquals(Bytes(request.Headers[HttpHandlers.LaunchKeyHeader].ToString()), Bytes(key)));

    static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);

    static Task Refuse(HttpResponse response)
    {
        response.StatusCode = StatusCodes.Status401Unauthorized;
        return Task.CompletedTask;
    }
}
