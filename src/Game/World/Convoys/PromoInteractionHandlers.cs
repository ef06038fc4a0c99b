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
abstract class OfferPromoInteractionHandler(string markerSpriteId) : PromoInteractionHandler
{
    int _purchases;

    protected SpecialOfferData Offer => Convoy.GetData<SpecialOfferData>()!;
    protected override bool IsOfferGone =>
        !Offer.IsAvailable(Context.ServerTime) || Offer.PurchaseCount > _purchases || !Context.GameModel.IsUseful(Offer);

    public override void Start()
    {
        _purchases = Offer.PurchaseCount;
        base.Start();
    }

    protected override void CreateMarker(Action onClick) =>
        Context.Markers.Create<TrainOfferMarker>(Convoy.MarkerParent!)?.Init(markerSpriteId, Offer.ExpiresAt, onClick);
}

sealed class SpecialOfferPromoInteractionHandler() : OfferPromoInteractionHandler(TrainOfferMarker.Sale)
{
    protected override void OpenOffer()
    {
        if (Offer.IsJourney) Context.Popups.Open(new JourneyParameters(Offer.Definition.Id));
        else Context.ScreenNavigator.ToShop(Offer.Definition.Id, null);
    }
}

sealed class PassPromoInteractionHandler() : OfferPromoInteractionHandler(TrainOfferMarker.Pass)
{
    protected override void OpenOffer()
    {
        var timed = Context.GetModel<IEventModel>().GetByMilestoneId(Offer.Metadata.UnlockedMilestoneId);
        if (timed?.Activity.IsValid(Context.ServerTime) == true) Context.ScreenNavigator.NavigateToEvent(timed, EventTabs.Rewards);
    }
}
