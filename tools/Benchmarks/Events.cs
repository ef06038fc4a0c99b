/*
 * Measures how much the event aggregator adds to calling handlers directly, by sending the same
 * 10,000 events to the same ten delegates both ways.
 */
namespace Hollowmere.Benchmarks;

public sealed class Events : Topic
{
    const int Triggered = 10_000;
    const int Handlers = 10;

    readonly record struct Whistled(int Loudness) : IEvent;

    readonly EventAggregator _aggregator = new();
    readonly EventHandler<Whistled>[] _handlers;

    public long Heard { get; private set; }

    public Events()
    {
        // The weights 1 to 10 add 55 times the loudness per event, about 2.7 billion a run, which
        // is why Heard is a long.
        _handlers = [.. Enumerable.Range(1, Handlers).Select<int, EventHandler<Whistled>>(weight => e => Heard += e.Loudness * weight)];
        foreach (var handler in _handlers) _aggregator.Register(handler);
    }

    public override void Measure()
    {
        Ratio("10,000 events to 10 handlers / the handlers called one by one", 8, TriggerAll, CallAll);
        Garbage("10,000 events to 10 handlers", 0, TriggerAll);
    }

    void TriggerAll()
    {
        for (int i = 0; i < Triggered; i++) _aggregator.Trigger(new Whistled(i));
    }

    void CallAll()
    {
        for (int i = 0; i < Triggered; i++)
            foreach (var handler in _handlers) handler(new Whistled(i));
    }
}
