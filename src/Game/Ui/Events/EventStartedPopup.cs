namespace Hollowmere.Ui;

/// <param name="EventId">The event that is shown.</param>
/// <param name="UnseenEvents">The events that count as announced once the popup is shown.</param>
[PopupData(PopupIds.EventStarted)]
public sealed record EventStartedParameters(int EventId, IReadOnlyList<EventData> UnseenEvents);

/// <summary>Greets the player with an event that has begun.</summary>
public sealed class EventStartedPopup : MerrowPopup<EventStartedParameters>
{
    [Wire] EventFrame _frame = null!;
    [Wire] EventBanner _banner = null!;
    [Wire] Text _heading = null!;
    [Wire] Text _message = null!;
    [Wire] Button _redirectButton = null!;

    protected override void Init()
    {
        var data = Context.GetModel<IEventModel>().Get(Parameters.EventId)!;
        _frame.Init(data.PresentationData);
        _banner.Init(data.PresentationData);
        _heading.Value = (data.PresentationData.DescriptionTitleLoca ?? "").Translate();
        _message.Value = (data.PresentationData.DescriptionBodyLoca ?? "").Translate();
        Context.Event.SaveSeenEvents(Parameters.UnseenEvents.Select(static one => one.UniqueId), StorageKeys.HasSeenEventStarted);
        _redirectButton.SetOnClickListener(() =>
        {
            CloseSelf();
            Context.ScreenNavigator.ToEvents(data);
        });
    }
}
