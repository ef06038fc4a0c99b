namespace Hollowmere.Ui;

/// <summary>
/// The button that buys a pack, whatever it costs. The pack is paid for before its contents are shown, so the player already owns what they
/// see.
/// </summary>
public sealed class SpecialOfferPaymentModule : SpecialOfferPackModule
{
    [Wire] BuyButtonBehaviour _buyButton = null!;
    [Wire] UiRect? _soldOutOverlay;
    [Wire] bool _showWhenSoldOut = true;
    [Wire] ClaimButtonType _claimType = ClaimButtonType.Free;
    [Wire] List<PaymentCondition> _conditions = [];

    public override void OnReturnToPool() => _buyButton.Clear();

    protected override void OnInit()
    {
        _soldOutOverlay?.ShowWhenHere(!Pack.IsAvailable);
        _buyButton.SetActive(Pack.IsAvailable || _showWhenSoldOut);
        if (!ArticlesHelper.IsFakeCurrency(Pack.Price.Article.Id)) SpecialOfferPurchase.Show(_buyButton, Offer, Pack, _claimType, _conditions);
    }
}

/// <summary>
/// Something that the player has to do before a pack is bought, such as answering questions. The first argument tells whether the pack is
/// still sold, the second one buys it.
/// </summary>
public delegate void AskBeforePurchase(Func<bool> isAvailable, Action buy);

/// <summary>Handles a purchase, from the price on a button to the popup that shows the contents of the pack.</summary>
public sealed class SpecialOfferPurchase(
    PresentationContext context, SpecialOfferData offer, SpecialOfferPack pack, IReadOnlyList<PaymentCondition> conditions,
    AskBeforePurchase? ask)
{
    readonly bool _wasPlayed = context.GameModel.IsPlayable(offer.Definition.EventId);

    /// <summary>Makes any button sell a pack.</summary>
    public static void Show(
        BuyButtonBehaviour button, SpecialOfferData offer, SpecialOfferPack pack, ClaimButtonType claimType = ClaimButtonType.Free,
        IReadOnlyList<PaymentCondition>? conditions = null, AskBeforePurchase? ask = null)
    {
        if (!pack.IsAvailable)
        {
            bool isPaid = pack.IsInApp || pack.Price.IsArticle();
            PriceTag.ShowClosed(button, isPaid && !offer.IsJourney ? "GUI359" : "GUI880");
            return;
        }
        var purchase = new SpecialOfferPurchase(button.Context, offer, pack, conditions ?? [], ask);
        if (offer.IsMissed(pack, button.Context.ServerTime))
        {
            PriceTag.ShowClosed(button, "shop.missed", purchase.OnDisabledClick);
            return;
        }
        new PriceTag(pack.Price, purchase.IsAvailable)
        {
            AvailableFrom = purchase.UnmetCondition == null ? offer.GetPurchasableAt(pack) : default,
            VideoRewardId = pack.Price.Article.Amount,
            ClaimType = claimType,
            IsTransaction = transaction => transaction.IsMatch(offer, pack),
        }.Show(button, purchase.OnBuyClicked, purchase.OnDisabledClick);
        if (ask == null && ShopOfferUtils.HiresInVain(pack.Definition.Reward, button.Context)) button.SetStyle(ButtonStyle.Quiet);
    }

    /// <summary>
    /// Whether the pack is still sold as it was shown. A pack of an event is worth less once that has ended, and points are worth nothing
    /// once their track is full.
    /// </summary>
    bool IsSold => offer.IsAvailable(context.ServerTime) && context.GameModel.IsUseful(offer) && pack.Definition.IsLacked(context.GameModel)
        && context.GameModel.IsPlayable(offer.Definition.EventId) == _wasPlayed;

    PaymentCondition? UnmetCondition => conditions.FirstOrDefault(condition => !condition.IsMet(offer, pack));

    bool IsAvailable() => IsSold && UnmetCondition == null && pack.IsAvailable;

    void OnBuyClicked()
    {
        if (ask != null) ask(IsAvailable, OnPurchaseConfirmed);
        else if (!pack.TryOpenDispatcherConfirmation(context, IsAvailable, OnPurchaseConfirmed)) OnPurchaseConfirmed();
    }

    void OnPurchaseConfirmed()
    {
        context.EventTracking.Send(new SpecialOfferEvent(offer.Definition.Id, "activate"));
        var command = new BuySpecialOfferImmediateCommandInput(offer.Definition.Id, pack.DefinitionId);
        if (!IsAvailable() || (!pack.IsInApp && context.ValidateCommand(command).IsFail)) OnDisabledClick();
        else if (pack.IsInApp) ShopOfferUtils.BuyInStore(pack.ReferenceId, context);
        else
        {
            context.ProcessCommand(command);
            if (!pack.Price.IsOrvelCoins()) context.ShowBought(pack.Definition.GetScaledReward(context));
        }
    }

    void OnDisabledClick()
    {
        if (GetUnavailableReason() is { } reason) context.Notifications.Show(reason);
        else if (pack.Price.IsArticle())
            context.Shop.TryResolveInsufficient(pack.Price.Article, ResolveInsufficientOptions.ShowFloatingText);
    }

    string? GetUnavailableReason()
    {
        if (!IsSold) return "GUI344".Translate();
        if (offer.IsMissed(pack, context.ServerTime)) return "shop.why_missed".Translate();
        if (UnmetCondition is { } unmet) return unmet.GetUnavailableReason(pack).Translate();
        var wait = offer.GetPurchasableAt(pack) - context.ServerTime;
        return wait > TimeSpan.Zero ? "GUI032".Translate(wait.FromNow()) : null;
    }
}
