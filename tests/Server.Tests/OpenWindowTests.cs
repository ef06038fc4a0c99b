using Hollowmere.Models.Competitions;
using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Events;
using Hollowmere.Models.Prestige;
using Hollowmere.Models.Seasons;
using Hollowmere.Models.Session;

namespace Hollowmere.ServerTests;

/// <summary>Compares a game that is never closed with one that is restarted before each look at it.</summary>
public sealed class OpenWindowTests : IDisposable
{
    static readonly TimeSpan Step = TimeSpan.FromHours(8);

    readonly Game _open = new(), _fresh = new();

    [Fact]
    public void A_month_with_the_window_open_shows_all_that_a_fresh_start_shows()
    {
        var seen = new HashSet<string>();
        foreach (var game in new[] { _open, _fresh }) game.Client.Wait(TimeSpan.FromHours(1));   // so that nothing ends during a look
        for (int step = 0; step < 31 * 3; step++)
        {
            _open.Client.Wait(Step);
            _open.Client.Sync();                                                         // the first answer only tells the time
            if (_open.Client.Model.Get<GameModel>().IsOutdated) _open.Restart();         // the game restarts when nobody plays
            _fresh.Client.Wait(Step);
            _fresh.Restart();
            var (open, fresh) = (_open.Shown(), _fresh.Shown());
            Assert.Equal(fresh, open);
            Assert.False(_open.Client.Model.Get<GameModel>().IsOutdated, $"it would start for ever: {string.Join(", ", open)}");
            seen.UnionWith(open);
        }
        Assert.InRange(seen.Count(name => name.StartsWith("gift")), 30, 32);
        Assert.True(seen.Count(name => name.StartsWith("event 10003")) >= 4, string.Join(", ", seen));
    }

    public void Dispose()
    {
        _open.Dispose();
        _fresh.Dispose();
    }

    sealed class Game : IDisposable
    {
        readonly InnerServer _server =
            new(null, "--test-clock", $"--player={Path.Combine(AppContext.BaseDirectory, "Players/veteran.json")}");

        public Game() => Restart();

        public TestClient Client { get; private set; } = null!;

        public void Restart()
        {
            Client?.Dispose();
            Client = new();
            Client.Start(_server);
            if (Client.Model.Get<SeasonModel>().Current is { } season && !season.IsActivated())
                Client.Do(new ActivateSeasonInput(season.Id));
            Client.Sync();
        }

        /// <summary>Returns what is running on the calendar, and the gift of the day, which is claimed at once.</summary>
        public List<string> Shown()
        {
            var (now, model) = (Client.ServerTime, Client.Model);
            List<EventData> events = [];
            model.Get<EventModel>().GetEvents(events, data => data.Activity.IsVisible(now));
            List<string> shown =
            [
                .. events.Select(data => $"event {data.UniqueId}"),
                .. model.Get<CompetitionModel>().All.Where(one => one.Activity.IsVisible(now))
                    .Select(one => $"competition {one.Name} {Day(one)}"),
                .. model.Get<PrestigeModel>().Export().Prestiges.Select(one => $"prestige {one.DefinitionId}"),
                $"season {model.Get<SeasonModel>().Current?.UniqueId} phase {model.Get<SeasonModel>().CurrentPhase?.Id}",
            ];
            if (model.Get<DailyRewardModel>().GetData() is { } gift && gift.IsValid(now))
            {
                shown.Add($"gift {now:d} {gift.Day}");
                Client.Do(new ClaimDailyRewardInput());
                Client.Sync();
            }
            shown.Sort(StringComparer.Ordinal);
            return shown;
        }

        /// <summary>
        /// Returns the day on which a competition starts. Half an hour is added, since the calendars of two players begin some seconds
        /// apart.
        /// </summary>
        static string Day(CompetitionData one) => one.Activity.StartsAt.AddMinutes(30).ToString("d");

        public void Dispose()
        {
            Client.Dispose();
            _server.Dispose();
        }
    }
}
