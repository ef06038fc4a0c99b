namespace Hollowmere.Models.Commodities;

/// <summary>Any change of the commodity with this id.</summary>
public interface ICommodityEvent : IEvent
{
    int Id { get; }
}

public static class CommodityEvents
{
    public readonly record struct OnCommodityAdded(int Id) : ICommodityEvent;
    public readonly record struct OnCommodityRemoved(int Id) : ICommodityEvent;
    public readonly record struct OnCommodityAssigned(int Id, int Slot) : ICommodityEvent;
    public readonly record struct OnCommodityUnassigned(int Id) : ICommodityEvent;
}
