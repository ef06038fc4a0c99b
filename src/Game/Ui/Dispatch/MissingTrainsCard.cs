namespace Hollowmere.Ui;

/// <summary>
/// Leads to the market of an event, since no container holds the event's trains. Closing the market leads back to the target.
/// </summary>
public sealed class MissingTrainsCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _badgeImage = null!;
    [Wire] Button _button = null!;

    /// <summary>Returns whether the target requires the train of an event. Otherwise, the card is hidden.</summary>
    public bool Init(ITripTarget target)
    {
        int eventId = target.Requirements.FirstOrDefault(static wish => wish.Type == TrainRequirement.Event)?.Value ?? 0;
        this.SetActive(eventId != 0);
        if (eventId == 0) return false;
        if (Context.GetModel<IEventModel>().Get(eventId) is { } timed)
            Context.Assets.LoadSprite(_badgeImage, timed.Definition.PresentationData.TrainBadgeSpriteId);
        _button.SetOnClickListener(() =>
            Context.ScreenNavigator.NavigateToEvent(eventId, EventTabs.Market, () => ScheduleOnNextTick(() => ReopenDispatch(target))));
        return true;
    }

    void ReopenDispatch(ITripTarget target)
    {
        if (Context.Screens.ActiveScreen != ScreenEnum.Turntable)
            Context.ScreenNavigator.ToLocation(target, LocationParameters.OpenAndZoomIn);
    }
}
