namespace Hollowmere.Ui;

/// <summary>Shows whether the lucky wheel can be spun, or when it can be spun again.</summary>
public sealed class LuckyWheelMarker : ClickableMarker
{
    [Wire] StateMachineComponent _stateMachine = null!;
    [Wire] CountdownBehaviour _timer = null!;

    /// <summary>Covers the wheel in proportion to the time that is left to wait.</summary>
    [Wire] Image _progressImage = null!;

    int _luckyWheelId;
    DateTime? _nextChange;

    public void Init(int luckyWheelId, Action onClick)
    {
        _luckyWheelId = luckyWheelId;
        SetAction(onClick);
        Refresh();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RefreshOn<LuckyWheelEvents.OnLuckyWheelChanged>();
        RefreshOn<LuckyWheelEvents.OnLuckyWheelRewardReceived>();
    }

    protected override void EveryFrame()
    {
        if (Context.ServerTime > _nextChange) Refresh();
        else if (UpdateState.LowPriorityPrimeUpdate && _progressImage.Fill is > 0 and < 1) ShowProgress();
    }

    protected override void Refresh()
    {
        if (Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) is not { } wheel) return;
        var (now, market) = (Context.ServerTime, Context.GetModel<IMarketModel>().GetById(wheel.MarketId));
        if (wheel.IsNextSpinInvalid(now))
            Log.Error($"Invalid Lucky Wheel timer in marker (next spin available at {wheel.NextSpinAvailableAt})");
        var (state, until) = StateOf(wheel, market, now);
        _stateMachine.SetState(state);
        if (until > now) _timer.Init(until, "");
        _nextChange = wheel.NextChange(market, now);
        ShowProgress();
    }

    void ShowProgress()
    {
        if (Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) is { } wheel)
            _progressImage.Fill = !_stateMachine.IsStateActive("Waiting") ? 0
                : wheel.DailyLimitReached() || wheel.IsNextSpinInvalid(Context.ServerTime) ? 1
                : (float)((wheel.NextSpinAvailableAt - Context.ServerTime) / wheel.SetupDefinition.CooldownDuration);
    }

    static (string Name, DateTime Until) StateOf(LuckyWheelData wheel, MarketData? market, DateTime now) =>
        market?.HasExpired(now) != false ? ("Ready", default)
        : wheel.IsBonusSpinActive(now) ? ("Bonus", wheel.BonusSpinEnd(market))
        : wheel.CanSpin(now) ? ("Ready", default)
        : ("Waiting", !wheel.DailyLimitReached() && !wheel.IsNextSpinInvalid(now) ? wheel.NextSpinAvailableAt
            : wheel.IsWaitingForBonusSpin(now) && wheel.BonusSpinFrom < market.ExpiresAt ? wheel.BonusSpinFrom
            : market.ExpiresAt);
}
