namespace Hollowmere.Presentation;

/// <summary>The ways to events.</summary>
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

    /// <summary>To all that runs now.</summary>
    public void ToEvents() => Context.Popups.Open(PopupIds.EventHub);

    public void ToEventRegion(EventData data) => NavigateToMapScreen(ScreenEnum.LocalMap, data.Definition.RegionId);

    public void NavigateToPrestige(PrestigeData data, string? initialTab = null, Action? onClose = null) =>
        Context.Popups.Open(new PrestigeParameters(data, initialTab, onClose), ComeBack());
}
