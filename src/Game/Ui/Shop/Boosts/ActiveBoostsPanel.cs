namespace Hollowmere.Ui;

public enum SlotState { Locked, Owned, Purchasable }

/// <summary>Shows the boost shop's slots with the boosts that run in them, and beside the slots the boosts from other sources.</summary>
public sealed class ActiveBoostsPanel : ShopView
{
    [Wire] UiRect _purchasedBoostsParent = null!, _boostsParent = null!, _boostsDivider = null!;
    [Wire] BoostSlotView _slotPrefab = null!;
    [Wire] ActiveBoostView _boostPrefab = null!, _otherBoostPrefab = null!;
    [Wire] Text _titleText = null!, _countText = null!;

    /// <summary>Swings the needle of the gauge to the number of boosts in the slots.</summary>
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    LayoutAnimatorPooled<ActiveBoostView, BoostData> OtherBoosts => field ??= new(_boostsParent, _otherBoostPrefab);

    int _slotListId;
    IReadOnlyList<MarketOfferData> _offers = [];
    Action<BoostData>? _onBoostClicked;

    /// <param name="heading">The heading above the slots.</param>
    public void Init(DividerDefinition? heading, int slotListId, IReadOnlyList<MarketOfferData> offers, Action<BoostData> onBoostClicked)
    {
        _titleText.Value = (heading?.NameLocaKey).Translate();
        (_slotListId, _offers, _onBoostClicked) = (slotListId, offers, onBoostClicked);
        Bind();
    }

    protected override void WhenCreated()
    {
        RefreshOn<SlotEvents.OnSlotPurchased>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
    }

    protected override void Draw()
    {
        Context.Pool.ReturnChildren(_boostPrefab, _purchasedBoostsParent);
        Context.Pool.ReturnChildren(_slotPrefab, _purchasedBoostsParent);
        var running = new List<BoostData>();
        Context.GetModel<IBoostModel>().GetBoosts(running, boost => boost.IsRunning(Context.ServerTime));
        var isSlotted = running.OrderBy(static boost => (boost.ExpiresAt, boost.Id)).ToLookup(IsSlotted);
        foreach (var boost in isSlotted[true]) Context.Pool.Retrieve(_boostPrefab, _purchasedBoostsParent)!.Init(boost);
        OtherBoosts.SetInstances(isSlotted[false]);
        _boostsDivider.SetActive(isSlotted.Contains(false));
        CreateSlots(isSlotted[true].Count());
        RefreshAt([.. running.Select(static boost => boost.ExpiresAt), .. _offers.Select(static offer => offer.PurchasableAt)]);
    }

    public void OnBoostClicked(BoostData boost) => _onBoostClicked?.Invoke(boost);

    /// <summary>
    /// Whether a boost takes up a slot. One that came with a pack doesn't, since the market counts only what it has sold.
    /// </summary>
    bool IsSlotted(BoostData boost) => _offers.Any(offer =>
        offer.PurchasableAt > Context.ServerTime && offer.Reward.HasItem(ItemCategory.Boost, boost.Id));

    /// <summary>Shows the slots without a boost. Of those that the player does not own, only the first can be bought.</summary>
    void CreateSlots(int filled)
    {
        var list = Context.GetModel<ISlotModel>().Get(_slotListId);
        int slots = list?.Count ?? 1, count = Math.Min(filled, slots);
        _countText.Value = $"{count}/{slots}";
        _rivu.StopAndSendEvent("Show", new(this) { ["count"] = count, ["max_count"] = slots });
        if (list == null) return;
        var next = list.Definition.Slots.FirstOrDefault(slot => !list.Slots.Contains(slot.Id));
        foreach (var (index, slot) in list.Definition.Slots.Index())
        {
            var state = list.Slots.Contains(slot.Id) ? SlotState.Owned : slot == next ? SlotState.Purchasable : SlotState.Locked;
            if (state != SlotState.Owned || index >= filled) Context.Pool.Retrieve(_slotPrefab, _purchasedBoostsParent)!.Init(slot, state);
        }
    }
}

/// <summary>A slot in which nothing runs: free, for sale, or to be sold later.</summary>
public sealed class BoostSlotView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] BasicUIStateManager _look = new();
    [Wire] ButtonBehaviour _buyButton = null!;
    [Wire] PriceLook _priceLook = null!;

    public void Init(SlotDefinition slot, SlotState state)
    {
        _look.Initialize(state.ToString());
        if (state != SlotState.Purchasable) return;
        _buyButton.Init(() => Context.PaymentConfirmationManager.PayForAction(
            slot.Price, () => Context.ProcessCommand(new PurchaseSlotInput(slot.SlotListId, slot.Id)), ignoreConfirmationSetting: true,
            subject: new("boosts.one_more".Translate(), "boost/power")));
        _priceLook.Init([slot.Price], ButtonStyle.Purchase, shortStyleName: ButtonStyle.Short);
        _buyButton.SetContent(
            $"{slot.Price.Amount:N0}",
            Context.Definitions.Get<ArticleDefinition>(slot.Price.Id).SpriteId);
    }
}
