using Hollowmere.Models.Communities;
using Hollowmere.Models.Events;

namespace Hollowmere.ServerTests;

/// <summary>Tests that a player reaches the last reward of an event just about when the event ends.</summary>
public sealed class EventPaceTests
{
    const int Harvest = 25001, Cup = 26001, AllDays = 1000;

    [Theory]
    [InlineData(Harvest, 1, 0.13, 0.45)]                                 // one of six days, which should bring hardly less than a sixth
    [LongData(Harvest, AllDays, 0.8, 1.25)]
    [LongData(25002, AllDays, 0.8, 1.25)]
    [LongData(25003, AllDays, 0.8, 1.25)]
    [LongData(Cup, AllDays, 0.8, 1.25)]
    public void Who_plays_five_times_a_day_reaches_the_last_reward_when_the_event_ends(int id, int days, double least, double most)
    {
        using var server =
            new InnerServer(null, "--test-clock", $"--player={Path.Combine(AppContext.BaseDirectory, "Players/veteran.json")}");
        using var client = new TestClient();
        client.Start(server);
        while (client.Model.Get<EventModel>().Get(id)?.Activity.IsPlayable(client.ServerTime) != true)
        {
            client.Wait(TimeSpan.FromHours(6));
            client.Sync();
        }
        client.Do(new InitializeEventInput(id));
        if (id == Cup) client.Do(new ActivateEventForTeamCommandInput(id, 1, 1));
        else client.Do(new ActivateEventCommandInput(id));

        var data = client.Model.Get<EventModel>().Get(id)!;
        MilestoneData Track() => client.Model.Get<MilestoneModel>().ById(data.RewardPasses.FreeId)!;
        var player = new SensiblePlayer(client) { Event = id };
        for (; days > 0 && data.Activity.IsPlayable(client.ServerTime); days--)
        {
            foreach (double pause in new[] { 0, 3, 3.5, 3.5, 3.5 })
            {
                player.Leave(TimeSpan.FromHours(pause));
                player.Visit(TimeSpan.FromMinutes(10));
            }
            TestContext.Current.TestOutputHelper!.WriteLine($"{client.ServerTime:d}: {Track().Progress}");
            player.Leave(TimeSpan.FromHours(9.7));
        }

        var met = player.Diary.Work.Where(kind => kind.Value > 0).Select(kind => $"{kind.Key} {kind.Value}")
            .Concat(player.Diary.New.Where(goal => goal.StartsWith("train ", StringComparison.Ordinal)));
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join(", ", met));
        int last = Track().RewardDefinitions[^1].MarkAmount;
        Assert.InRange(Track().Progress, last * least, last * most);
    }
}
