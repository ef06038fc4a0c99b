namespace Hollowmere.Server;

/// <summary>
/// The time of the game, in whole seconds. It never runs backwards, also when the machine's clock is set back: the difference is
/// kept and added from then on. Any thread may ask it.
/// </summary>
public sealed class GameClock
{
    /// <summary>So that a test meets the same events and no midnight, whenever it runs.</summary>
    static readonly DateTimeOffset TestsBeginAt = new(2026, 12, 26, 16, 30, 0, TimeSpan.Zero);

    readonly Lock _gate = new();
    readonly TimeProvider _time;
    readonly Save _save;
    long _offset;
    long _last;

    internal GameClock(TimeProvider time, Save save, bool forTests)
    {
        (_time, _save) = (time, save);
        (_offset, _last) = (save.Number("clock_offset"), save.Number("clock_last"));
        if (forTests && _last == 0) _offset = (TestsBeginAt - time.GetUtcNow()).Ticks / TimeSpan.TicksPerSecond;
    }

    public DateTime Now
    {
        get
        {
            lock (_gate)
            {
                long now = _time.GetUtcNow().ToUnixTimeSeconds() + _offset;
                if (now < _last) Move(_last - now);
                return (_last = Math.Max(now, _last)).FromUnix();
            }
        }
    }

    /// <summary>The day on the player's calendar, and when it ends.</summary>
    public (int Number, DateTime End) DayOf(DateTime time)
    {
        var here = TimeZoneInfo.ConvertTimeFromUtc(time, _time.LocalTimeZone);
        return (DateOnly.FromDateTime(here).DayNumber, time + (here.Date.AddDays(1) - here));
    }

    public void Move(TimeSpan by) => Move((long)Math.Max(0, by.TotalSeconds));

    /// <summary>To be called within each transaction, so that the next run knows where this one was.</summary>
    internal void Keep()
    {
        _save.Set("clock_offset", _offset);
        _save.Set("clock_last", _last);
    }

    void Move(long seconds)
    {
        lock (_gate) _offset += seconds;
    }
}

static class UnixTime
{
    public static DateTime FromUnix(this long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;

    public static long ToUnix(this DateTime time) => new DateTimeOffset(time).ToUnixTimeSeconds();
}
