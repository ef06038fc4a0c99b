namespace Hollowmere.Server;

/// <summary>
/// The time of the game, in whole seconds. It never runs backwards: when the machine's clock is set back, the difference is added until
/// that clock has caught up. Two operating systems on one machine may set its clock differently, so the previous difference is remembered,
/// too, and each system finds its own again. Otherwise every change between them would move the game's time ahead. But a clock may also
/// have been wrong by years once, so a remembered difference never moves the time ahead by more than a day. Any thread may use the clock.
/// </summary>
public sealed class GameClock
{
    /// <summary>When tests begin, so that they meet the same events and no midnight, whenever they run.</summary>
    static readonly DateTimeOffset TestsBeginAt = new(2026, 12, 26, 16, 30, 0, TimeSpan.Zero);

    const string Offset = "clock_offset", OtherOffset = "clock_other_offset", Last = "clock_last";

    /// <summary>
    /// In seconds. If the machine's clock was set back by no more than <see cref="Correction"/>, or is no longer further behind the game's
    /// time than that, it was only corrected: no remembered difference is used then.
    /// </summary>
    const long Correction = 60, Day = 86_400;

    readonly Lock _gate = new();
    readonly TimeProvider _time;
    readonly Save _save;
    readonly bool _catchesUp;
    long _offset, _otherOffset;
    long _last;
    bool _runs;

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
                long offset = _catchesUp ? OffsetFrom(_last - machine) : Math.Max(_offset, _last - machine);
                if (!_runs && offset != _offset) _otherOffset = _offset;
                (_offset, _runs) = (offset, true);
                return (_last = machine + _offset).FromUnix();
            }
        }
    }

    /// <param name="least">
    /// The offset at which the game's time would be the same as when it was last read. A larger offset lets time pass.
    /// </param>
    long OffsetFrom(long least)
    {
        if (least <= 0) return 0;
        bool isCorrected = least > _offset ? least - _offset <= Correction : least <= Correction && _offset - least > Correction;
        if (isCorrected) return least;
        return (_runs ? [_offset] : new[] { _offset, _otherOffset }).Where(known => known >= least && known - least <= Day)
            .DefaultIfEmpty(_offset > least && least > Day ? least + Day : least).Min();
    }

    /// <summary>When a save was last played; null when it never was.</summary>
    internal static DateTime? LastPlayed(Save save) => save.Number(Last) is > 0 and var last ? last.FromUnix() : null;

    /// <summary>The day on the player's calendar, and when it ends.</summary>
    public (int Number, DateTime End) DayOf(DateTime time)
    {
        var zone = _time.LocalTimeZone;
        var midnight = TimeZoneInfo.ConvertTimeFromUtc(time, zone).Date.AddDays(1);
        return (DateOnly.FromDateTime(midnight).DayNumber - 1, new DateTimeOffset(midnight, zone.GetUtcOffset(midnight)).UtcDateTime);
    }

    /// <summary>For tests: moves the clock ahead.</summary>
    public void Move(TimeSpan by)
    {
        lock (_gate) _offset += (long)Math.Max(0, by.TotalSeconds);
    }

    /// <summary>Must be called within each transaction, so that the next run of the server continues at the time of this one.</summary>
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
