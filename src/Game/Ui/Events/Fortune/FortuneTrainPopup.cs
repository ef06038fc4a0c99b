namespace Hollowmere.Ui;

[PopupData(PopupIds.FortuneTrain)]
public sealed record FortuneTrainParameters(EventData Data, Action? OnClose = null);

/// <summary>The window of an event that is a journey of several days. It closes when the event has expired.</summary>
public sealed class FortuneTrainPopup : MerrowPopup<FortuneTrainParameters>
{
    const float ExpiryNotice = 3.5f;
    const string HelpPage = "fortune";

    [Wire] EventFrame _frame = null!;
    [Wire] FortuneTrainTab _fortuneTrainTab = null!;
    [Wire] InfoButton _infoButton = null!;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        Context.Event.ShowEvent(Parameters.Data.Id);
        _frame.Init(Parameters.Data);
        _infoButton.Init(Parameters.Data.PresentationData.GetInfo(HelpPage));
        _fortuneTrainTab.Init(Parameters.Data);
        _fortuneTrainTab.Show();
    }

    protected override void OnUpdate()
    {
        if (State != PopupState.Open || !Parameters.Data.Activity.HasExpired(Context.ServerTime)) return;
        Context.Notifications.ShowTranslated("DYN049", ExpiryNotice);
        CloseSelf();
    }

    protected override void OnClose()
    {
        base.OnClose();
        SaveSeenEnd();
        Context.Event.HideEvent();
        Parameters.OnClose?.Invoke();
    }

    /// <summary>Keeps <see cref="EventEndPopup"/> from repeating what the player has just read here.</summary>
    void SaveSeenEnd()
    {
        var data = Parameters.Data;
        if (ActiveAndEnabled && data.Activity.HasEnded(Context.ServerTime))
            Context.Event.SaveSeenEvent(data.UniqueId, StorageKeys.HasSeenEventEnd);
    }
}
