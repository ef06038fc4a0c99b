/*
 * Sends one server process a repeatable stream of spoilt requests, then compares its stored models
 * with a snapshot taken before and has it run one valid batch. Spoil and the choice of routes draw
 * from the same seeded generator, so an added or removed draw changes the whole stream after it.
 * The server is a class fixture, so the short and the long case share its database.
 */
using System.Text;

namespace Hollowmere.ServerTests;

/// <summary>Tests that malformed requests neither end the server nor change the company.</summary>
[TestClass(DisableParallelization = true)]
public sealed class NonsenseTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    static readonly string[] Routes = ["login", "start_game", "commands/batch", "commands/single", "account/device", "logs", "events/x",
        "endpoints", "definitions/../../server/save.sqlite", "page/eula/%2e%2e"];
    static readonly string[] Values = ["null", "-1", "99999999999999999999", "1e400", "\"\"", "[]", "{}", "true",
        "\"9999-99-99T99:99:99Z\"", "\"'; DROP TABLE player; --\"", "[[[[[[[[]]]]]]]]"];

    [Theory]
    [InlineData(500)]
    [LongData(10_000)]
    public void Malformed_requests_change_nothing(int requests)
    {
        var client = new WireClient(server);
        client.PostBatch(1, WireClient.Command("Game:Heartbeat", "{}"));
        string before = Models();
        var chance = new Random(3);
        for (int number = 0; number < requests; number++)
        {
            // Batches get about 55 % of the requests: half outright, and one in ten of the other
            // half by way of Routes.
            string route = chance.Next(2) == 0 ? "commands/batch" : Routes[chance.Next(Routes.Length)];
            client.Send(chance.Next(20) == 0 ? HttpMethod.Get : HttpMethod.Post, route, Spoil(route, chance));
        }
        Assert.Equal(before, Models());
        Assert.True((bool?)client.PostBatch(NextBatch(), WireClient.Command("Game:Heartbeat", "{}"))["Success"]);
        TestContext.Current.TestOutputHelper!.WriteLine($"{requests} malformed requests: no crash, no change");
    }

    /// <summary>Returns a request that the game could send, with a few random changes. Its commands name nothing that exists.</summary>
    static byte[] Spoil(string route, Random chance)
    {
        string[] commands = ["Train:Unload", "Job:Collect", "Contract:Accept", "Map:Spot:Resolve", "Warehouse:RemoveArticle",
            "Factory:CancelProductOrder", "Game:Heartbeat", "No:Such"];
        string text = route == "login"
            ? """{"LoginType":"remember_me_token","Identity":"nobody"}"""
            : WireClient.Body(chance.Next(-1, 5), Enumerable.Range(0, chance.Next(4)).Select(_ =>
                WireClient.Command(commands[chance.Next(commands.Length)], $$"""{"TrainId":-5,"JobLocationId":-5,"ContractListId":-5,"Slot":-5,"MapId":"none","ArticleId":-5,"Amount":{{Values[chance.Next(Values.Length)]}}}""")));
        // A login splits into four pieces, so 1 to 3 are valid indexes. Piece 3 is "nobody" with
        // the closing brace, so replacing it also leaves the object unclosed.
        if (chance.Next(3) == 0) text = text.Replace(text.Split(':', ',')[chance.Next(1, 4)], Values[chance.Next(Values.Length)]);
        if (chance.Next(3) == 0) text = text[..chance.Next(text.Length)];
        byte[] body = Encoding.UTF8.GetBytes(text);
        // An empty body, possible when the cut above falls at 0, has no byte to change, and
        // indexing it would throw.
        for (int flips = chance.Next(3); flips > 0 && body.Length > 0; flips--) body[chance.Next(body.Length)] = (byte)chance.Next(256);
        return body;
    }

    string Models() => string.Join('\n', server.Query("SELECT name || json FROM model ORDER BY player, name"));

    /// <summary>
    /// Read from the database, because a spoilt batch, numbered from -1 to 4, may have been
    /// counted. Single demands exactly one open session.
    /// </summary>
    int NextBatch() => 1 + int.Parse(server.Query("SELECT last_batch || '' FROM session WHERE ended = 0").Single());
}
