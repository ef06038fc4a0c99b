namespace Hollowmere.ServerTests;

/// <summary>Tests that a player's company is never lost, whatever happens to its save.</summary>
public sealed class DamageTests : IDisposable
{
    const int Restored = 40003;
    const string FaultyGame = "40006";

    static readonly string FindGold = WireClient.Command("Warehouse:AddArticle", """{"ArticleId":3,"Amount":1}""");

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-damage-").FullName;

    public void Dispose() => Leftovers.Sweep(_folder);

    /// <summary>After each damage, the player still has everything, from the save itself or from its copy.</summary>
    [Theory]
    [InlineData(20)]
    [LongData(1000)]
    public void Whatever_happens_to_a_save_the_company_goes_on(int damages)
    {
        int seed = Random.Shared.Next(), told = 0, gold = 0;
        var chance = new Random(seed);
        var vandal = new Vandal(Path.Combine(_folder, "server"), chance);
        string damage = "none";
        for (int i = 0; i <= damages; i++)
        {
            using (var server = new InnerServer(_folder, "--dev"))
            {
                Assert.True(server.IsOpen, damage);
                int code = WireClient.CodeOf(WireClient.Stranger(server).Login());
                Assert.True(code is 0 or Restored, $"{damage}: {code}");
                if (code == Restored) told++;
                var client = new WireClient(server);
                Assert.True(i == 0 || gold == client.Gold(), $"{damage}: {client.Gold()} gold in place of {gold}");
                for (int batch = 1; batch <= 3; batch++)
                {
                    Assert.Equal(0, WireClient.CodeOf(client.PostBatch(batch, FindGold)));
                    if (chance.Next(12) == 0) vandal.TakeAway();
                }
                gold = client.Gold();
            }
            if (i == damages) break;
            if (chance.Next(5) == 0)
            {
                vandal.BreakCode(() =>
                {
                    using var server = new InnerServer(_folder);
                    Assert.Contains(FaultyGame, Assert.ThrowsAny<Exception>(() => new WireClient(server)).Message);
                });
                new InnerServer(_folder).Dispose();                      // the next, repaired version makes copies that can be read
            }
            damage = $"seed {seed}, {i}: {vandal.Damage()}{vandal.Litter()}";
            if (i % 10 == 9) vandal.Interrupt();
        }
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{damages} damages ({string.Join(", ", vandal.Done.Select(kind => $"{kind.Value} x {kind.Key}"))}), "
            + $"seed {seed}: {told} times the game went on from its copy and said so; nothing was lost");
    }

    [Fact]
    public void What_a_disk_forgets_while_somebody_plays_is_still_in_memory()
    {
        int gold;
        using (var server = new InnerServer(_folder, "--dev"))
        {
            var client = new WireClient(server);
            gold = client.Gold();
            using (var file = new FileStream(
                Path.Combine(_folder, "server/save.sqlite"), FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
            {
                file.Position = file.Length / 4;
                file.Write(new byte[file.Length / 2]);
            }
            Assert.Equal(0, WireClient.CodeOf(client.PostBatch(1, FindGold)));
            client.Send(HttpMethod.Get, "initial_data", null);
            Assert.True(server.WantsToEnd);
        }
        using var next = new InnerServer(_folder, "--dev");
        Assert.Equal(Restored, WireClient.CodeOf(WireClient.Stranger(next).Login()));
        Assert.Equal(gold + 1, new WireClient(next).Gold());
    }
}
