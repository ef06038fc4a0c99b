namespace Hollowmere.Server;

/// <summary>
/// The time of the game, in whole seconds. It never runs backwards: when the machine's clock is set back, the difference is added until that
/// clock has caught up. Two systems on one machine may have two clocks, so the difference before is remembered too: each finds its own
/// again, or every change between them would drive the game ahead. Any thread may ask it.
/// </summary>
public sealed class GameClock
{
    /// <summary>So that a test meets the same events and no midnight, whenever it runs.</summary>
    static readonly DateTimeOffset TestsBeginAt = new(2026, 12, 26, 16, 30, 0, TimeSpan.Zero);

    const string Offset = "clock_offset", OtherOffset = "clock_other_offset", Last = "clock_last";

    readonly Lock _gate = new();
    readonly TimeProvider _time;
    readonly Save _save;
    readonly bool _catchesUp;
    long _offset, _otherOffset;
    long _last;

    internal GameClock(TimeProvider time, Save save, bool forTests)
    {
        (_time, _save, _catchesUp) = (time, save, !forTests);
        (_offset, _otherOffset, _last) = (save.Number(Offset), save.Number(OtherOffset), save.Number(Last));
        if (forTests && _last == 0) _offset = (TestsBeginAt - time.GetUtcNow()).Ticks / TimeSpan.TicksPerSecond;
    }

    public DateTime Now
    {
        get
        {
            lock (_gate)
            {
                long machine = _time.GetUtcNow().ToUnixTimeSeconds();
                long offset = LeastOffset(_last - machine);
                if (offset != _offset) (_otherOffset, _offset) = (_offset, offset);
                return (_last = machine + _offset).FromUnix();
            }
        }
    }

    long LeastOffset(long least) =>
        (_catchesUp ? new[] { 0, _otherOffset, _offset } : [_offset]).Where(known => known >= least).DefaultIfEmpty(least).Min();

    /// <summary>When a save was last played; null when it never was.</summary>
    internal static DateTime? LastOf(Save save) => save.Number(Last) is > 0 and var last ? last.FromUnix() : null;

    /// <summary>The day on the player's calendar, and when it ends.</summary>
    public (int Number, DateTime End) DayOf(DateTime time)
    {
        var here = TimeZoneInfo.ConvertTimeFromUtc(time, _time.LocalTimeZone);
        return (DateOnly.FromDateTime(here).DayNumber, time + (here.Date.AddDays(1) - here));
    }

    /// <summary>For tests.</summary>
    public void Move(TimeSpan by)
    {
        lock (_gate) _offset += (long)Math.Max(0, by.TotalSeconds);
    }

    /// <summary>To be called within each transaction, so that the next run knows where this one was.</summary>
    internal void Keep()
    {
        _save.Set(Offset, _offset);
        _save.Set(OtherOffset, _otherOffset);
        _save.Set(Last, _last);
    }
}

static class UnixTime
{
    public static DateTime FromUnix(this long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;

    public static long ToUnix(this DateTime time) => new DateTimeOffset(time).ToUnixTimeSeconds();
}
