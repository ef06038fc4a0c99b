namespace Hollowmere;

/// <summary>
/// Calls back once or periodically, by the real-time clock. The callbacks of a frame have a time budget: those that exceed it wait for the
/// next frame. A callback has at most one entry, which is replaced when it is scheduled again.
/// </summary>
/// <param name="timePerFrame">The budget in seconds, also the shortest delay and period.</param>
/// <param name="clock">Returns the seconds of a clock that never goes back. The default is the clock of the process.</param>
public sealed partial class Scheduler(double timePerFrame, Func<double>? clock = null) : IDisposable
{
    readonly Func<double> _clock = clock ?? (static () => Clock.Real);
    readonly SortedSet<ScheduledEntry> _entries = new(static (a, b) => a.NextCall.CompareTo(b.NextCall), ScheduledEntry.Comparer);
    double _lastUpdatedAt, _skipped;

    double Now => _clock() + _skipped;

    /// <summary>Makes all callbacks due this many seconds earlier, after the server's clock has jumped ahead by that time.</summary>
    public void Skip(double seconds) => _skipped += seconds;

    /// <param name="dueTime">Seconds until the first call.</param>
    /// <param name="period">Seconds between the others; 0 for a single call.</param>
    /// <param name="owner">The object whose callbacks <see cref="UnscheduleAll"/> removes.</param>
    public AnnonymousDisposable? Schedule(ScheduledUpdate? callback, double dueTime, double period, object? owner = null)
    {
        if (callback is null) return null;
        double due = System.Math.Max(dueTime, timePerFrame);
        Unschedule(callback);
        _entries.Add(new ScheduledEntry(callback, Now + due, period > 0 ? System.Math.Max(period, timePerFrame) : period, owner));
        return new AnnonymousDisposable(() => Unschedule(callback));
    }

    public AnnonymousDisposable? Schedule(ScheduledUpdate? callback, TimeSpan dueTime, TimeSpan period) =>
        Schedule(callback, dueTime.TotalSeconds, period.TotalSeconds);

    public AnnonymousDisposable? ScheduleOnce(ScheduledUpdate? callback, double dueTime) => Schedule(callback, dueTime, 0);

    public AnnonymousDisposable? ScheduleOnce(ScheduledUpdate? callback, TimeSpan dueTime) => Schedule(callback, dueTime.TotalSeconds, 0);

    public void Unschedule(ScheduledUpdate? callback)
    {
        if (callback is not null) _entries.Remove(new ScheduledEntry(callback, 0, 0));
    }

    public void UnscheduleAll(object owner) => _entries.RemoveAll(entry => entry.Owner == owner);

    public void Tick()
    {
        if (_entries.Count == 0) return;
        _lastUpdatedAt = Now;
        _entries.Sort();
        double started = _clock();
        while (_entries.Count > 0 && _entries.GetMin().NextCall <= _lastUpdatedAt)
        {
            CallFirst();
            if (_clock() - started >= timePerFrame) return;
        }
    }

    public void Dispose() => _entries.Clear();

    /// <summary>
    /// Calls the entry that is due first. A periodic callback that is late does not catch up: its next call is one period after this tick.
    /// </summary>
    void CallFirst()
    {
        var entry = _entries.GetMin();
        _entries.RemoveMin();
        if (entry.Callback.Target is EngineObject owner && !owner.Alive()) return;   // the callback's object was destroyed meanwhile
        if (entry.Period > 0) _entries.Add(entry with { NextCall = _lastUpdatedAt + entry.Period });
        try
        {
            entry.Callback();
        }
        catch (Exception exception)
        {
            Log.Logger.Write(LogType.Error, $"[Scheduler] Callback failed: {exception.Message}", exception);
            Unschedule(entry.Callback);
        }
    }
}
