namespace Hollowmere.ServerTests;

/// <summary>Tests that the game and its server have the same models, whatever the player does.</summary>
public sealed class EqualityTests
{
    [Theory]
    [InlineData(1, 500, null)]
    [InlineData(3, 500, "veteran")]                                      // with events, seasons, competitions and minigames
    [LongData(2, 10_000, null)]
    [LongData(4, 10_000, "veteran")]
    public void After_every_batch_both_ends_are_equal(int seed, int commands, string? savedPlayer)
    {
        string[] begin = savedPlayer is null ? [] : [$"--player={AppContext.BaseDirectory}/Players/{savedPlayer}.json"];
        using var server = new InnerServer(null, ["--dev", "--test-clock", .. begin]);
        using var client = new TestClient { IsDevelopment = true };      // a player who may create goods sees more of the game
        client.Start(server);
        // The beginner goes on while an answer is on its way. The veteran waits for it, and makes more guesses to find rare commands.
        bool isThorough = savedPlayer is not null;
        var player = new RandomPlayer(client, seed) { Guesses = isThorough ? 40 : 1 };
        var chance = new Random(seed);
        for (int done = 0; done < commands;)
        {
            var batch = new List<string>();
            for (int tries = 0; tries < 200 && batch.Count < 20 && !(isThorough && client.AwaitsAnswer); tries++)
                if (player.Act()) batch.Add(player.Last);
            done += batch.Count;
            if (chance.Next(2) == 0) client.Wait(TimeSpan.FromSeconds(Math.Pow(10, chance.NextDouble() * 5)));
            else client.Sync();
            string said = $"after {done} commands, the last {string.Join(", ", batch)}";
            Assert.True(client.Refusals.Count == 0, $"{server.Refused()} {said}");
            string? difference = Exports.LastingDifference(client, server);
            Assert.True(difference is null, $"{difference} {said}");
        }
        TestContext.Current.TestOutputHelper!.WriteLine($"{commands} commands, equal after every batch: "
            + string.Join(", ", player.Done.Select(one => $"{one.Key} {one.Value}")) + $". Never: {string.Join(", ", player.Never)}");
    }
}
