using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>What the game and its server know of the same player, held side by side.</summary>
static class Exports
{
    /// <summary>Seconds: the game counts fractions, what it sends has none.</summary>
    const double Blur = 2;

    /// <summary>A guild's jobs come by a line of their own, which may be so much behind the answers.</summary>
    static readonly TimeSpan Lag = TimeSpan.FromMinutes(3);

    /// <summary>Tells the whole difference: it says who has not heard of what.</summary>
    public static void Agree(TestClient client, TestedServer server)
    {
        string? difference = LastingDifference(client, server);
        Assert.True(difference is null, difference);
    }

    /// <summary>As below, but for what comes due within a second: one end may see it first. Meanwhile something else may.</summary>
    public static string? LastingDifference(TestClient client, TestedServer server)
    {
        string? difference = Difference(client.Model, server);
        long start = Stopwatch.GetTimestamp();
        for (int again = 3; difference is not null && (again > 0 || (client.FollowsCloud && Stopwatch.GetElapsedTime(start) < Lag)); again--)
        {
            if (again > 0) client.Wait(TimeSpan.FromSeconds(3));
            else client.Sync();
            difference = Difference(client.Model, server);
        }
        return difference;
    }

    /// <summary>The first member that differs, or null.</summary>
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
        // Means nothing before the job is done. A train of the last job that is sped up sets it, if the next job is there already.
        foreach (var job in record["Jobs"]?.Where(job => (int)job["CurrentArticleAmount"]! < (int)job["RequiredArticle"]!["Amount"]!) ?? [])
            job["CollectableFrom"] = null;
        (record as JObject)?.Remove("JoinedAt");                         // nobody reads when either end has heard of the guild
        // Their order means nothing: the guild's and the player's own arrive as they may.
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
        Time(game) is { } a && Time(server) is { } b && Math.Abs((a - b).TotalSeconds) <= Blur;

    static DateTime? Time(JToken? value) =>
        value?.Type == JTokenType.String && DateTime.TryParse((string?)value, CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal, out var time) ? time : null;

    sealed class Record
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
