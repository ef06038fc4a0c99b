namespace Hollowmere.Models.Wheel;

public sealed class LuckyWheelsSessionData
{
    public List<LuckyWheelSessionData>? Luckywheels { get; set; }
}

public sealed record LuckyWheelSessionData
{
    public int DefinitionId { get; set; }
    public int SetupDefinitionId { get; set; }
    public string? MarketId { get; set; }
    public int SpinCount { get; set; }
    public DateTime LastSpinAt { get; set; }
    public DateTime NextSpinAvailableAt { get; set; }
    public int ChestProgress { get; set; }
    public bool BonusSpin { get; set; }
}

/// <summary>A wheel in one period. Its segments are the offers of its market, and the period ends with that market.</summary>
public sealed class LuckyWheelData(LuckyWheelSessionData data, IDefinitions definitions)
{
    public LuckyWheelDefinition Definition { get; } = definitions.Get<LuckyWheelDefinition>(data.DefinitionId);
    public LuckyWheelSetupDefinition SetupDefinition { get; } = definitions.Get<LuckyWheelSetupDefinition>(data.SetupDefinitionId);
    public int Id => Definition.Id;
    public int SetupId => SetupDefinition.Id;
    public string? MarketId { get; } = data.MarketId;

    /// <summary>The number of spins in this period, including the bonus spin.</summary>
    public int SpinCount { get; internal set; } = data.SpinCount;

    public DateTime LastSpinAt { get; internal set; } = data.LastSpinAt;
    public DateTime NextSpinAvailableAt { get; internal set; } = data.NextSpinAvailableAt;
    public int ChestProgress { get; internal set; } = data.ChestProgress;

    /// <summary>Whether a bonus spin follows the last regular spin of this period.</summary>
    public bool BonusSpin { get; } = data.BonusSpin;

    /// <summary>Whether the wheel is spinning because the server has not answered yet where it stops.</summary>
    public bool IsSpinning { get; internal set; }

    public bool IsWaitingForRefresh { get; internal set; }

    public DateTime BonusSpinFrom => LastSpinAt + SetupDefinition.ExtraSpinDelay;
    public DateTime BonusSpinTo => BonusSpinFrom + SetupDefinition.ExtraSpinDuration;

    bool IsBonusSpinNext => BonusSpin && AvailableRegularSpins() == 0;

    /// <summary>Whether the time of the next spin can't be right: a wheel never waits for longer than a year.</summary>
    public bool IsNextSpinInvalid(DateTime time) => NextSpinAvailableAt > time.AddYears(1);

    public bool CanSpin(DateTime time) => NextSpinAvailableAt < time && (!DailyLimitReached() || IsBonusSpinActive(time));
    public bool IsChestClaimable() => ChestProgress >= Definition.ChestRequirement;

    /// <summary>Returns how many regular spins are left; -1 after the bonus spin.</summary>
    public int AvailableRegularSpins() => SetupDefinition.DailySpins - SpinCount;

    public bool DailyLimitReached() => AvailableRegularSpins() < 1;
    public bool IsWaitingForBonusSpin(DateTime time) => IsBonusSpinNext && time < BonusSpinFrom;
    public bool IsBonusSpinActive(DateTime time) => IsBonusSpinNext && BonusSpinFrom < time && time < BonusSpinTo;
    public TimeSpan BonusSpinIn(DateTime time) => BonusSpinFrom - time;

    /// <summary>Returns when the bonus spin ends: at its own end or that of the period, whichever comes first.</summary>
    public DateTime BonusSpinEnd(MarketData? market) => market?.ExpiresAt < BonusSpinTo ? market.ExpiresAt : BonusSpinTo;

    /// <summary>Returns the next time after which the wheel's state changes by itself; null if there is none.</summary>
    public DateTime? NextChange(MarketData? market, DateTime time) =>
        new[] { NextSpinAvailableAt, BonusSpinFrom, BonusSpinTo, market?.ExpiresAt }.Where(moment => moment >= time).Min();

    public LuckyWheelSessionData Export() => new()
    {
        DefinitionId = Id,
        SetupDefinitionId = SetupId,
        MarketId = MarketId,
        SpinCount = SpinCount,
        LastSpinAt = LastSpinAt,
        NextSpinAvailableAt = NextSpinAvailableAt,
        ChestProgress = ChestProgress,
        BonusSpin = BonusSpin,
    };
}
