namespace Hollowmere.Presentation;

/// <summary>Takes the player to events.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToEvent(int eventId, string? initialTab = null, Action? onClose = null, bool closeAll = true)
    {
        if (Context.GetModel<IEventModel>().Get(eventId) is { } data) NavigateToEvent(data, initialTab, onClose, closeAll);
    }

    public void NavigateToEvent(EventData data, string? initialTab = null, Action? onClose = null, bool closeAll = true)
    {
        var back = ComeBack();
        if (closeAll) CloseAllPopups();
        if (EventPopups.IsFortune(data)) Context.Popups.Open(new FortuneTrainParameters(data, onClose), back);
        else Context.Popups.Open(new EventParameters(data, initialTab, onClose), back);
    }

    /// <summary>Opens the overview of all current events.</summary>
    public void ToEvents() => Context.Popups.Open(PopupIds.EventHub);

    /// <summary>Opens the overview where an activity is in sight; null for the first one with a badge.</summary>
    public void ToEvents(ITimedActivity? first) => Context.Popups.Open(new EventHubParameters(first));

    public void ToEventRegion(EventData data) => NavigateToRegion(Context.Definitions.Get<RegionDefinition>(data.Definition.RegionId));

    /// <summary>Shows the offer of a pass, with its deluxe tier while that is still of use.</summary>
    public void ToPassOffer(MilestoneData? pass)
    {
        if (pass?.RewardPassOffer(Context) is not { } offer) Context.Notifications.ShowTranslated("GUI920");
        else if (pass.DeluxeUnlockId(Context) > 0
            && Context.GetModel<IEventModel>().GetByMilestoneId(pass.Id)?.Activity.HasEnded(Context.ServerTime) != true)
            Context.Popups.Open(new DeluxePassParameters(offer, pass));
        else Context.Popups.Open(new EventPassParameters(pass, offer));
    }

    public void NavigateToPrestige(PrestigeData data, string? initialTab = null, Action? onClose = null) =>
        Context.Popups.Open(new PrestigeParameters(data, initialTab, onClose), ComeBack());
}
