namespace Hollowmere.Ui;

/// <summary>A page of an event's treasure hunt.</summary>
public abstract class HuntTab : EventTab
{
    /// <summary>The event's treasure hunt; null until the event is activated. The server may replace the hunt at any time.</summary>
    protected TreasureHuntData? Hunt => Context.GetModel<ITreasureHuntModel>().Get(Event.Definition.TreasureHuntId);

    /// <summary>The commodities of this event that the player has.</summary>
    protected IEnumerable<CommodityData> Commodities => Context.GetModel<ICommodityModel>().GetAll()
        .Where(commodity => commodity.Definition.EventId == Event.Id).OrderBy(static commodity => commodity.DefinitionId);

    /// <summary>The commodities on board, with one entry for each copy.</summary>
    protected IEnumerable<CommodityData> OnBoard =>
        Commodities.SelectMany(static commodity => Enumerable.Repeat(commodity, commodity.AssignedCount));

    protected void InitTabButton(TabDefinition? tab)
    {
        if (tab != null) (ButtonIconSpriteId, ButtonTextLocaKey) = (tab.SpriteId, tab.NameLocaKey ?? "");
    }
}
