/*
 * Draws the commodities of a hunt and the places on board that hold them. A slot passes its
 * commodity to the card nested in it through InitSlotted, while a list of copies calls Init on its
 * cards directly. Both views look the hunt up by its id at each Init and store none of its state,
 * so they have to be initialised again after a change. Clicks only send a command or open the
 * selection popup; nothing here redraws itself afterwards.
 */
namespace Hollowmere.Ui;

/// <summary>Shows a commodity that a hunt can carry: its destination, and what it pays there.</summary>
public sealed class CommodityView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Image _place = null!, _ticketImage = null!;
    [Wire] Text _commodityNameText = null!;
    [Wire] Text _destinationText = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] Button _assignButton = null!;
    [Wire] Button _unassignButton = null!;
    [Wire] StateMachineComponent _looks = null!;

    /// <param name="initAsAssignable">Whether a copy that isn't on board can be taken there.</param>
    /// <param name="isAssigned">Whether this copy is on board. On the way it can't be taken off.</param>
    public void Init(int treasureHuntId, CommodityData commodity, bool initAsAssignable, bool isAssigned)
    {
        var hunt = Context.GetModel<ITreasureHuntModel>().Get(treasureHuntId)!;
        var (definition, spot) = (commodity.Definition, commodity.Definition.Spot);
        Context.Assets.LoadSprite(_icon, definition.SpriteId);
        Context.Assets.LoadSprite(_place, spot?.PresentationSpriteId);
        Context.Assets.LoadSprite(_ticketImage, hunt.Definition.TicketSpriteId);
        _commodityNameText.Value = definition.NameLocaKey.Translate();
        _destinationText.Value = (spot?.NameLocaKey).Translate();
        _rewards.Init(definition.Reward);
        // The command names the definition, not the copy, so the cards of two equal copies send
        // the same command.
        _assignButton.SetOnClickListener(() => Context.ProcessCommand(new AssignCommodityData(treasureHuntId, definition.Id)));
        _unassignButton.SetOnClickListener(() => Context.ProcessCommand(new UnassignCommodityData(treasureHuntId, definition.Id)));
        var activity = Context.GetModel<IEventModel>().GetByTreasureHuntId(treasureHuntId)?.Activity;
        // The first match wins, so the order matters: a copy on board an active hunt stays
        // "OnTheWay" even when the event is no longer playable, while on an inactive hunt it
        // becomes "LeftBehind". Without an event the comparison yields null, which differs from
        // true, so that also gives "LeftBehind".
        _looks.SetState(
            isAssigned && hunt.IsActive() ? "OnTheWay"
            : activity?.IsPlayable(Context.ServerTime) != true ? "LeftBehind"
            : isAssigned ? "Assigned"
            : initAsAssignable ? "Assignable"
            : "Held");
    }

    /// <summary>Shows a copy in its place on board.</summary>
    public void InitSlotted(int treasureHuntId, CommodityData commodity) =>
        Init(treasureHuntId, commodity, initAsAssignable: false, isAssigned: true);
}

/// <summary>A place on board: filled, empty, or for sale.</summary>
public sealed class CommoditySlotView : OrvelKestraBehavior<PresentationContext>, ISubjectCard
{
    [Wire] CommodityView _filledSlot = null!;
    [Wire] UiRect _emptySlot = null!, _wagon = null!;
    [Wire] Text _headerText = null!;
    [Wire] Image _slotImage = null!, _blankTicketImage = null!;
    [Wire] BuyButtonBehaviour _buySlotButton = null!;
    [Wire] ButtonBehaviour _assignCommodityButton = null!;

    /// <summary>
    /// Built from the header at each read, so it follows the latest Init.
    /// </summary>
    public Subject? Subject => new(_headerText.Value, "boxcar");

    /// <param name="commodity">What is in the place; null for nothing.</param>
    public void Init(CommodityData? commodity, TreasureHuntSlotDefinition slot)
    {
        var hunt = Context.GetModel<ITreasureHuntModel>().Get(slot.TreasureHuntId)!;
        // Ownership decides the header, picture, wagon and buttons; whether the filled or the
        // empty holder shows depends on the commodity alone.
        var (texts, isOwned) = (hunt.Definition, hunt.Slots.Contains(slot.Slot));
        _filledSlot.SetActive(commodity != null);
        _emptySlot.SetActive(commodity == null);
        if (commodity != null) _filledSlot.InitSlotted(hunt.Id, commodity);
        _headerText.Value = (isOwned ? texts.EmptySlotLocaKey : texts.PurchaseSlotLocaKey).Translate();
        Context.Assets.LoadSprite(_slotImage, isOwned ? texts.EmptySlotSpriteId : texts.PurchaseSlotSpriteId);
        Context.Assets.LoadSprite(_blankTicketImage, texts.BlankTicketSpriteId);
        _blankTicketImage.SetActive(isOwned);
        _wagon.SetActive(isOwned);
        _assignCommodityButton.SetActive(isOwned);
        _assignCommodityButton.Init(() => Context.Popups.Open(new CommoditySelectionParameters(hunt.Id)));
        _assignCommodityButton.SetContent(texts.AssignToSlotLocaKey.Translate());
        _buySlotButton.SetActive(!isOwned);
        // One command serves both the validation and the purchase, so the slot that is checked is
        // the one that is bought.
        var purchase = new PurchaseSlotData(hunt.Id, slot.Slot);
        _buySlotButton.Init(
            new BuyWithArticlesStrategy(new(Context, slot.Price, () => !Context.ValidateCommand(purchase).IsFail)
            {
                Question = static () => $"{"GUI029".Translate()}\n\n{"GUI517".Translate()}",
            }),
            () => Context.ProcessCommand(purchase));
    }
}
