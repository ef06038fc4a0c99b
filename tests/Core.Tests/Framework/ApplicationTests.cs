/*
 * Checks in which order an application ticks, replaces and disposes its contexts, and when queued
 * events arrive between them. The contexts write into the log of their Railway, and the tests
 * compare its entries. Services queues an event that Models hears, and Screens ticks last to show
 * on which side of it the delivery falls.
 */
namespace Hollowmere.CoreTests;

/// <summary>Tests that start an application run one after another: its behaviours find their context in one static place.</summary>
[CollectionDefinition("application", DisableParallelization = true)]
public sealed class ApplicationCollection;

public sealed class ApplicationTests
{
    record struct Queued : IEvent;

    sealed class Railway : CommonApplication
    {
        public readonly List<string> Log = [];
    }

    sealed class Models : ModuleContext<Railway>
    {
        public bool FoundItself { get; private set; }

        public override void Init()
        {
            // A missing context is reported by an exception, which leaves FoundItself false. The
            // test expects just that: a context cannot be found before its Init has ended.
            try { FoundItself = CommonApplication!.GetContext<Models>() is not null; }
            catch (KeyNotFoundException) { }
            EventAggregator.Register<Queued>(_ => CommonApplication!.Log.Add("event"));
        }

        public override void Dispose() => CommonApplication!.Log.Add("models end");
    }

    sealed class Services : ModuleContext<Railway>, IKestraUpdateContext
    {
        public bool Fails;

        public override void Init() => CommonApplication!.GetContext<Models>();
        public override void Dispose() => CommonApplication!.Log.Add("services end");

        public void TickUpdate()
        {
            // Throws before anything is queued or logged, so a failed tick leaves no trace of this
            // context.
            if (Fails) throw new InvalidOperationException();
            // Queued before the own entry is written, yet "event" follows "services" in the log,
            // as the delivery waits for the end of this tick.
            EventAggregator.TriggerAsync(new Queued());
            CommonApplication!.Log.Add("services");
        }
    }

    sealed class Screens : ModuleContext<Railway>, IKestraUpdateContext
    {
        public override void Init() { }
        public override void Dispose() { }
        public void TickUpdate() => CommonApplication!.Log.Add("screens");
    }

    [Fact]
    public void Contexts_tick_in_their_order_and_hear_what_earlier_ones_queued()
    {
        using var game = new Railway();
        Assert.False(game.AddContext<Models>().FoundItself);
        var services = game.AddContext<Services>();
        game.AddContext<Screens>();
        game.TickUpdate();
        Assert.Equal(["services", "event", "screens"], game.Log);
        services.Fails = true;
        Assert.Throws<InvalidOperationException>(game.TickUpdate);
        // Still three entries: the exception also kept Screens from ticking.
        Assert.Equal(3, game.Log.Count);
        var replacement = game.AddContext<Services>();                   // takes the old one's place in the order
        game.TickUpdate();
        Assert.Equal(["services", "event", "screens"], game.Log[3..]);
        Assert.Same(replacement, game.GetContext<Services>());
    }

    [Fact]
    public void The_end_disposes_the_contexts_in_order_and_leaves_no_scheduler()
    {
        // Disposed by hand, since the log and the scheduler are examined afterwards.
        var game = new Railway();
        var models = game.AddContext<Models>();
        game.AddContext<Services>();
        game.Dispose();
        Assert.Equal(["models end", "services end"], game.Log);
        Assert.Null(models.Scheduler);
    }
}
