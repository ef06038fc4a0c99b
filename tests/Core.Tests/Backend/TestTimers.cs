/*
 * Replaces the clock's timers for code that takes a TimeProvider, and sorts them by length.
 * Change, which CreateTimer calls too, records a due time of up to ten seconds as a pause and ends
 * it on a pool thread, while a longer one waits in _timeouts. That list is also the lock.
 */
namespace Hollowmere.CoreTests.Backend;

/// <summary>Timers for tests. Pauses end at once and are recorded; other timeouts only end with <see cref="ExpireTimeouts"/>.</summary>
sealed class TestTimers : TimeProvider
{
    static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(10);

    readonly List<Timer> _timeouts = [];

    public List<double> Pauses { get; } = [];

    /// <summary>Whether pauses no longer end.</summary>
    public bool Stand { get; set; }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    public void ExpireTimeouts()
    {
        Timer[] waiting;
        lock (_timeouts)
        {
            // The callbacks run from a copy, since they may restart or dispose timers and so
            // change the list.
            waiting = [.. _timeouts];
            _timeouts.Clear();
        }
        foreach (var timer in waiting) timer.Call();
    }

    sealed class Timer(TestTimers owner, Action call) : ITimer
    {
        public void Call() => call();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (owner._timeouts)
            {
                // A restarted timer is listed once at most, and a negative due time, which means
                // infinite, just stops it. The period is ignored.
                owner._timeouts.Remove(this);
                if (dueTime > LongestPause) owner._timeouts.Add(this);
                else if (dueTime >= TimeSpan.Zero)
                {
                    owner.Pauses.Add(dueTime.TotalSeconds);
                    if (!owner.Stand) ThreadPool.QueueUserWorkItem(_ => call());
                }
            }
            return true;
        }

        public void Dispose()
        {
            lock (owner._timeouts) owner._timeouts.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
