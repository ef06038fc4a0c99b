namespace Hollowmere.Ui;

/// <summary>
/// Chooses the page on which the popup opens: where something waits for the player; otherwise, the first time, the page that introduces the
/// event, and later one where they can do something.
/// </summary>
public sealed partial class EventPopup
{
    const string EventTabTutorial = "eventTab_tutorial";

    /// <summary>Whether the first event still has to be explained. The lesson does that on the page that introduces the event.</summary>
    bool IsExplained => Context.Definitions.GetSetting("tutorial", GameSettingKey.EventTutorial) > 0
        && !Context.GetModel<ITutorialModel>().IsTutorialSequenceCompleted(EventTabTutorial);

    protected override string? GetDefaultTab()
    {
        bool isFirstOpen = !Context.Event.WasEventSeen(Event.UniqueId, StorageKeys.HasSeenEventIntroduction);
        Context.Event.SaveSeenEvent(Event.UniqueId, StorageKeys.HasSeenEventIntroduction);
        if (!Event.Activity.HasStarted(Context.ServerTime) || JoinRequired() || IsExplained) return FrontPage();
        if (Event.Activity.HasEnded(Context.ServerTime) && Event.CountGamePrizes(Context) > 0) return FrontPage();
        if (Event.FindPrizes(Context) is { } prizes) return prizes;
        if (EventUtils.HasUnpresentedEPOffer(Event, Context)) return EventTabs.Rewards;
        if (Context.GetModel<ITreasureHuntModel>().Get(Event.Definition.TreasureHuntId)?.IsActive() == true) return EventTabs.TreasureHunt;
        if (isFirstOpen) return FrontPage();
        if (Event.HasMinigame()) return PreferNews(FrontPage());
        string[] pages = Event.Activity.IsPlayable(Context.ServerTime)
            ? [EventTabs.Contracts, EventTabs.ShipContracts, EventTabs.CommoditySlots, EventTabs.Voucher, EventTabs.Market]
            : [EventTabs.Voucher, EventTabs.Market];
        return PreferNews(Array.Find(pages, HasContent) ?? FrontPage());
    }

    /// <summary>Returns the page that introduces the event: that of its minigame, which does so itself, or else the info page.</summary>
    public string FrontPage() =>
        Tabs.LastOrDefault(static tab => tab is IEventTab { IsFrontPage: true } && tab.HasContent())?.TabId ?? EventTabs.Info;
}
