namespace Hollowmere.Ui;

[PopupData(PopupIds.EventEnd)]
public sealed record EventEndParameters(EventData EventData);

/// <summary>Tells the player that an event has ended. What they have won can be collected until it expires.</summary>
public sealed class EventEndPopup : MerrowPopup<EventEndParameters>
{
    [Wire] EventFrame _frame = null!;
    [Wire] EventBanner _banner = null!;
    [Wire] Text _message = null!;
    [Wire] UiRect _wonLabel = null!;
    [Wire] RewardView _won = null!;
    [Wire] EventResults _results = null!;
    [Wire] Text _waitingText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _infoButton = null!;

    protected override void Init()
    {
        var data = Parameters.EventData;
        _frame.Init(data.PresentationData);
        _banner.Init(data.PresentationData);
        _message.Value = data.FinishedText().Translate();
        _results.Init(data, page => Context.ScreenNavigator.NavigateToEvent(data, page));
        _countdown.Init(data.Activity.ExpiresAt, textPrefix: "GUI901".Translate());
        ShowWon();
        ShowWaiting();
        RegisterEvent<GiftEvents.OnGiftAdded>(_ => ShowWon());
        RegisterEvent<GameNotifications.OnNotificationChanged>(_ => ShowWaiting());
        ScheduleEachSecond(CloseWhenExpired);
    }

    /// <summary>
    /// Saves that the player has seen the popup. It may have opened while nobody was there, and a restart of the game does not close it.
    /// </summary>
    protected override void OnClose()
    {
        base.OnClose();
        Context.Event.SaveSeenEvent(Parameters.EventData.UniqueId, StorageKeys.HasSeenEventEnd);
    }

    void ShowWon()
    {
        bool hasWon = _won.ShowWon(Parameters.EventData);
        _wonLabel.SetActive(hasWon);
        if (hasWon) _banner.HideSign();                                  // it would stick out behind the prizes
    }

    /// <summary>
    /// Shows how many rewards wait. That can still change: a contest pays when its teams have been ranked, a moment after its end.
    /// </summary>
    void ShowWaiting()
    {
        var data = Parameters.EventData;
        int jobs = data.CountFinishedJobs(Context), prizes = data.CountGamePrizes(Context);
        int waiting = jobs + prizes + data.CountContestPrizes(Context).All + data.CountRankingPrizes(Context)
            + Context.GetModel<IEventModel>().GetUnclaimedMilestonesCount(data.Id);
        _waitingText.Value = waiting > 0 ? "event.rewards_wait".Translate(waiting) : "";
        _infoButton.SetOnClickListener(() => Context.ScreenNavigator.NavigateToEvent(data,
            jobs > 0 ? EventTabs.Info : prizes > 0 ? null : data.FindPrizes(Context) ?? EventTabs.Info));
    }

    void CloseWhenExpired()
    {
        if (Parameters.EventData.Activity.HasExpired(Context.ServerTime)) CloseSelf();
    }
}
