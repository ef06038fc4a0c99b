/*
 * Checks that a save stays playable when it names ids that the content lacks, and that what
 * belongs to them comes back once the id is known. The tests share one pattern: a server creates
 * the save in _folder and ends, the test edits the JSON in the database, and another server opens
 * the same folder and is questioned through WireClient. Each server therefore has a using scope
 * that closes before the next edit. Unknown content is simulated by writing Nothing over an id,
 * and its return by replacing that number in the table vanished.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>Tests saves that name things which a new version of the content no longer has.</summary>
public sealed class UnknownContentTests : IDisposable
{
    /// <summary>
    /// Must not be the id of any row in the content, or the tests would check nothing.
    /// </summary>
    const int Nothing = 98765;

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-vanished-").FullName;

    public void Dispose() => Leftovers.Sweep(_folder);

    /// <summary>Each number in the save may be the id of a row.</summary>
    [Theory]
    [InlineData(8)]
    [LongData(10_000)]
    public void Whatever_is_gone_the_company_starts(int most)
    {
        string veteran = Path.Combine(AppContext.BaseDirectory, "Players/veteran.json");
        // Creating the client logs in, starts the game and loads its data; only the save that this
        // leaves behind is needed.
        using (var server = new InnerServer(_folder, "--dev", $"--player={veteran}")) _ = new WireClient(server);
        // Without its digits, a path such as Trains[0].Level equals Trains[1].Level, so a record
        // contributes one number for each kind of place instead of one for each list entry.
        var records = Models(save => save.Query<Record>("SELECT name, json FROM model"));
        (Record Record, JValue Number)[] numbers =
        [
            .. from record in records
               from value in JObject.Parse(record.Json).Descendants().OfType<JValue>()
               where value.Type == JTokenType.Integer
               group value by (record, Regex.Replace(value.Path, "[0-9]+", "")) into alike
               select (alike.Key.record, alike.First()),
        ];
        // The short run takes only eight numbers, so shuffling lets repeated runs cover different
        // ones.
        Random.Shared.Shuffle(numbers);
        Assert.All(numbers.Take(most), one =>
        {
            one.Number.Value = (long)Nothing;
            Write(one.Record.Name, one.Number.Root.ToString(Formatting.None));
            using (var server = new InnerServer(_folder, "--dev"))
            {
                Assert.True(server.IsOpen, one.Number.Path);
                // A stranger is used because the public constructor would itself fail on a refused
                // login. The path stands on both sides only to show up in the failure message.
                Assert.Equal((0, one.Number.Path), (WireClient.CodeOf(WireClient.Stranger(server).Login()), one.Number.Path));
            }
            // Puts the untouched text back, so that the next round does not start with this record
            // damaged.
            Write(one.Record.Name, one.Record.Json);
        });
    }

    /// <summary>Otherwise the first two trains could never be unloaded, and the track would never release the third.</summary>
    [Fact]
    public void Trains_that_were_out_for_what_is_gone_are_free_again()
    {
        // The first start creates the rows, which Write can only update, not insert.
        using (var server = new InnerServer(_folder, "--dev")) _ = new WireClient(server);
        // Train 1 is on its way to a missing destination, train 2 carries a missing article, and
        // train 3 is itself of a missing kind but stands on a track that exists.
        Write("trains", $$$"""
            { "Trains": [
              { "InstanceId": 1, "DefinitionId": 101, "Level": 1, "Route": { "RouteType": "destination", "DefinitionId": {{{Nothing}}} } },
              { "InstanceId": 2, "DefinitionId": 101, "Level": 1, "TrainLoad": { "Id": {{{Nothing}}}, "Amount": 5, "RequireCollect": true } },
              { "InstanceId": 3, "DefinitionId": {{{Nothing}}}, "Level": 1, "Route": { "RouteType": "logistics_track", "DefinitionId": 1 } }] }
            """);
        Write("logistics_tracks", """{ "Tracks": [{ "Id": 1, "Slots": [{ "Slot": 1, "TrainId": 3 }] }] }""");
        using (var server = new InnerServer(_folder, "--dev"))
        {
            var client = new WireClient(server);
            // A load that is absent and one with amount 0 both count as unloaded.
            Assert.All(client.Record("trains")["Trains"]!, train =>
                Assert.Equal((null, 0), ((string?)train.SelectToken("Route.RouteType"), (int?)train.SelectToken("TrainLoad.Amount") ?? 0)));
            Assert.Empty(client.Record("logistics_tracks").SelectTokens("Tracks[*].Slots[*]"));
        }
    }

    /// <summary>A row may have been taken out by mistake, or the save have been opened by an older game.</summary>
    [Theory]
    [InlineData("trains", "Trains", "DefinitionId")]
    [InlineData("factories", "Factories", "DefinitionId")]
    [InlineData("destinations", "Destinations", "DefinitionId")]
    [InlineData("city_loop", "Buildings", "DefinitionId")]
    [InlineData("warehouse", "Articles", "Id")]
    public void What_the_player_owns_waits_until_the_content_knows_it_again(string name, string list, string id)
    {
        string veteran = Path.Combine(AppContext.BaseDirectory, "Players/veteran.json");
        JToken Start()
        {
            // The server ends when this returns, so the save can be edited between two calls.
            using var server = new InnerServer(_folder, "--dev", $"--player={veteran}");
            return new WireClient(server).Record(name);
        }
        // Sorted, so that an entry may return at another place in the list. A field that an entry
        // lacks becomes empty text, which lets one format serve all five lists.
        string[] Owned(JToken record) =>
            [.. record[list]!.Select(one => $"{one[id]} {one["InstanceId"]} {one["Level"]} {one["Amount"]}").Order()];

        var record = Start();
        string[] owned = Owned(record);
        var (one, known) = (record[list]![1]!, (int)record[list]![1]![id]!);
        // Changes the entry inside record, which is then written whole; owned was built before and
        // keeps the old id.
        one[id] = Nothing;
        Write(name, record.ToString(Formatting.None));
        // Just the one entry may be missing: the others must not suffer from it.
        Assert.Equal(owned.Length - 1, Owned(Start()).Length);
        // The plus only joins both statements into one expression with a result, which nobody
        // uses.
        Models(save => save.Execute("UPDATE vanished SET seal = NULL, json = replace(json, ?, ?)", $"{Nothing}", $"{known}")
            + save.Execute("DELETE FROM whole"));
        Assert.Equal(owned, Owned(Start()));
    }

    /// <summary>What was delivered to the job is not lost.</summary>
    [Fact]
    public void A_job_waits_with_its_place()
    {
        const int Closed = 201;                                          // not open to a new player yet
        string[] Start()
        {
            using var server = new InnerServer(_folder, "--dev");
            // Filtered by id, so that other jobs the server may offer do not matter.
            return [.. new WireClient(server).Record("jobs")["Jobs"]!.Where(job => (string?)job["Id"] == "begun")
                .Select(job => $"{job["JobLocationId"]}: {job["CurrentArticleAmount"]}")];
        }

        Start();
        Write("jobs", $$$"""
            { "Jobs": [{ "Id": "begun", "JobLocationId": {{{Nothing}}}, "JobType": 1, "RequiredArticle": { "Id": 101, "Amount": 30 }, "CurrentArticleAmount": 20 }] }
            """);
        // While its place is unknown the job must not be shown, though 20 of its 30 articles are
        // delivered.
        Assert.Empty(Start());
        Models(save => save.Execute("UPDATE vanished SET seal = NULL, json = replace(json, ?, ?)", $"{Nothing}", $"{Closed}")
            + save.Execute("DELETE FROM whole"));
        // With 98765 replaced by 201, the job must return as "201: 20", its delivered amount
        // intact.
        Assert.Equal([$"{Closed}: 20"], Start());
    }

    /// <summary>
    /// Text, seal and whole are changed together, as Vandal.BreakCode does, and only while no
    /// server has the save open.
    /// </summary>
    void Write(string name, string json) => Models(save =>
    {
        save.Execute("UPDATE model SET json = ?, seal = NULL WHERE name = ?", json, name);
        return save.Execute("DELETE FROM whole");
    });

    /// <summary>
    /// Opens the save for a single piece of work and closes it again, so the result must not depend
    /// on the connection any more.
    /// </summary>
    T Models<T>(Func<SQLiteConnection, T> work)
    {
        using var save = new SQLiteConnection(Path.Combine(_folder, "server/save.sqlite"));
        return work(save);
    }

    sealed class Record
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
