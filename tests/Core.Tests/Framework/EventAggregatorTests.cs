/*
 * Describes the order in which handlers hear an event, what changes during a delivery bring about,
 * and how queued events are drained. The handlers write words into _heard, and the tests compare
 * that list with the expected order. Trigger delivers at once, whereas TriggerAsync only queues
 * until DispatchAsyncEvents is called. xUnit creates the class anew for each test, so no handler
 * survives into the next.
 */
namespace Hollowmere.CoreTests;

public sealed class EventAggregatorTests
{
    interface IArrival : IEvent;
    record struct TrainArrived(int Train) : IArrival;
    record struct Whistled : IEvent;

    readonly EventAggregator _events = new();
    readonly List<string> _heard = [];

    /// <summary>
    /// Each call makes a new delegate, so a test that wants to unregister a handler must keep the
    /// one it registered.
    /// </summary>
    EventHandler<TrainArrived> Say(string word) => _ => _heard.Add(word);

    [Fact]
    public void Handlers_hear_an_event_by_order_then_those_of_its_interfaces()
    {
        // Registered in the reverse of the expected order, so that the result cannot come from the
        // order of registration. A handler without a given order stands between -1 and 1.
        _events.Register<IEvent>(_ => _heard.Add("any"));
        _events.Register<IArrival>(_ => _heard.Add("arrival"));
        _events.Register(Say("normal"));
        _events.Register(Say("late"), 1);
        _events.Register(Say("early"), -1);
        _events.Trigger(new TrainArrived(1));
        Assert.Equal(["early", "normal", "late", "arrival", "any"], _heard);
        _heard.Clear();
        // The variable's type is just IEvent, but the handlers are chosen by the event's type at
        // run time.
        IEvent boxed = new TrainArrived(1);
        _events.Trigger(boxed);
        Assert.Equal(["early", "normal", "late", "arrival", "any"], _heard);
    }

    [Fact]
    public void A_handler_is_registered_once_and_a_once_handler_called_once_even_if_it_fails_or_triggers_again()
    {
        int calls = 0, failures = 0;
        // Triggers the same event from within. It ends only because a once handler is taken out
        // before it is called; otherwise this would recurse without end.
        EventHandler<TrainArrived> again = e => { calls++; _events.Trigger(e); };
        EventHandler<TrainArrived> failing = _ => { failures++; throw new InvalidOperationException(); };
        _events.RegisterOnce(again);
        _events.Register(again);                                         // the handler is still called only once
        _events.RegisterOnce(failing);
        _events.Register(Say("after"));
        // The failing handler does not stop the others, and its exception does not reach this
        // call.
        _events.Trigger(new TrainArrived(1));
        _events.Trigger(new TrainArrived(2));
        Assert.Equal((1, 1), (calls, failures));
        // Three deliveries: the first event, the one triggered from within it and the second
        // event.
        Assert.Equal(3, _heard.Count);
    }

    [Fact]
    public void Changes_during_a_delivery_count_from_the_next_event_on()
    {
        EventHandler<TrainArrived> leaving = Say("leaving"), joining = Say("joining"), fleeting = Say("fleeting");
        // During the first event leaving is still called and joining is not yet; fleeting comes
        // and goes unheard. During the second event joining is registered again, which does not
        // make it heard twice.
        _events.Register<TrainArrived>(_ =>
        {
            _events.Unregister(leaving);
            _events.Register(joining);
            _events.Register(fleeting);
            _events.Unregister(fleeting);
        });
        _events.Register(leaving);
        _events.Trigger(new TrainArrived(1));
        Assert.Equal(["leaving"], _heard);
        _events.Trigger(new TrainArrived(2));
        Assert.Equal(["leaving", "joining"], _heard);
    }

    [Fact]
    public void A_later_order_that_is_known_hears_the_current_event_an_earlier_one_the_next()
    {
        _events.Register(Say("first"), -1);
        _events.Register(Say("last"), 1);
        // Runs between the orders -1 and 1. Order -1 is over by then, so its new handler waits for
        // the next event, while order 1 is still to come and takes its new handler along.
        _events.RegisterOnce<TrainArrived>(_ =>
        {
            _events.Register(Say("new first"), -1);
            _events.Register(Say("new last"), 1);
        });
        _events.Trigger(new TrainArrived(1));
        Assert.Equal(["first", "last", "new last"], _heard);
        _events.Trigger(new TrainArrived(2));
        Assert.Equal(["first", "new first", "last", "new last"], _heard[3..]);
    }

    [Fact]
    public void A_type_known_only_at_run_time_is_heard_once()
    {
        Action action = () => _heard.Add("arrived");
        EventReflectionUtils.RegisterOnce(_events, typeof(TrainArrived), action);
        // One action registered twice and two events give two calls; two lasting handlers would
        // give four.
        EventReflectionUtils.RegisterOnce(_events, typeof(TrainArrived), action);
        // Without an aggregator nothing happens, and nothing is thrown.
        EventReflectionUtils.RegisterOnce(null, typeof(TrainArrived), action);
        _events.Trigger(new TrainArrived(1));
        _events.Trigger(new TrainArrived(2));
        Assert.Equal(["arrived", "arrived"], _heard);
        // A string is no event, so the type is refused at registration.
        Assert.ThrowsAny<ArgumentException>(() => EventReflectionUtils.RegisterOnce(_events, typeof(string), action));
    }

    [Fact]
    public void Queued_events_and_those_queued_by_their_handlers_come_in_one_drain()
    {
        _events.Register<Whistled>(_ => _heard.Add("whistle"));
        // The whistle joins the end of the queue, so both trains come first. The drain goes on
        // until the queue is empty and therefore includes it.
        _events.Register<TrainArrived>(_ => { _heard.Add("train"); _events.TriggerAsync(new Whistled()); });
        _events.TriggerAsync(new TrainArrived(1));
        _events.TriggerAsync(new TrainArrived(2));
        Assert.Empty(_heard);
        _events.DispatchAsyncEvents();
        Assert.Equal(["train", "train", "whistle", "whistle"], _heard);
    }

    [Fact]
    public void A_queued_nothing_ends_the_drain_and_the_rest_stays()
    {
        _events.Register(Say("train"));
        // Null is accepted into the queue and only fails when its turn comes.
        _events.TriggerAsync(null);
        _events.TriggerAsync(new TrainArrived(1));
        Assert.Equal("Event trigger argument is null", Assert.Throws<NullReferenceException>(_events.DispatchAsyncEvents).Message);
        Assert.Empty(_heard);
        // The null left the queue when it failed, so a second call goes on with the train behind
        // it.
        _events.DispatchAsyncEvents();
        Assert.Equal(["train"], _heard);
    }

    [Fact]
    public void Ten_thousand_events_to_ten_handlers_allocate_nothing()
    {
        int sum = 0;
        for (int i = 0; i < 10; i++)
        {
            // A copy for each handler: the closures share the loop's own variable and would all
            // see 10 in the end.
            int weight = i;
            _events.Register<TrainArrived>(e => sum += e.Train * weight);
        }
        // Runs before the measurement, so that one-time allocations are not counted.
        for (int i = 0; i < 100; i++) _events.Trigger(new TrainArrived(1));
        Assert.Equal(0, Garbage.Of(() =>
        {
            sum = 0;
            for (int i = 0; i < 10_000; i++) _events.Trigger(new TrainArrived(1));
        }));
        // The weights 0 to 9 add up to 45 per event, which proves that all ten handlers ran each
        // time. The sum is reset inside the measured action, so the events before it do not count.
        Assert.Equal(10_000 * 45, sum);
    }
}
