using Hollowmere.Models.LuckyWheels;
using Hollowmere.Models.Markets;

namespace Hollowmere.Ui;

public static class LuckyWheelTimes
{
    /// <summary>A wheel's waits are over only after their last moment.</summary>
    public static readonly TimeSpan Margin = TimeSpan.FromSeconds(0.1);

    /// <summary>When the wheel will look different without anybody touching it; null for never.</summary>
    public static DateTime? NextChange(this LuckyWheelData wheel, MarketData? market, DateTime now)
    {
        DateTime[] times = [wheel.NextSpinAvailableAt, wheel.BonusSpinFrom, wheel.BonusSpinTo, market?.ExpiresAt ?? default];
        return times.Where(time => time >= now).Min(time => (DateTime?)time + Margin);
    }
}
