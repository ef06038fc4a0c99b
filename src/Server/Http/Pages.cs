namespace Hollowmere.Server;

/// <summary>The pages that the game opens in a browser. A language without its own page gets the English one.</summary>
static class Pages
{
    /// <summary>The game replaces ":language:" with its own.</summary>
    public static readonly (string Name, string Route)[] Addresses =
    [
        ("localized_eula", "page/eula/:language:"),
        ("localized_privacy", "page/privacy/:language:"),
        ("localized_help", "page/help/:language:"),
        (OrvelEndpoints.Privacy, "page/privacy/:language:"),
    ];

    static readonly string[] Names = ["eula", "privacy", "help"];

    public static Task Show(GameServer server, HttpContext context)
    {
        string name = $"{context.Request.RouteValues["name"]}", language = $"{context.Request.RouteValues["language"]}";
        if (!Names.Contains(name))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        string folder = Path.Combine(server.Options.Content, "../pages"), path = Path.Combine(folder, $"{name}.{language}.html");
        if (!language.All(char.IsAsciiLetter) || !File.Exists(path)) path = Path.Combine(folder, $"{name}.en.html");
        context.Response.ContentType = "text/html; charset=utf-8";
        return context.Response.SendFileAsync(path, context.RequestAborted);
    }
}
