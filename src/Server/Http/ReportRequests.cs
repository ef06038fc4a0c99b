using System.IO.Compression;

namespace Hollowmere.Server;

/// <summary>What the game reports of itself. Nothing leaves the machine.</summary>
static class ReportRequests
{
    const int MostCharacters = 1 << 20;

    public static async Task Log(GameServer server, HttpContext context)
    {
        server.GameLog.WriteLine(await Read(context));
        context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    /// <summary>Only developers want to know what the game would tell.</summary>
    public static async Task Event(GameServer server, HttpContext context)
    {
        if (server.Options.IsDevelopment) Hollowmere.Log.Debug($"event {context.Request.RouteValues["name"]} {await Read(context)}", "Events");
        context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    /// <summary>The body as one line.</summary>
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
