using System.Diagnostics;
using System.Text;
using Hollowmere.Backend;
using Newtonsoft.Json.Linq;

namespace Hollowmere.ServerTests;

/// <summary>Speaks to the server word by word: also what no game would say.</summary>
sealed class WireClient
{
    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(20) };

    readonly Dictionary<string, string> _headers = new() { [HttpHandlers.LaunchKeyHeader] = ServerProcess.Key };

    /// <summary>Of the last batch that was answered.</summary>
    public int Batch { get; set; }

    public ServerProcess Server { get; set; }

    public WireClient(ServerProcess server)
    {
        Server = server;
        var login = Ok(Post("login", """{"LoginType":"device_id","Identity":"a device"}"""));
        _headers["ZVRA-Game-Access-Token"] = (string)login["GameAccessToken"]!;
        _headers["ZVRA-Player-Id"] = (string)login["Profile"]!["PlayerId"]!;
        Post("start_game", "");
        Ok(Send(HttpMethod.Get, "initial_data", null));
    }

    /// <summary>The models' records as the game would get them now.</summary>
    public JToken Record(string name) =>
        Ok(Send(HttpMethod.Get, "initial_data", null)).First(envelope => (string?)envelope["Type"] == name)["Data"]!;

    public JObject PostBatch(int id, params IEnumerable<string> commands) => Post("commands/batch", Body(id, commands));

    public static string Body(int id, IEnumerable<string> commands) =>
        $$"""{"Id":{{id}},"Time":"2020-01-01T00:00:00Z","Transactional":false,"Commands":[{{string.Join(',', commands)}}]}""";

    public static string Command(string name, string parameters) =>
        $$"""{"Command":"{{name}}","Time":"2020-01-01T00:00:00Z","Parameters":{{parameters}}}""";

    public JObject Post(string route, string body) => Send(HttpMethod.Post, route, Encoding.UTF8.GetBytes(body));

    public JObject Send(HttpMethod method, string route, byte[]? body, Dictionary<string, string>? headers = null)
    {
        using var request = new HttpRequestMessage(method, Server.Url(route));
        foreach (var (name, value) in headers ?? _headers) request.Headers.TryAddWithoutValidation(name, value);
        if (body is not null) request.Content = new ByteArrayContent(body);
        using var response = Http.Send(request);
        using var reader = new StreamReader(response.Content.ReadAsStream());
        string text = reader.ReadToEnd();
        return response.IsSuccessStatusCode && text.StartsWith('{') ? JObject.Parse(text)
            : new JObject { ["Status"] = (int)response.StatusCode };
    }

    /// <summary>How long the server takes for one batch after the other.</summary>
    public TimeSpan[] Measure(int batches, Func<int, IEnumerable<string>> commands) =>
    [
        .. Enumerable.Range(1, batches).Select(number =>
        {
            long start = Stopwatch.GetTimestamp();
            Ok(PostBatch(++Batch, commands(number)));
            return Stopwatch.GetElapsedTime(start);
        }).Order(),
    ];

    static JToken Ok(JObject answer)
    {
        Assert.True((bool?)answer["Success"] == true, answer.ToString());
        return answer["Data"]!;
    }
}
