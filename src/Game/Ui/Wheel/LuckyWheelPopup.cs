namespace Hollowmere.Ui;

[PopupData(PopupIds.LuckyWheel)]
public sealed record LuckyWheelParameters(int Id);

/// <summary>Lets the player spin the lucky wheel a few times a day. The spins fill a chest.</summary>
public sealed class LuckyWheelPopup : MerrowPopup<LuckyWheelParameters>
{
    [Wire] WheelView _wheel = null!;
    [Wire] WheelChestView _chest = null!;
    [Wire] Text _availableSpins = null!;
    [Wire] StarsControllerBehaviour _spins = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;
    [Wire] Button _exit = null!;

    DateTime? _nextChange;

    public override string FaderCategory => "black_50";

    /// <summary>Whether the wheel is turning, so that the player hasn't seen the prize yet.</summary>
    public bool IsTurning => _wheel.IsSpinning;

    static ILuckyWheelModel Wheels => Context.GetModel<ILuckyWheelModel>();
    LuckyWheelData Data => Wheels.Get(Parameters.Id)!;
    MarketData? Market => Context.GetModel<IMarketModel>().GetById(Data.MarketId);
    bool IsBusy => Data.IsSpinning || Data.IsWaitingForRefresh || _wheel.IsSpinning;

    protected override void Init()
    {
        if (Wheels.Get(Parameters.Id) == null)
        {
            CloseSelf();
            return;
        }
        RegisterEvent<LuckyWheelEvents.OnLuckyWheelChanged>(OnLuckyWheelChanged);
        RegisterEvent<LuckyWheelEvents.OnLuckyWheelRewardReceived>(OnRewardReceived);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        SetCloseButtonsEnabled(true);
        Show(skipAnimation: true);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.Storage.Save(StorageKeys.HasSeenLuckyWheel, true);
    }

    protected override void EveryFrame()
    {
        if (Context.ServerTime > _nextChange) Reinit();
    }

    void Reinit()
    {
        if (!_wheel.IsSpinning) Show(skipAnimation: false);
    }

    void Show(bool skipAnimation)
    {
        var now = Context.ServerTime;
        if (Wheels.IsLuckyWheelExpired(Data.Id) && !Data.IsWaitingForRefresh) Context.ProcessCommand(new LuckyWheelRefreshData(Data.Id));
        _wheel.Init(Market?.Offers ?? []);
        if (Data.DailyLimitReached() && !Data.IsBonusSpinActive(now)) _wheel.CloseWheel(skipAnimation);
        else _wheel.OpenWheel(skipAnimation);
        UpdateVisuals();
        _nextChange = Data.NextChange(Market, now);
    }

    void UpdateVisuals()
    {
        _chest.Init(Data, IsBusy ? null : ClaimProgressReward);
        ShowAvailableSpins();
        InitCountdown();
        InitVideoButton();
    }

    void ShowAvailableSpins()
    {
        int spins = Math.Max(0, Data.AvailableRegularSpins());
        bool isInvalid = Data.IsNextSpinInvalid(Context.ServerTime);
        _availableSpins.Value = isInvalid ? "" : $"{"GUI1594".Translate()} {spins}";
        _spins.Object.Active = !isInvalid;
        _spins.Init(spins, Data.SetupDefinition.DailySpins);
        if (isInvalid) Report($"Not showing Lucky Wheel available spins text (reason: next spin available at {Data.NextSpinAvailableAt})");
    }

    void InitCountdown()
    {
        var now = Context.ServerTime;
        _countdown.Object.Active = Data.DailyLimitReached() && Market != null;
        if (!_countdown.Object.Active) return;
        var bonusEnd = Data.BonusSpinEnd(Market);
        var (end, prefix) = Data.IsBonusSpinActive(now) ? (bonusEnd, "GUI1599".Translate())
            : Data.IsWaitingForBonusSpin(now) && Data.BonusSpinFrom < bonusEnd
                ? (Data.BonusSpinFrom, "wheel.bonus_in".Translate((bonusEnd - Data.BonusSpinFrom).Format(TimeSpanFormat.HighestNonZero)))
            : (Market!.ExpiresAt, "GUI1596".Translate());
        _countdown.Init(end, "", prefix);
    }

    void InitVideoButton()
    {
        var now = Context.ServerTime;
        bool isInvalid = Data.IsNextSpinInvalid(now);
        _videoButton.SetActive(!isInvalid);
        if (isInvalid)
        {
            Report($"Invalid Lucky Wheel time on video button (next spin available at {Data.NextSpinAvailableAt})");
            return;
        }
        bool isSpent = Data.DailyLimitReached() && !Data.IsBonusSpinActive(now);
        string text = Wheels.IsLuckyWheelExpired(Data.Id) ? "GUI369" : isSpent && !Data.IsWaitingForBonusSpin(now) ? "GUI275" : "GUI1593";
        var video = new VideoStrategyParameters(
            Market?.Definition.VideoRewardId ?? 0, Data.NextSpinAvailableAt, IsDouble: false, CanSpin, Context,
            CustomText: text.Translate(), HideTimer: isSpent || IsBusy) { HideAdButton = Context.HasSkipAd() };
        _videoButton.Init(new VideoStrategy(video), SpinViaVideoReward, FloatingClaimProgressReward);
        _videoButton.SetStyle(Context.HasSkipAd() ? ButtonStyle.Boosted : ButtonStyle.Primary);
    }

    static void Report(string problem) => Log.Error(problem, nameof(LuckyWheelPopup));

    bool CanSpin() => !IsBusy && !Data.IsChestClaimable() && Data.CanSpin(Context.ServerTime);

    void SpinViaVideoReward()
    {
        Context.ProcessCommand(new LuckyWheelSpinData(Data.Id));
        UpdateVisuals();
    }

    void FloatingClaimProgressReward()
    {
        if (Data.IsChestClaimable() && !IsBusy) Context.Notifications.ShowTranslated("GUI1595");
    }

    void ClaimProgressReward()
    {
        var reward = Data.Definition.Reward;
        Context.ProcessCommand(new LuckyWheelClaimRewardData(Data.Id));
        Context.Popups.Open(new RewardReceivedParameters("GUI020".Translate(), reward, OnClose: () =>
        {
            if (reward.HasItems(ItemCategory.Container)) Context.ScreenNavigator.NavigateToTrainRoulette();
        }));
        UpdateVisuals();
    }

    void SetCloseButtonsEnabled(bool enabled) => (IgnoreBackButton, _exit.Interactable) = (!enabled, enabled);

    void OnRewardReceived(LuckyWheelEvents.OnLuckyWheelRewardReceived e)
    {
        if (e.MarketId != Data.MarketId) return;
        _wheel.PlayWinningAnimation(e.Slot, OnSpinShown);
        SetCloseButtonsEnabled(!_wheel.IsSpinning);
        UpdateVisuals();
    }

    void OnSpinShown()
    {
        SetCloseButtonsEnabled(true);
        Show(skipAnimation: !Data.DailyLimitReached());
    }

    void OnLuckyWheelChanged(LuckyWheelEvents.OnLuckyWheelChanged e)
    {
        if (e.LuckyWheelId == Parameters.Id) Reinit();
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (e.Category == BoostCategory.SkipAd) InitVideoButton();
    }
}
