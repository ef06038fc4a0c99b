namespace Hollowmere.Ui;

/// <summary>The market of an event. It stays open after the end, so that nothing earned is lost.</summary>
public sealed class MarketTab : EventTab
{
    [Wire] MarketShelf _shelf = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    [Wire] Image _stalls = null!;

    /// <summary>The market stalls in the event's own region, or those of Alder Vale for an event without a region.</summary>
    string Stalls => Context.Definitions.Find<RegionDefinition>(Event.Definition.RegionId) is { } region
        ? "market/" + region.SpriteId
        : "place/vale-market";

    MarketData? Market => Context.GetModel<IMarketModel>().GetById(Event.MarketId);

    public override bool HasContent() => Event.HasOpenMarket(Context);

    protected override void OnShow()
    {
        _shelf.Init(Event.MarketId, new(Event.UniqueId, ContentCategory.Event, Event.MarketId), () => Popup.OnReopen(TabId));
        Context.Assets.LoadSprite(_stalls, Stalls);
        if (Market?.ExpiresAt < Event.Activity.ExpiresAt)
            _countdown.Init(Market.ExpiresAt, "GUI344".Translate(), "event.market.new_in".Translate());
        else _countdown.Init(Event.Activity.ExpiresAt, textPrefix: "GUI901".Translate());
        Context.EventTracking.SendShopOpen(ShopOpenEvent.CreateMarket(Event.MarketId!));
    }

    protected override void OnHide()
    {
        base.OnHide();
        Context.EventTracking.SendShopClose();
    }
}
