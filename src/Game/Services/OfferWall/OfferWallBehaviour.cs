namespace Hollowmere.Services;

/// <summary>Hands out what the player has earned with the partners' offers, one reward after the other.</summary>
public sealed class OfferWallBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const double CheckInterval = 5;

    OfferWallData? Earned => Context.GetModel<IShopModel>().GetNextUnclaimedOfferWall();

    protected override void WhenEnabled() => Schedule(EnqueueCheckOfferWall, CheckInterval, CheckInterval);

    void EnqueueCheckOfferWall()
    {
        if (Earned != null) Context.EnqueueAction(CheckOfferWall);
    }

    void CheckOfferWall()
    {
        if (Earned is { } earned) ShowClaimPopup(earned);
    }

    void ShowClaimPopup(OfferWallData earned) => Context.Popups.Open(
        new GiftCodeRewardParameters(earned.Reward, "GUI462".Translate(), "GUI744".Translate(), () => ProcessOfferWallClaim(earned)));

    void ProcessOfferWallClaim(OfferWallData earned) => Context.ProcessCommand(new ClaimOfferWallRewardInput(earned.Id));
}
