using Definitions;

namespace Hollowmere.Models.Shop;

public static class SpecialOfferExtensions
{
    /// <summary>The packs of a pass offer that sell the premium pass, the step from it to the deluxe pass, and both at once.</summary>
    public static void GetRewardPassPacks(
        this SpecialOfferData offer, int premiumUnlockId, int deluxeUnlockId,
        out SpecialOfferPack? premiumPack, out SpecialOfferPack? upgradePack, out SpecialOfferPack? deluxePack)
    {
        premiumPack = upgradePack = deluxePack = null;
        if (premiumUnlockId < 1) return;
        foreach (var pack in offer.Packs)
        {
            var unlocks = new List<int>();
            RewardUtils.Get(pack.Definition.Reward, ItemCategory.UnlockedContent, unlocks);
            if (unlocks is [var premium] && premium == premiumUnlockId) premiumPack = pack;
            else if (deluxeUnlockId < 1) continue;
            else if (unlocks is [var deluxe] && deluxe == deluxeUnlockId) upgradePack = pack;
            else if (unlocks.Count == 2) deluxePack = pack;
        }
    }

    /// <summary>Whether a train in the station may show it off. Passes have a rule of their own.</summary>
    public static bool IsSuitablePromoOffer(this SpecialOfferData? offer, IGameModelContext context) =>
        offer is { Metadata: { UnlockedMilestoneId: 0, SpecificTrainId: not 0 } } && offer.IsAvailableForPurchase(context.ServerTime);
}
