namespace Hollowmere.Ui;

[PopupData(PopupIds.CalendarClaim)]
public sealed record CalendarClaimParameters(CalendarDayDefinition Definition);

/// <summary>
/// Gives the player today's gift of a calendar, doubled after a video. If the popup is still open when the day ends, they get the gift,
/// too.
/// </summary>
public sealed class CalendarClaimPopup : MerrowPopup<CalendarClaimParameters>
{

    [Wire] Text _headerText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] BuyButtonBehaviour _claimButton = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;

    /// <summary>What the gift becomes if it is doubled.</summary>
    [Wire] MultipliedItemBehaviour _doubled = null!;

    CalendarDayDefinition Day => Parameters.Definition;
    Reward Reward => Context.GetModel<IShopModel>().ScaleRewardByPlayerRegion(Day.Reward);

    bool CanBeDoubled => Reward.HasItems(ItemCategory.Article) && Context.CanDouble();
    bool SkipsVideo => CanBeDoubled && Context.HasSkipAd();

    public void ClaimAtEnd()
    {
        if (SkipsVideo) ClaimRewardWithVideo();
        else ClaimReward();
    }

    protected override void Init()
    {
        var end = Context.GetModel<ICalendarModel>().GetCalendar(Day.CalendarId)!.GetUnlockTime(Day.Day + 1);
        ScheduleOnce(ClaimAtEnd, end - Context.ServerTime);
        _headerText.Value = "calendar.day".Translate(Day.Day);
        _rewards.Init(Reward);
        _rewards.Reveal();
        InitButtons();
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _claimButton.Clear();
        _videoButton.Clear();
        _doubled.Clear();
    }

    void InitButtons()
    {
        _claimButton.SetActive(!SkipsVideo);
        _claimButton.Init(new ClaimStrategy(Context, DateTime.MinValue), ClaimReward);
        _videoButton.SetActive(CanBeDoubled);
        _doubled.SetActive(CanBeDoubled);
        if (CanBeDoubled) _doubled.Init(Reward.First(static item => item.Id == ItemCategory.Article), multiplier: 2);
        var video = new VideoStrategyParameters(
            VideoRewardCategory.Calendar, DateTime.MinValue, IsDouble: true, null, Context, CustomText: SkipsVideo ? VideoStrategy.ClaimDoubled : null);
        _videoButton.Init(new VideoStrategy(video with { HideAdButton = SkipsVideo }), ClaimRewardWithVideo);
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (e.Category == BoostCategory.SkipAd) InitButtons();
    }

    void ClaimReward() => Claim(new(Day.CalendarId, Day.Day), times: 1);
    void ClaimRewardWithVideo() => Claim(new CollectCalendarDayViaVideoCommandInput(Day.CalendarId, Day.Day), times: 2);

    void Claim(CollectCalendarDayCommandInput command, int times)
    {
        CloseAlone();
        Context.ShowWinning(Reward, _rewards.Transform.Center, () => Context.ProcessCommand(command), times: times);
    }
}
