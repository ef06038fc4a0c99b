namespace Hollowmere.Ui;

[PopupData(PopupIds.DailyReward)]
public sealed record DailyRewardParameters(DailyRewardData Data);

/// <summary>Shows today's gift among those of the week. However the popup is closed, the gift is collected.</summary>
public sealed class DailyRewardPopup : MerrowPopup<DailyRewardParameters>
{

    [Wire] Transform _daysParent = null!;
    [Wire] DailyRewardDayView _dayPrefab = null!;
    [Wire] Button _claimButton = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    DailyRewardDayView? _todayView;
    DateTime _adStartedAt;
    bool _isDoubled;

    public override string FaderCategory => "";

    DailyRewardData Data => Parameters.Data;
    bool CanDouble => Data.Today?.HasItems(ItemCategory.Article) == true && Context.CanDouble();
    bool DoublesByItself => CanDouble && Context.HasSkipAd();

    /// <summary>
    /// The time of the claim, but at the latest the end of the offer. The popup closes at that end by itself, but only later if the
    /// computer is asleep then.
    /// </summary>
    DateTime SeenAt => Data.IsExpired(Context.ServerTime) ? Data.ExpiresAt : Context.ServerTime;

    protected override void Init()
    {
        ScheduleOnce(CloseSelf, Data.ExpiresAt - Context.ServerTime);
        _countdown.Init(Data.ExpiresAt, "", "daily.ready_for".Translate());
        InitDays();
        InitButtons();
        ShowBoostIndicator(BoostCategory.SkipAd);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
    }

    protected override void OnClose()
    {
        base.OnClose();
        HideBoostIndicator();
        Claim();
        _isDoubled = false;
    }

    void InitDays()
    {
        Context.Pool.ReturnChildren(_dayPrefab, _daysParent);
        for (int day = 0; day < Data.Rewards.Count; day++)
        {
            var view = Context.Pool.Retrieve(_dayPrefab, _daysParent)!;
            var state = day == Data.Day ? ClaimState.Ready : day < Data.Day ? ClaimState.Claimed : ClaimState.Unclaimed;
            view.Init(Data.Rewards[day], state, day == Data.Day ? "GUI230".Translate() : $"{"GUI342".Translate()} {day + 1}");
            if (day == Data.Day) _todayView = view;
        }
        if (_isDoubled) _todayView?.MakeItDouble();
    }

    void InitButtons()
    {
        _claimButton.SetOnClickListener(CloseSelf);
        _claimButton.Object.Active = !DoublesByItself;
        _videoButton.Object.Active = CanDouble && (DoublesByItself || !_isDoubled);
        if (!_videoButton.Object.Active) return;
        string text = DoublesByItself ? VideoStrategy.ClaimDoubled : "daily.double".Translate();
        var video = new VideoStrategyParameters(VideoRewardCategory.DailyReward, default, IsDouble: true, null, Context, time => _adStartedAt = time, text)
        {
            HideAdButton = DoublesByItself,
        };
        _videoButton.Init(new VideoStrategy(video), DoublesByItself ? CloseSelf : OnVideoRewardClaimed);
    }

    void OnVideoRewardClaimed()
    {
        _isDoubled = true;
        _videoButton.Object.Active = false;
        _todayView?.MakeItDouble();
    }

    void Claim()
    {
        if (_isDoubled) Context.ProcessCommand(new ClaimDailyRewardWithVideoInput(_adStartedAt));
        else if (DoublesByItself) Context.ProcessCommand(new ClaimDailyRewardWithVideoInput(SeenAt));
        else Context.ProcessCommand(new ClaimDailyRewardInput(SeenAt));
        if (Data.WasClaimedInThisSession()) _todayView?.AnimateCollect(times: _isDoubled || DoublesByItself ? 2 : 1);
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (e.Category == BoostCategory.SkipAd) InitButtons();
    }
}
