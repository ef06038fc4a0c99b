namespace Hollowmere.Backend;

/// <summary>
/// The one clock of the game: the server's last time, carried on by the machine's counter. It answers the same within a frame
/// and never runs backwards: a server time behind it is kept as an offset.
/// </summary>
public sealed class BackendTime
{
    const int NoFrame = -1;

    /// <summary>In seconds; less is the way of a message.</summary>
    const double LeastLeap = 2;

    double _lastSyncTime;
    double _currentTime;
    int _lastRefreshFrame = NoFrame;
    DateTime _timeFromBackend;
    DateTime _lastTime;

    /// <summary>The server is so many seconds further than was thought, as it is when this machine has slept.</summary>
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

    /// <summary>As commands carry it: what has begun of a second is cut off.</summary>
    public DateTime GetWholeSecond()
    {
        var time = GetTime();
        return time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));
    }

    /// <summary>The last answer, also for other threads.</summary>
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
        if (leap > LeastLeap) Leapt?.Invoke(leap);
    }

    public float CalculateCorrectionDelta(DateTime time) =>
        _timeFromBackend == DateTime.MinValue ? 0 : (float)(LastRefresh() - time).TotalSeconds;

    DateTime LastRefresh() =>
        _timeFromBackend.AddMilliseconds(Math.Round((_currentTime - _lastSyncTime) * 1000, MidpointRounding.AwayFromZero));
}
