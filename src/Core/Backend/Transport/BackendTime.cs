namespace Hollowmere.Backend;

/// <summary>
/// The clock of the game: the time that the server has sent last, plus the time that has passed since. It stands still within a frame and
/// never runs backwards: if the server's time is behind it, the difference is kept as an offset.
/// </summary>
public sealed class BackendTime
{
    const int NoFrame = -1;

    /// <summary>In seconds. Smaller differences are due to the latency of messages.</summary>
    const double MinLeap = 2;

    double _lastSyncTime;
    double _currentTime;
    int _lastRefreshFrame = NoFrame;
    DateTime _timeFromBackend;
    DateTime _lastTime;

    /// <summary>
    /// Raised with the number of seconds by which the server's time is ahead of this clock, for example after the machine was suspended.
    /// </summary>
    public event Action<double>? Leapt;

    /// <summary>Seconds by which the clock was ahead of the server at the last sync.</summary>
    public float CorrectionDelta { get; set; }

    public DateTime GetTime()
    {
        int frame = Clock.Frame;
        if (_lastRefreshFrame == frame) return _lastTime;
        _lastRefreshFrame = frame;
        _currentTime = Clock.Real;
        return _lastTime = LastRefresh();
    }

    /// <summary>The time as commands contain it, truncated to whole seconds.</summary>
    public DateTime GetWholeSecond()
    {
        var time = GetTime();
        return time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));
    }

    /// <summary>The last result of <see cref="GetTime"/>. May be called on any thread.</summary>
    public DateTime GetLastTime() => _lastTime;

    public void SyncTime(DateTime time)
    {
        if (time == _timeFromBackend) return;
        double leap = _timeFromBackend == DateTime.MinValue ? 0 : (time - _timeFromBackend).TotalSeconds - (Clock.Real - _lastSyncTime);
        CorrectionDelta = CalculateCorrectionDelta(time);
        _timeFromBackend = _lastTime = time;
        _lastSyncTime = _currentTime = Clock.Real;
        _lastRefreshFrame = NoFrame;
        if (CorrectionDelta > 0) _lastSyncTime -= CorrectionDelta;
        if (leap > MinLeap) Leapt?.Invoke(leap);
    }

    public float CalculateCorrectionDelta(DateTime time) =>
        _timeFromBackend == DateTime.MinValue ? 0 : (float)(LastRefresh() - time).TotalSeconds;

    DateTime LastRefresh() =>
        _timeFromBackend.AddMilliseconds(Math.Round((_currentTime - _lastSyncTime) * 1000, MidpointRounding.AwayFromZero));
}
