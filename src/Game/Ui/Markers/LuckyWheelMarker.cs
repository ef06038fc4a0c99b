using Hollowmere.Models.LuckyWheels;
using Hollowmere.Models.Markets;

namespace Hollowmere.Ui;

/// <summary>Whether the wheel can be spun, or when again.</summary>
public sealed class LuckyWheelMarker : ClickableMarker
{
    [Wire] StateMachineComponent _stateMachine = null!;
    [Wire] CountdownBehaviour _timer = null!;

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
    }

    protected override void Refresh()
    {
        if (Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) is not { } wheel) return;
        var (now, market) = (Context.ServerTime, Context.GetModel<IMarketModel>().GetById(wheel.MarketId));
        var (state, until) = StateOf(wheel, market?.ExpiresAt ?? default, now);
        _stateMachine.SetState(state);
        if (until > now) _timer.Init(until, "");
        _nextChange = wheel.NextChange(market, now);
    }

    static (string Name, DateTime Until) StateOf(LuckyWheelData wheel, DateTime periodEnd, DateTime now) =>
        periodEnd <= now ? ("Ready", default)
        : wheel.IsBonusSpinActive(now) ? ("Bonus", wheel.BonusSpinTo)
        : wheel.CanSpin(now) ? ("Ready", default)
        : ("Waiting", wheel.DailyLimitReached() ? periodEnd : wheel.NextSpinAvailableAt);
}
