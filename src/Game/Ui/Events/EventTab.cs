using Hollowmere.Models.Events;

namespace Hollowmere.Ui;

/// <summary>A page of the event popup. A new one is such a class and a line in the popup's template.</summary>
public interface IEventTab
{
    /// <summary>The popup opens here when nothing else waits for the player.</summary>
    bool IsFrontPage => false;

    /// <summary>For every event, also one that has nothing for this page.</summary>
    void Init(EventData data);
}

public abstract class EventTab : PopupTab, IEventTab
{
    public virtual bool IsFrontPage => false;

    protected EventData Event { get; private set; } = null!;
    protected EventPopup Popup => (EventPopup)Parent!;

    public virtual void Init(EventData data) => Event = data;
}

/// <summary>The ids of the pages that others lead to.</summary>
public static class EventTabs
{
    public const string Info = "event_info";
    public const string Rewards = "event_rewards_with_pass";
    public const string Market = "event_market";
    public const string Contracts = "event_contracts";
    public const string ShipContracts = "event_ship_contract";
    public const string Commodities = "event_commodities";
    public const string CommoditySlots = "event_commodity_slots";
    public const string TreasureHunt = "event_treasure_hunt";
    public const string Voucher = "voucher";
}
