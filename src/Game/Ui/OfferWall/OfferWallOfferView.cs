namespace Hollowmere.Ui;

/// <summary>
/// A card among the shop's gem offers that leads to the partners' offers. Once the player has seen the card, the offers no longer count as
/// new.
/// </summary>
public abstract class OfferWallCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void WhenEnabled()
    {
        Init(Context.OfferWall.Promotion);
        ScheduleOnNextTick(Context.GetManager<OfferWallPresenter>()!.MarkAsSeen);
    }

    protected virtual void Init(OfferWallPromotionData? promotion)
    {
        _countdown.SetActive(promotion != null);
        if (promotion == null) return;
        _countdown.Init(promotion.AvailableTo, "0s");
        ScheduleOnce(OnPromotionExpired, promotion.AvailableTo - Context.ServerTime);
    }

    void OnPromotionExpired() => Init(null);
}

public sealed class OfferWallOfferView : OfferWallCard
{
    public const string StateDefault = "Default", StatePromotion = "Promotion", GemsMultiplierColor = "FFE593";

    [Wire] ButtonBehaviour _moreInfoButton = null!;
    [Wire] Text _promotionMultiplierLabel = null!;
    [Wire] StateMachineComponent _mainStateMachine = null!;

    protected override void Init(OfferWallPromotionData? promotion)
    {
        base.Init(promotion);
        _moreInfoButton.Init(Context.OpenOfferWall);
        _mainStateMachine.SetState(promotion == null ? StateDefault : StatePromotion);
        if (promotion != null)
            _promotionMultiplierLabel.Value = $"{promotion.Multiplier.ToString(CultureInfo.InvariantCulture)}x"
                + (Context.GetModel<IShopModel>().Version == 2 ? "" : $" {"GUI725".Translate()}".Colorize("#" + GemsMultiplierColor));
    }
}

/// <summary>The newer of the two cards. Its label opens the offers themselves.</summary>
public sealed class OfferWallNewOfferView : OfferWallCard
{
    [Wire] OfferWallNewVisuals _newVisuals = null!;

    protected override void Init(OfferWallPromotionData? promotion)
    {
        base.Init(promotion);
        _newVisuals.Init("GUI1695");
    }
}
