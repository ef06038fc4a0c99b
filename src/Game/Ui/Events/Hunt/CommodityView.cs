namespace Hollowmere.Ui;

/// <summary>One thing to be carried: where to, and what it pays there.</summary>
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

    public void Init(TreasureHuntData hunt, CommodityDefinition commodity, string look)
    {
        Context.Assets.LoadSprite(_icon, commodity.SpriteId);
        Context.Assets.LoadSprite(_place, commodity.Spot?.PresentationSpriteId);
        Context.Assets.LoadSprite(_ticketImage, hunt.Definition.TicketSpriteId);
        _commodityNameText.Value = commodity.NameLocaKey.Translate();
        _destinationText.Value = (commodity.Spot?.NameLocaKey).Translate();
        _rewards.Init(commodity.Reward);
        _assignButton.SetOnClickListener(() => Context.ProcessCommand(new AssignCommodityData(hunt.Id, commodity.Id)));
        _unassignButton.SetOnClickListener(() => Context.ProcessCommand(new UnassignCommodityData(hunt.Id, commodity.Id)));
        _looks.SetState(look);
    }

    /// <summary>Shows a commodity on board. It can't be taken off on the way.</summary>
    public void InitAssigned(TreasureHuntData hunt, CommodityDefinition commodity) =>
        Init(hunt, commodity, hunt.IsActive() ? "OnTheWay" : "Assigned");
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

    public Subject? Subject => new(_headerText.Value, "boxcar");

    public void Init(TreasureHuntData hunt, TreasureHuntSlotDefinition slot, CommodityDefinition? commodity)
    {
        var (texts, isOwned) = (hunt.Definition, hunt.Slots.Contains(slot.Slot));
        _filledSlot.SetActive(commodity != null);
        _emptySlot.SetActive(commodity == null);
        if (commodity != null) _filledSlot.InitAssigned(hunt, commodity);
        _headerText.Value = (isOwned ? texts.EmptySlotLocaKey : texts.PurchaseSlotLocaKey).Translate();
        Context.Assets.LoadSprite(_slotImage, isOwned ? texts.EmptySlotSpriteId : texts.PurchaseSlotSpriteId);
        Context.Assets.LoadSprite(_blankTicketImage, texts.BlankTicketSpriteId);
        _blankTicketImage.SetActive(isOwned);
        _wagon.SetActive(isOwned);
        _assignCommodityButton.SetActive(isOwned);
        _assignCommodityButton.Init(() => Context.Popups.Open(new CommoditySelectionParameters(hunt.Id)));
        _assignCommodityButton.SetContent(texts.AssignToSlotLocaKey.Translate());
        _buySlotButton.SetActive(!isOwned);
        var purchase = new PurchaseSlotData(hunt.Id, slot.Slot);
        _buySlotButton.Init(
            new BuyWithArticlesStrategy(new(Context, slot.Price, () => !Context.ValidateCommand(purchase).IsFail)
            {
                Question = static () => $"{"GUI029".Translate()}\n\n{"GUI517".Translate()}",
            }),
            () => Context.ProcessCommand(purchase));
    }
}
