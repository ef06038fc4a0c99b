using System.Text;

namespace Hollowmere.ServerTests;

/// <summary>Sends raw requests to the server, also those that no game would send.</summary>
sealed class WireClient
{
    public const string RequestId = "ZVRA-Request-Id";

    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromMinutes(3) };

    readonly TestedServer _server;

    /// <summary>Logs in and starts the game.</summary>
    public WireClient(TestedServer server, int device = 0) : this(server, TestedServer.Key)
    {
        var login = Ok(Login(device));
        Headers["ZVRA-Game-Access-Token"] = (string)login["GameAccessToken"]!;
        Headers["ZVRA-Player-Id"] = (string)login["Profile"]!["PlayerId"]!;
        RememberMeToken = (string)login["RememberMeToken"]!;
        Post("start_game", "");
        Ok(Send(HttpMethod.Get, "initial_data", null));
    }

    WireClient(TestedServer server, string key) => (_server, Headers[HttpHandlers.LaunchKeyHeader]) = (server, key);

    /// <summary>Returns a client that has not logged in.</summary>
    public static WireClient Stranger(TestedServer server) => new(server, TestedServer.Key);

    public Dictionary<string, string> Headers { get; } = [];
    public string RememberMeToken { get; } = "";

    public JObject Login(int device = 0) =>
        Post("login", $$"""{"LoginType":"device_id","Identity":"{{(device == 0 ? "a device" : $"device {device}")}}"}""");

    /// <summary>Returns 0 for a good answer, else the server's reason or the HTTP status.</summary>
    public static int CodeOf(JObject answer) => (int?)answer["Status"] ?? (int?)answer["Error"]?["Code"] ?? 0;

    public int Gold() =>
        Record("warehouse")["Articles"]!.Where(article => (int)article["Id"]! == 3).Sum(article => (int)article["Amount"]!);

    /// <summary>Returns a model's record as the game would get it now.</summary>
    public JToken Record(string name) =>
        Ok(Send(HttpMethod.Get, "initial_data", null)).First(envelope => (string?)envelope["Type"] == name)["Data"]!;

    public JObject PostBatch(int id, params IEnumerable<string> commands) => Post("commands/batch", Body(id, commands));

    public static string Body(int id, IEnumerable<string> commands, bool transactional = false) =>
        $$"""{"Id":{{id}},"Time":"2020-01-01T00:00:00Z","Transactional":{{(transactional ? "true" : "false")}},"Commands":[{{string.Join(',', commands)}}]}""";

    /// <param name="name">The name of the command.</param>
    /// <param name="parameters">As JSON.</param>
    /// <param name="time">When the game gave the command. The server's time never goes back, so the default means now.</param>
    public static string Command(string name, string parameters, DateTime time = default) =>
        $$"""{"Command":"{{name}}","Time":"{{time:yyyy-MM-ddTHH:mm:ssZ}}","Parameters":{{parameters}}}""";

    public JObject Post(string route, string body) => Send(HttpMethod.Post, route, Encoding.UTF8.GetBytes(body));

    public JObject Send(HttpMethod method, string route, byte[]? body)
    {
        using var request = new HttpRequestMessage(method, _server.Url(route));
        foreach (var (name, value) in Headers) request.Headers.TryAddWithoutValidation(name, value);
        if (!Headers.ContainsKey(RequestId)) request.Headers.Add(RequestId, $"{Guid.NewGuid()}");
        if (body is not null) request.Content = new ByteArrayContent(body);
        using var response = Http.Send(request);
        using var reader = new StreamReader(response.Content.ReadAsStream());
        string text = reader.ReadToEnd();
        return response.IsSuccessStatusCode && text.StartsWith('{') ? JObject.Parse(text)
            : new JObject { ["Status"] = (int)response.StatusCode };
    }

    /// <summary>Returns how long the server takes for each of some batches, in ascending order.</summary>
    public TimeSpan[] Measure(int batches, Func<int, IEnumerable<string>> commands) =>
    [
        .. Enumerable.Range(1, batches).Select(number =>
        {
            long start = Stopwatch.GetTimestamp();
            Ok(PostBatch(number, commands(number)));
            return Stopwatch.GetElapsedTime(start);
        }).Order(),
    ];

    static JToken Ok(JObject answer)
    {
        Assert.True((bool?)answer["Success"] == true, answer.ToString());
        return answer["Data"]!;
    }
}
