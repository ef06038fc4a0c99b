namespace Hollowmere.Presentation;

/// <summary>
/// Opens popups for offers that the player has not been shown: the shop, offers with a popup of their own, and journeys, whose packs lead
/// step by step to a prize.
/// </summary>
public sealed partial class UiScreensBehaviour
{
    /// <summary>The delay after the start in seconds, so that the player sees the station first.</summary>
    const float DefaultDelay = 2;

    readonly HashSet<SpecialOfferData> _queuedStandaloneOffers = [];

    bool _wasJourneyPopupShown;

    /// <summary>Whether journeys open automatically. Not while a test script plays, which would have to expect one everywhere.</summary>
    public static bool OpensJourneys { get; set; } = true;

    /// <summary>
    /// Queues the popups of unseen offers: all that have one of their own, one journey, and the shop. Some players are spared the shop:
    /// they find its offers at the edge of the map.
    /// </summary>
    void CheckSpecialOffers()
    {
        _wasJourneyPopupShown = false;
        foreach (var offer in Context.Shop.GetSpecialOffers(IsStandalone).Where(_queuedStandaloneOffers.Add))
        {
            if (!offer.IsJourney) ShowPacks(offer);
            else if (OpensJourneys) Context.EnqueueAction(() => ShowJourney(offer));
        }
        if (!Context.HasFeature(Feature.NoSpecialOfferPopups)) Context.EnqueueAction(ShowShop);
        var coming = new List<SpecialOfferData>();
        Context.GetModel<IShopModel>().GetSpecialOffers(coming, offer => offer.AvailableFrom >= Context.ServerTime);
        ScheduleSpecialOfferCheck(coming.MinBy(static offer => offer.AvailableFrom));
    }

    /// <summary>
    /// Whether an offer has a popup of its own that is due. A free present is shown at each start until it is claimed, since nothing else
    /// leads to it.
    /// </summary>
    static bool IsStandalone(SpecialOfferData offer) =>
        (!offer.Presented || offer.Packs.Any(IsPresent))
        && SpecialOfferShopElement.StandaloneElements.Contains(offer.Definition.ShopElement);

    static bool IsPresent(SpecialOfferPack pack) => pack.IsAvailable && !pack.IsInApp && pack.Definition.Price.IsFree();

    void ShowPacks(SpecialOfferData offer)
    {
        foreach (var pack in Context.Shop.GetShownPacks(offer))
            Context.EnqueueAction(() =>
            {
                if (pack.IsAvailable && offer.IsAvailable(Context.ServerTime))
                    Context.Popups.Open(new SpecialOfferParameters(offer, pack) { ShowCloseButton = !IsPresent(pack) });
            });
    }

    void ShowJourney(SpecialOfferData offer)
    {
        if (offer.Presented || _wasJourneyPopupShown) return;
        _wasJourneyPopupShown = true;
        Context.Popups.Open(new JourneyParameters(offer.Definition.Id));
    }

    void ShowShop()
    {
        if (Context.Shop.GetSpecialOffers(static offer => offer.IsGeneral() && !offer.Presented).Count > 0)
            ShowShopPopup(ShopCategory.SpecialOffer);
        else if (Context.Shop.GetDispatcherPacks(ContentCategory.Regular).Any(static one => !one.Offer.Presented))
            ShowShopPopup(ShopCategory.Dispatcher);
    }

    void ShowShopPopup(int shopCategory) => Context.ScreenNavigator.ToShop(ContentCategory.Regular, shopCategory, null);

    /// <summary>Checks the offers again when this one becomes available.</summary>
    void ScheduleSpecialOfferCheck(SpecialOfferData? offer)
    {
        if (offer != null) ScheduleOnce(CheckSpecialOffers, offer.AvailableFrom - Context.ServerTime);
    }
}
