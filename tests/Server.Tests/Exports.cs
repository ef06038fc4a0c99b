using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>Compares what the game and its server know about the same player.</summary>
static class Exports
{
    /// <summary>By how many seconds two times may differ: the game counts fractions of a second, but does not send them.</summary>
    const double TimeTolerance = 2;

    /// <summary>How far a guild's jobs may lag behind the server's answers, since they arrive on a connection of their own.</summary>
    static readonly TimeSpan Lag = TimeSpan.FromMinutes(3);

    /// <summary>
    /// Fails if the game and its server disagree. The message shows the whole difference, and so which of them has missed what.
    /// </summary>
    public static void Agree(TestClient client, TestedServer server)
    {
        string? difference = LastingDifference(client, server);
        Assert.True(difference is null, difference);
    }

    /// <summary>
    /// Returns a difference that does not disappear within seconds; null if there is none. When something becomes due, the game or the
    /// server may notice it first. It looks several times, since meanwhile something else may become due.
    /// </summary>
    public static string? LastingDifference(TestClient client, TestedServer server)
    {
        string? difference = Difference(client.Model, server);
        long start = Stopwatch.GetTimestamp();
        for (int again = 3; difference is not null
            && (again > 0 || (client.FollowsCloud && Stopwatch.GetElapsedTime(start) < Lag)); again--)
        {
            if (again > 0) client.Wait(TimeSpan.FromSeconds(3));
            else client.Sync();
            difference = Difference(client.Model, server);
        }
        return difference;
    }

    /// <summary>Returns the first member that differs; null if there is none.</summary>
    public static string? Difference(GameModelContext model, TestedServer server)
    {
        using var save = new SQLiteConnection(Path.Combine(server.DataFolder, "server/save.sqlite"), SQLiteOpenFlags.ReadOnly);
        var records = save.Query<Record>("SELECT name, json FROM model").ToDictionary(row => row.Name, row => row.Json);
        foreach (var one in model.Models)
        {
            string name = one.GetType().GetCustomAttribute<ModelAttribute>()!.DataName;
            string mine = JsonConvert.SerializeObject(one.Export(), BackendFacade.JsonSerializerSettings);
            if (Difference(Parse(mine), Parse(records.GetValueOrDefault(name, "{}")), name) is { } found) return found;
        }
        return null;
    }

    static JToken Parse(string json)
    {
        var record = JsonConvert.DeserializeObject<JToken>(json,
            new JsonSerializerSettings { DateParseHandling = DateParseHandling.None })!;
        // CollectableFrom means nothing before the job is done. It is set when a train of the previous job is sped up while the next job is
        // already there.
        foreach (var job in record["Jobs"]?.Where(job => (int)job["CurrentArticleAmount"]! < (int)job["RequiredArticle"]!["Amount"]!) ?? [])
            job["CollectableFrom"] = null;
        (record as JObject)?.Remove("JoinedAt");                         // when each side heard of the guild does not matter
        // The order of the jobs means nothing: the guild's and the player's own may arrive in any order.
        if (record["Jobs"] is JArray jobs) record["Jobs"] = new JArray(jobs.OrderBy(job => (string?)job["Id"], StringComparer.Ordinal));
        return record;
    }

    static string? Difference(JToken? game, JToken? server, string path)
    {
        if (game is JObject a && server is JObject b)
            return a.Properties().Select(member => member.Name).Union(b.Properties().Select(member => member.Name))
                .Select(name => Difference(a[name], b[name], $"{path}.{name}")).FirstOrDefault(found => found is not null);
        if (game is JArray one && server is JArray other)
            return one.Count != other.Count ? $"{path}: {Surplus(one, other)} only in the game, {Surplus(other, one)} only on the server"
                : one.Select((item, i) => Difference(item, other[i], $"{path}[{i}]")).FirstOrDefault(found => found is not null);
        return JToken.DeepEquals(game, server) || AreNear(game, server) ? null
            : $"{path}: {game?.ToString(Formatting.None) ?? "nothing"} in the game, {server?.ToString(Formatting.None) ?? "nothing"} on the server";
    }

    static string Surplus(JArray list, JArray other) =>
        new JArray(list.Where(item => !other.Any(twin => JToken.DeepEquals(item, twin)))).ToString(Formatting.None);

    static bool AreNear(JToken? game, JToken? server) =>
        Time(game) is { } a && Time(server) is { } b && Math.Abs((a - b).TotalSeconds) <= TimeTolerance;

    static DateTime? Time(JToken? value) =>
        value?.Type == JTokenType.String && DateTime.TryParse((string?)value, CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal, out var time) ? time : null;

    sealed class Record
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
