namespace Hollowmere.CoreTests.Backend;

/// <summary>Timers for tests. Pauses end at once and are recorded; other timeouts only end with <see cref="LosePatience"/>.</summary>
sealed class TestTimers : TimeProvider
{
    static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(10);

    readonly List<Timer> _patience = [];

    public List<double> Pauses { get; } = [];

    /// <summary>Whether pauses no longer end.</summary>
    public bool Stand { get; set; }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    public void LosePatience()
    {
        Timer[] waiting;
        lock (_patience)
        {
            waiting = [.. _patience];
            _patience.Clear();
        }
        foreach (var timer in waiting) timer.Call();
    }

    sealed class Timer(TestTimers owner, Action call) : ITimer
    {
        public void Call() => call();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (owner._patience)
            {
                owner._patience.Remove(this);
                if (dueTime > LongestPause) owner._patience.Add(this);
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
            lock (owner._patience) owner._patience.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
