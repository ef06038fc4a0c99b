using System.IO.Compression;

namespace Hollowmere.Server;

/// <summary>What the game reports of itself. Nothing leaves the machine.</summary>
static class ReportRequests
{
    const int MostCharacters = 1 << 20;

    public static async Task Log(GameServer server, HttpContext context)
    {
        var request = context.Request;
        var body = request.Headers.ContentEncoding == "gzip" ? new GZipStream(request.Body, CompressionMode.Decompress) : request.Body;
        using var reader = new StreamReader(body);
        char[] text = new char[MostCharacters];
        int length = await reader.ReadBlockAsync(text, context.RequestAborted);
        server.GameLog.WriteLine(new string(text, 0, length).ReplaceLineEndings(" "));
        context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    public static Task Event(GameServer server, HttpContext context)
    {
        if (server.Options.IsDevelopment) Hollowmere.Log.Debug($"event {context.Request.RouteValues["name"]}", "Events");
        context.Response.StatusCode = StatusCodes.Status204NoContent;
        return Task.CompletedTask;
    }
}
