using Hollowmere.Models.Competitions;
using Hollowmere.Models.Events;

namespace Hollowmere.ServerTests;

/// <summary>While the player is away, one thing after another ends. Tests that each pays as if the player had been there.</summary>
public sealed class AbsenceTests : IDisposable
{
    const int Days = 36, BetweenVisits = 3;

    readonly InnerServer _often = Create(), _once = Create();

    public void Dispose()
    {
        _often.Dispose();
        _once.Dispose();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void Who_sleeps_through_everything_is_paid_like_who_looks_in_now_and_then(int firstDay)
    {
        Pass(_often, firstDay);
        using (var client = Start(_often)) Work(client);
        string Files(InnerServer server) => Path.Combine(server.DataFolder, "server");
        _often.KillAndStart(() => _once.KillAndStart(() =>
        {
            Directory.Delete(Files(_once), recursive: true);
            InnerServer.Copy(Files(_often), Files(_once));
        }));

        for (int day = 0; day < Days; day += BetweenVisits) Pass(_often, BetweenVisits);
        Pass(_once, Days);
        Assert.Equal(Purse(_often), Purse(_once));
    }

    static InnerServer Create() =>
        new(null, "--test-clock", $"--player={Path.Combine(AppContext.BaseDirectory, "Players/veteran.json")}");

    static TestClient Start(InnerServer server)
    {
        var client = new TestClient();
        client.Start(server);
        client.Sync();
        return client;
    }

    static void Pass(InnerServer server, int days)
    {
        using (Start(server)) TestClient.MoveClock(server, TimeSpan.FromDays(days));
        Start(server).Dispose();
    }

    /// <summary>Takes part in everything that there is, and leaves all winnings unclaimed.</summary>
    static void Work(TestClient client)
    {
        client.PlayFor("guild-9");
        List<EventData> events = [];
        client.Model.Get<EventModel>().GetEvents(events);
        foreach (var timed in events)
        {
            client.Try(new InitializeEventInput(timed.Id));
            client.Try(new ActivateEventCommandInput(timed.Id));
        }
        client.Sync();
        foreach (var competition in client.Model.Get<CompetitionModel>().All.ToList())
            client.Ask(new StartCompetitionInput(competition.Id));
        new SensiblePlayer(client) { CollectsTasks = false }.Visit(TimeSpan.FromMinutes(60));
        client.Sync();
    }

    /// <summary>Returns all that the player owns, including the gifts that wait.</summary>
    static List<string> Purse(InnerServer server)
    {
        using var client = Start(server);
        return
        [
            .. client.Model.Get<GiftModel>().Export().Gifts.SelectMany(gift => gift.Reward)
                .Concat(client.Model.Get<WarehouseModel>().Export().Articles.Select(article => (Item)article))
                .GroupBy(item => (item.Id, item.Value), (kind, items) => $"{kind.Id} {kind.Value}: {items.Sum(item => item.Amount)}")
                .Order(StringComparer.Ordinal),
        ];
    }
}
