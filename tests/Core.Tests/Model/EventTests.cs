/*
 * Checks which events a game keeps when it loads, what their end means for trains that carry their
 * goods, and when calendar days are open. Run builds one event from its end: it starts six days
 * before and expires a day after.
 */
using Hollowmere.Models.Calendars;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Events;

namespace Hollowmere.CoreTests.Model;

public sealed class EventTests
{
    const int Harvest = 25001;

    /// <summary>
    /// With 0 seconds left the event is already over and is dropped on loading. -900000 seconds is
    /// more than ten days ago, well past expiry, and the event still stays because it was
    /// activated.
    /// </summary>
    [Theory]
    [InlineData(1, false, true)]
    [InlineData(0, false, false)]
    [InlineData(-900_000, true, true)]
    public void An_event_that_is_over_stays_only_with_whoever_took_part(int secondsLeft, bool tookPart, bool stays)
    {
        var run = Run(TestGame.Start.AddSeconds(secondsLeft));
        run.ActivatedAt = tookPart ? run.StartsAt : null;

        using var game = TestGame.NewPlayer(("events", new EventsSessionData { Events = [run] }));

        Assert.Equal(stays, game.Model.Get<EventModel>().Export().Events.Count == 1);
    }

    /// <summary>
    /// The load belongs to the event and must be collected, which would hold the train once the
    /// event is gone. The cases cover a train that is back already and one still travelling when
    /// the event is deactivated.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_train_with_goods_of_an_event_that_is_gone_is_free_once_it_is_back(int hoursToTravel)
    {
        var goods = new Article(TestGame.Definitions.Get<ArticleDefinition>()!.First(article => article.EventId == Harvest).Id, 90);
        var route = new TrainRoute
        {
            RouteType = RouteCategory.Destination, DefinitionId = TestGame.Definitions.Get<DestinationDefinition>()![0].Id,
            ArrivalTime = TestGame.Start.AddHours(hoursToTravel),
        };
        var run = Run(TestGame.Start.AddDays(-1));
        run.ActivatedAt = run.StartsAt;
        using var game = TestGame.NewPlayer(
            ("player", new PlayerSessionData { PlayerLevel = 60 }),
            ("events", new EventsSessionData { Events = [run] }),
            ("trains", new TrainsSessionData { Trains = [new(1, 101) { Route = route, TrainLoad = new(goods, requireCollect: true) }] }));
        var trains = game.Model.Get<TrainModel>();

        game.Model.CommandProcessor.Process(new DeactivateEventCommandInput(Harvest));
        game.Pass(TimeSpan.FromHours(hoursToTravel));
        trains.SendArrivedToDepot();

        Assert.True(trains.CanBeDispatched(1, game.Model.ServerTime));
    }

    /// <summary>
    /// The model hides the event from lookups and ignores the activation, but still exports it, so
    /// the session data is not lost while the level is too low.
    /// </summary>
    [Fact]
    public void An_event_does_not_exist_for_a_player_below_its_level()
    {
        using var game = TestGame.NewPlayer(("events", new EventsSessionData { Events = [Run(TestGame.Start.AddDays(1))] }));
        var events = game.Model.Get<EventModel>();

        game.Model.CommandProcessor.Process(new ActivateEventCommandInput(Harvest));

        Assert.Null(events.GetByMarketId("harvest"));
        Assert.False(events.IsValid(Harvest));
        Assert.Null(events.Export().Events.Single().ActivatedAt);
    }

    /// <summary>
    /// Day n is open from (n - 1) * 24 to n * 24 hours, both ends included: day 2 from 24 to 48. A
    /// claimed day stays claimed however late it is, and day 0 has no state.
    /// </summary>
    [Theory]
    [InlineData(0, 0, CalendarDayState.None)]
    [InlineData(1, 500, CalendarDayState.Claimed)]
    [InlineData(2, 23.99, CalendarDayState.Locked)]
    [InlineData(2, 24, CalendarDayState.Unclaimed)]
    [InlineData(2, 48, CalendarDayState.Unclaimed)]
    [InlineData(2, 48.01, CalendarDayState.Missed)]
    public void A_day_of_a_calendar_is_open_for_its_24_hours(int day, double hours, CalendarDayState state)
    {
        var calendar = new CalendarData(TestGame.Definitions.Get<CalendarDefinition>(Harvest), TestGame.Start, claimedDays: [1]);

        Assert.Equal(state, calendar.GetCalendarDayState(day, TestGame.Start.AddHours(hours)));
    }

    static EventSessionData Run(DateTime end) =>
        new() { EventId = Harvest, MarketId = "harvest", StartsAt = end.AddDays(-6), EndsAt = end, ExpiresAt = end.AddDays(1) };
}
