namespace Hollowmere.Ui;

/// <summary>The pictures and the name that a hunt uses for the commodities on board.</summary>
/// <param name="TicketSpriteId">The label behind each commodity.</param>
public readonly record struct CommodityPresentation(string BackgroundSpriteId, string TicketSpriteId, string TicketsLocaKey);

/// <summary>The strip below a hunt's map: what was delivered on this run and what is still on board, sorted by kind.</summary>
public sealed class MapCommoditiesBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _backgroundImage = null!;
    [Wire] Text _passengersText = null!;
    [Wire] UiRect _ticketsParent = null!;
    [Wire] MapCommodityBehaviour _ticketPrefab = null!;

    /// <param name="commodities">The kinds on board.</param>
    /// <param name="consumedCommodities">One entry for each unit that was delivered.</param>
    public void Init(IEnumerable<int> commodities, IEnumerable<int> consumedCommodities, CommodityPresentation presentation)
    {
        Context.Assets.LoadSprite(_backgroundImage, presentation.BackgroundSpriteId);
        _backgroundImage.SetActive(presentation.BackgroundSpriteId != "");
        _passengersText.Value = presentation.TicketsLocaKey.Translate();
        Context.Pool.ReturnChildren(_ticketPrefab, _ticketsParent);
        var onBoard = commodities.SelectMany(id => Enumerable.Repeat(id, Context.GetModel<ICommodityModel>().Get(id)?.AssignedCount ?? 0));
        var tickets = consumedCommodities.Select(static id => (Id: id, IsDelivered: true))
            .Concat(onBoard.Select(static id => (Id: id, IsDelivered: false))).OrderBy(static ticket => ticket.Id);
        foreach (var (id, isDelivered) in tickets)
            Context.Pool.Retrieve(_ticketPrefab, _ticketsParent)!
                .Init(Context.Definitions.Get<CommodityDefinition>(id), presentation.TicketSpriteId, isDelivered);
    }
}

/// <summary>One commodity of the run, on board or delivered.</summary>
public sealed class MapCommodityBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _mainImage = null!, _iconImage = null!;
    [Wire] Text _spotText = null!;
    [Wire] UiRect _delivered = null!;

    public void Init(CommodityDefinition definition, string ticketSpriteId, bool isDelivered)
    {
        Context.Assets.LoadSprite(_mainImage, ticketSpriteId);
        Context.Assets.LoadSprite(_iconImage, definition.SpriteId);
        _spotText.Value = (definition.Spot?.NameLocaKey).Translate();
        _delivered.SetActive(isDelivered);
    }
}
