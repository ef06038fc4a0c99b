namespace Hollowmere.Ui;

[PopupData(PopupIds.LuckyWheelBonusSpin)]
public readonly record struct LuckyWheelBonusSpinParameters(int LuckyWheelId);

/// <summary>Tells of the bonus spin, and leads back to the wheel.</summary>
public sealed class LuckyWheelBonusSpinPopup : MerrowPopup<LuckyWheelBonusSpinParameters>
{
    [Wire] WheelView _wheel = null!;
    [Wire] Button _redirectButton = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    public override string FaderCategory => "black_50";

    /// <summary>Opens the popup, unless the player is at the wheel already.</summary>
    public static void Announce(LuckyWheelBonusSpinParameters bonus)
    {
        if (WheelOf(bonus) != null && !Context.Popups.IsVisible<LuckyWheelPopup>()) Context.Popups.Open(bonus);
    }

    protected override void Init()
    {
        if (WheelOf(Parameters) is not { } wheel)
        {
            CloseSelf();
            return;
        }
        var (market, end) = (MarketOf(wheel), wheel.BonusSpinEnd(MarketOf(wheel)));
        _wheel.Init(market?.Offers ?? []);
        _wheel.OpenWheel(skipAnimation: true);
        _countdown.Init(end, "", "GUI1599".Translate());
        _redirectButton.SetOnClickListener(OnRedirectClicked);
        ScheduleOnce(CloseSelf, end - Context.ServerTime);
    }

    static MarketData? MarketOf(LuckyWheelData wheel) => Context.GetModel<IMarketModel>().GetById(wheel.MarketId);

    /// <summary>Returns the wheel while its bonus spin is available, otherwise null. The bonus spin ends with its day.</summary>
    static LuckyWheelData? WheelOf(LuckyWheelBonusSpinParameters bonus) =>
        Context.GetModel<ILuckyWheelModel>().Get(bonus.LuckyWheelId) is { } wheel
        && wheel.IsBonusSpinActive(Context.ServerTime) && wheel.BonusSpinEnd(MarketOf(wheel)) > Context.ServerTime
            ? wheel
            : null;

    void OnRedirectClicked()
    {
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(new LuckyWheelParameters(Parameters.LuckyWheelId));
    }
}
