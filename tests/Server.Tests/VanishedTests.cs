/*
 * Checks that the server still opens a save, and lets the player log in, after numbers in it were
 * replaced by an id that the content lacks. A first server creates the save from a veteran player
 * and ends; then each round edits a record in the database, starts a server on the same folder and
 * puts the record back.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>A save that names what a new version of the content has no longer.</summary>
public sealed class VanishedTests : IDisposable
{
    const int Nothing = 98765;

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-vanished-").FullName;

    public void Dispose() => Leftovers.Sweep(_folder);

    /// <summary>Each number of the save may be a row's.</summary>
    [Theory]
    [InlineData(8)]
    [LongData(10_000)]
    public void Whatever_is_gone_the_company_starts(int most)
    {
        string veteran = Path.Combine(AppContext.BaseDirectory, "Players/veteran.json");
        using (var server = new InnerServer(_folder, player: veteran)) _ = new WireClient(server);
        // Numbers are grouped by record and by path without digits, so Trains[0].Level and
        // Trains[7].Level count as one place and only the first is tried.
        var records = Models(save => save.Query<Record>("SELECT name, json FROM model"));
        (Record Record, JValue Number)[] numbers =
        [
            .. from record in records
               from value in JObject.Parse(record.Json).Descendants().OfType<JValue>()
               where value.Type == JTokenType.Integer
               group value by (record, Regex.Replace(value.Path, "[0-9]+", "")) into alike
               select (alike.Key.record, alike.First()),
        ];
        Random.Shared.Shuffle(numbers);
        Assert.All(numbers.Take(most), one =>
        {
            // Root leads from the number back to its record, which is stored as a whole.
            one.Number.Value = (long)Nothing;
            Write(one.Record.Name, one.Number.Root.ToString(Formatting.None));
            using (var server = new InnerServer(_folder))
            {
                Assert.True(server.IsOpen, one.Number.Path);
                // CodeOf gives 0 for a good answer; the path is compared with itself only so that
                // a failure names the number.
                Assert.Equal((0, one.Number.Path), (WireClient.CodeOf(WireClient.Stranger(server).Login()), one.Number.Path));
            }
            Write(one.Record.Name, one.Record.Json);
        });
    }

    void Write(string name, string json) => Models(save =>
    {
        save.Execute("UPDATE model SET json = ?, seal = NULL WHERE name = ?", json, name);
        return save.Execute("DELETE FROM whole");
    });

    /// <summary>
    /// The connection is closed before a server starts, so work has to return finished results.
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
