namespace Hollowmere.Ui;

/// <summary>Sells a container or a reward pool, one purchase after another.</summary>
public abstract class RouletteOfferStrategy : TrainRouletteStrategy
{
    protected const int Unlimited = -1;

    RewardPoolPanelParameters? _shown;

    /// <summary>Whether the player is offered another one after collecting the last.</summary>
    protected abstract bool HasMore { get; }

    public override void Init(PresentationContext context, TrainRouletteReferences references)
    {
        base.Init(context, references);
        var offer = GetOffer();
        offer.Amount = _shown?.Amount ?? 1;                              // after a look elsewhere for what the price lacked
        _shown = offer;
        Show(RewardsOf(offer.Droppable));
        References.Roulette.StartAutoScroll();
        references.ContainerInfoPanel.Init(offer);
        ShowCloseButton();
    }

    public override void OnCollectButtonClicked()
    {
        if (HasMore) Init(Context, References);
        else References.CloseTurntable!();
    }

    protected abstract RewardPoolPanelParameters GetOffer();

    /// <summary>Pays, and lets the strip spin. The offer stays if it costs bonus coins, since the server may refuse the purchase.</summary>
    /// <param name="input">The command that pays; null if the server sends the container by itself.</param>
    protected void Buy(ICommandInputData? input, Price price)
    {
        if (input != null) Context.ProcessCommand(input);
        if (price.IsOrvelCoins()) return;
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_purchase);
        HidePanels();
    }

    protected static Item DroppableOf(Reward reward) =>
        reward.OrderBy(static item => item.Id != ItemCategory.Container)
            .First(static item => item.Id is ItemCategory.Container or ItemCategory.RewardPool).WithAmount(1);
}

/// <summary>Sells a container that the shop always has.</summary>
public sealed class ContainerOfferStrategy(OfferContainerDefinition offer) : RouletteOfferStrategy
{
    OfferContainerDefinition _offer = offer;

    /// <summary>Whether the container was offered as part of the lesson. The player may skip the lesson before clicking "Free".</summary>
    bool _isLesson;

    /// <summary>A container with a waiting time is not offered again before that is over.</summary>
    protected override bool HasMore =>
        Context.GetModel<IShopModel>().IsOfferContainerAvailable(FindOffer().Id, Context.ServerTime, includeOnCooldown: false);

    public override void SendTrackingEvent()
    {
        if (_offer.IsInApp) Context.EventTracking.SendShopOpen(ShopOpenEvent.CreateContainerDetail(_offer.Id));
    }

    protected override RewardPoolPanelParameters GetOffer()
    {
        _offer = FindOffer();
        _isLesson = _offer.IsFreeInTutorial(Context);
        var price = _isLesson ? _offer.Price.WithAmount(0) : _offer.Price;
        bool isGiven = !price.IsArticle() || price.IsFree();
        return new(new Item(ItemCategory.Container, _offer.Containers[0], 1, 0), new Price(price), OnPurchaseConfirmed)
        {
            AvailableAt = Context.ServerTime + Context.GetModel<IShopModel>().GetContainerCooldown(_offer, Context.ServerTime),
            AllowMultiPurchase = !isGiven && _offer.CooldownDuration == 0,
        };
    }

    /// <summary>Returns, of all offers with these containers, the one that is available first.</summary>
    OfferContainerDefinition FindOffer() =>
        Context.Shop.GetMostSuitableContainerPerOffer(_offer.ContentCategory, _offer.ContainersRaw) ?? _offer;

    void OnPurchaseConfirmed(int amount) => Buy(_isLesson ? null : new BuyContainerInput(_offer.Id, amount), _offer.Price);
}

/// <summary>Sells an offer of a market, until the market closes.</summary>
/// <param name="offer">Its reward holds a container or a reward pool.</param>
/// <param name="autoClaimFree">Whether a free offer is taken without a click.</param>
public sealed class MarketOfferStrategy(MarketOfferData offer, bool autoClaimFree) : RouletteOfferStrategy
{
    Article Price => offer.Prices[0];

    protected override bool HasMore => IsOnSale() && offer.IsPurchasable(Context.ServerTime);

    public override void Init(PresentationContext context, TrainRouletteReferences references)
    {
        base.Init(context, references);
        context.Scheduler!.ScheduleOnce(CloseRoulette, offer.Market.ExpiresAt - context.ServerTime);
        if (autoClaimFree && Price.IsFree() && HasMore) OnPurchaseConfirmed(1);
    }

    public override void Dispose()
    {
        Context.Scheduler?.Unschedule(CloseRoulette);
        base.Dispose();
    }

    protected override RewardPoolPanelParameters GetOffer() => new(DroppableOf(offer.Reward), new Price(Price), OnPurchaseConfirmed)
    {
        IsTransaction = transaction => transaction.IsMatch(offer),
        IsOnSale = IsOnSale,
        AvailableCount = offer.Reward.FindTrain(Context) != null ? 1             // a second one of the same would be of no use
            : offer.AvailabilityCount == Unlimited ? null : offer.CurrentlyAvailableCount,
        AvailableAt = offer.PurchasableAt,
        AllowMultiPurchase = !Price.IsOrvelCoins() && offer.Cooldown == 0,
    };

    bool IsOnSale() => offer.Market.IsAvailable(Context.ServerTime) && Context.GetModel<IMarketModel>().Sells(offer)
        && Context.GameModel.IsUseful(offer);

    void OnPurchaseConfirmed(int amount)
    {
        for (int i = 1; i < amount; i++) Context.ProcessCommand(new PurchaseMarketOfferData(offer.Market.Id, offer.Slot, Price.Id));
        Buy(new PurchaseMarketOfferImmediateData(offer.Market.Id, offer.Slot, Price.Id), Price);
    }

    /// <summary>Closes the roulette, unless something that was bought is being opened.</summary>
    void CloseRoulette()
    {
        if (!IsOpening) References.CloseTurntable!();
    }
}

/// <summary>Sells a pack of a special offer that holds a container.</summary>
public sealed class SpecialOfferStrategy(SpecialOfferData specialOffer, SpecialOfferPack offerPack) : RouletteOfferStrategy
{
    protected override bool HasMore => offerPack.IsAvailable && specialOffer.IsAvailable(Context.ServerTime);

    public override void SendTrackingEvent()
    {
        if (offerPack.IsInApp)
            Context.EventTracking.SendShopOpen(ShopOpenEvent.CreateSpecialOfferContainerDetail($"{offerPack.ReferenceId}"));
    }

    protected override RewardPoolPanelParameters GetOffer()
    {
        var pack = offerPack.Definition;
        return new(DroppableOf(pack.Reward), offerPack.Price, OnPurchaseConfirmed)
        {
            IsOnSale = () => specialOffer.IsAvailable(Context.ServerTime),
            AvailableCount = pack.AvailableCount == Unlimited ? null : pack.AvailableCount - offerPack.PurchaseCount,
            AvailableAt = specialOffer.GetPurchasableAt(offerPack),
            IsTransaction = transaction => transaction.IsMatch(specialOffer, offerPack),
        };
    }

    /// <summary>Buys the pack. The offer stays visible while the store asks, since the player may decline there.</summary>
    void OnPurchaseConfirmed(int amount)
    {
        if (offerPack.IsInApp) ShopOfferUtils.BuyInStore(offerPack.ReferenceId, Context);
        else Buy(new BuySpecialOfferImmediateCommandInput(specialOffer.Definition.Id, offerPack.DefinitionId), offerPack.Price);
    }
}
