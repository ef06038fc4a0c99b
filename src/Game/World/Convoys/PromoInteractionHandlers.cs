namespace Hollowmere.World;

/// <summary>
/// Lets the train wait until the player has looked at its offer, but only for a few minutes, because the player's own trains need the
/// platform.
/// </summary>
abstract class PromoInteractionHandler : ConvoyInteractionHandler
{
    static readonly TimeSpan LongestStay = TimeSpan.FromMinutes(3);

    DateTime _leavesAt;

    protected virtual bool IsOfferGone => false;

    public override void Start()
    {
        if (IsOfferGone)
        {
            Finish();
            return;
        }
        _leavesAt = Context.ServerTime + LongestStay;
        Convoy.ClickHandler!.SetOnClickOverride(OnTrainClicked);
        CreateMarker(OnClick);
        ScheduleEachSecond(LeaveWhenDue);
    }

    protected abstract void CreateMarker(Action onClick);
    protected abstract void OpenOffer();

    void LeaveWhenDue()
    {
        if (Context.ServerTime >= _leavesAt || IsOfferGone) Finish();
    }

    void OnTrainClicked()
    {
        if (Context.Input.IsWorldObjectSelectable()) OnClick();
    }

    void OnClick()
    {
        OpenOffer();
        Finish();
    }
}

/// <summary>Also lets the train leave when its special offer has been bought, has ended or is no longer of use.</summary>
/// <param name="name">The kind of the offer, for the log.</param>
abstract class OfferPromoInteractionHandler(string markerSpriteId, string name) : PromoInteractionHandler
{
    int _purchases;

    protected SpecialOfferData Offer => Convoy.GetData<SpecialOfferData>()!;
    protected override bool IsOfferGone =>
        !Offer.IsAvailable(Context.ServerTime) || Offer.PurchaseCount > _purchases || !Context.GameModel.IsUseful(Offer);

    public override void Start()
    {
        if (!Convoy.TryGetData<SpecialOfferData>(out var offer))
        {
            Log.Warning($"{name} promo interaction without any offer for '{Convoy.Id}'! Skipping..", ConvoySystem.LogTag);
            Finish();
            return;
        }
        _purchases = offer.PurchaseCount;
        base.Start();
    }

    protected override void CreateMarker(Action onClick) =>
        Context.Markers.Create<TrainOfferMarker>(Convoy.MarkerParent!)?.Init(markerSpriteId, Offer.ExpiresAt, onClick);
}

sealed class SpecialOfferPromoInteractionHandler() : OfferPromoInteractionHandler(TrainOfferMarker.Sale, "Special offer")
{
    protected override void OpenOffer() => Offer.Open(Context);
}

sealed class PassPromoInteractionHandler() : OfferPromoInteractionHandler(TrainOfferMarker.Pass, "Event pass")
{
    protected override void OpenOffer() => Offer.OpenPass(Context);
}

/// <summary>Opens what trains advertise.</summary>
static class PromoExtensions
{
    public static void Open(this SpecialOfferData offer, PresentationContext context)
    {
        if (offer.IsJourney) context.Popups.Open(new JourneyParameters(offer.Definition.Id));
        else context.ScreenNavigator.ToShop(offer.Definition.Id, null);
    }

    /// <summary>Opens the event to which the pass belongs.</summary>
    public static void OpenPass(this SpecialOfferData offer, PresentationContext context)
    {
        var timed = context.GetModel<IEventModel>().GetByMilestoneId(offer.Metadata.UnlockedMilestoneId);
        if (timed?.Activity.IsValid(context.ServerTime) == true) context.ScreenNavigator.NavigateToEvent(timed, EventTabs.Rewards);
    }
}
