namespace Hollowmere.Ui;

[PopupData(PopupIds.CalendarClaim)]
public sealed record CalendarClaimParameters(CalendarDayDefinition Definition);

/// <summary>Today's gift of a calendar: as it is, or doubled after a video.</summary>
public sealed class CalendarClaimPopup : MerrowPopup<CalendarClaimParameters>
{
    const int CalendarVideo = 12;

    [Wire] Text _headerText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] BuyButtonBehaviour _claimButton = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;

    CalendarDayDefinition Day => Parameters.Definition;
    Reward Reward => Context.GetModel<IShopModel>().ScaleRewardByPlayerRegion(Day.Reward);

    protected override void Init()
    {
        bool canBeDoubled = Reward.HasItems(ItemCategory.Article) && Context.CanDouble(), skipsVideo = canBeDoubled && Context.HasSkipAd();
        _headerText.Value = "calendar.day".Translate(Day.Day);
        _rewards.Init(Reward);
        _claimButton.SetActive(!skipsVideo);
        _claimButton.Init(new ClaimStrategy(Context, DateTime.MinValue), () => Claim(new(Day.CalendarId, Day.Day), times: 1));
        _videoButton.SetActive(canBeDoubled);
        _videoButton.Init(
            new VideoStrategy(new(CalendarVideo, DateTime.MinValue, IsDouble: true, null, Context) { HideAdButton = skipsVideo }),
            () => Claim(new CollectCalendarDayViaVideoCommandInput(Day.CalendarId, Day.Day), times: 2));
    }

    protected override void OnClose()
    {
        base.OnClose();
        _claimButton.Clear();
        _videoButton.Clear();
    }

    /// <summary>The day may have passed while the popup was open.</summary>
    void Claim(CollectCalendarDayCommandInput command, int times)
    {
        CloseSelf();
        if (Context.GetModel<ICalendarModel>().GetDayState(Day.CalendarId, Day.Day, Context.ServerTime) == CalendarDayState.Unclaimed)
            Context.ShowWinning(Reward, _rewards.Transform.Position, () => Context.ProcessCommand(command), times: times);
    }
}
