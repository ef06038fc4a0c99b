namespace Hollowmere.CoreTests;

public sealed class SchedulerTests
{
    readonly Scheduler _scheduler;
    readonly List<string> _called = [];
    double _now = 100;

    public SchedulerTests() => _scheduler = new Scheduler(0.016, () => _now);

    void TickAfter(double seconds)
    {
        _now += seconds;
        _scheduler.Tick();
    }

    [Fact]
    public void Callbacks_run_when_due_earliest_first_and_never_before_a_frame_has_passed()
    {
        _scheduler.ScheduleOnce(() => _called.Add("second"), 2);
        _scheduler.ScheduleOnce(() => _called.Add("first"), 1);
        _scheduler.ScheduleOnce(() => _called.Add("soon"), -5);
        TickAfter(0.01);
        Assert.Empty(_called);
        TickAfter(0.01);
        Assert.Equal(["soon"], _called);
        TickAfter(5);
        Assert.Equal(["soon", "first", "second"], _called);
    }

    [Fact]
    public void A_leap_of_the_clock_brings_closer_what_waits()
    {
        _scheduler.ScheduleOnce(() => _called.Add("call"), 100);
        _scheduler.Skip(99);
        TickAfter(0.5);
        Assert.Empty(_called);
        TickAfter(0.6);
        Assert.Single(_called);
    }

    [Fact]
    public void A_late_periodic_callback_runs_once_and_goes_on_from_there()
    {
        _scheduler.Schedule(() => _called.Add("tick"), 1, 1);
        TickAfter(4);
        TickAfter(0.9);
        Assert.Single(_called);
        TickAfter(0.2);
        Assert.Equal(2, _called.Count);
    }

    [Fact]
    public void What_exceeds_the_budget_waits_for_the_next_frame()
    {
        for (int i = 0; i < 10; i++)
        {
            string name = $"{i}";
            _scheduler.ScheduleOnce(() => { _called.Add(name); _now += 0.005; }, 1 + i * 0.01);
        }
        TickAfter(2);
        Assert.Equal(["0", "1", "2", "3"], _called);
        TickAfter(0);
        Assert.Equal(8, _called.Count);
    }

    [Fact]
    public void A_callback_has_one_entry_and_an_old_handle_removes_the_new_one()
    {
        ScheduledUpdate callback = () => _called.Add("call");
        var old = _scheduler.Schedule(callback, 1, 1)!;
        _scheduler.ScheduleOnce(callback, 1);
        TickAfter(2);
        TickAfter(2);
        Assert.Single(_called);
        _scheduler.ScheduleOnce(callback, 1);
        old.Dispose();
        TickAfter(2);
        Assert.Single(_called);
    }

    [Fact]
    public void A_failing_callback_is_dropped_and_the_others_run()
    {
        ScheduledUpdate unscheduled = () => _called.Add("never");
        _scheduler.Schedule(
            () => { _called.Add("fail"); _scheduler.Unschedule(unscheduled); throw new InvalidOperationException(); }, 1, 1);
        _scheduler.ScheduleOnce(unscheduled, 2);
        _scheduler.ScheduleOnce(() => _called.Add("other"), 3);
        TickAfter(5);
        TickAfter(5);
        Assert.Equal(["fail", "other"], _called);
    }
}
