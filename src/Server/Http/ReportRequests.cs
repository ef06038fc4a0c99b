using System.IO.Compression;

namespace Hollowmere.Server;

/// <summary>Receives the game's logs and statistics. Nothing leaves the machine.</summary>
static class ReportRequests
{
    const int MostCharacters = 1 << 20;

    public static async Task Log(GameServer server, HttpContext context)
    {
        server.GameLog.WriteLine(await Read(context));
        context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    /// <summary>Logs an event of the game's statistics, but only for developers.</summary>
    public static async Task Event(GameServer server, HttpContext context)
    {
        if (server.Options.IsDevelopment)
            Hollowmere.Log.Debug($"event {context.Request.RouteValues["name"]} {await Read(context)}", "Events");
        context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    /// <summary>Returns the body as one line.</summary>
    static async Task<string> Read(HttpContext context)
    {
        var request = context.Request;
        var body = request.Headers.ContentEncoding == "gzip" ? new GZipStream(request.Body, CompressionMode.Decompress) : request.Body;
        using var reader = new StreamReader(body);
        char[] text = new char[MostCharacters];
        int length = await reader.ReadBlockAsync(text, context.RequestAborted);
        return new string(text, 0, length).ReplaceLineEndings(" ");
    }
}
