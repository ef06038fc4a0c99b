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

    /// <summary>
    /// Whether a train in the station may promote the offer. For passes, there is <see cref="IsSuitablePassPromoOffer"/>.
    /// </summary>
    public static bool IsSuitablePromoOffer(this SpecialOfferData? offer, IGameModelContext context) =>
        offer is { Metadata: { UnlockedMilestoneId: 0, SpecificTrainId: not 0 } } && offer.IsAvailableForPurchase(context.ServerTime);

    /// <summary>
    /// Whether a train in the station may promote the pass of an event: only while the event can be played and the player does not own the
    /// pass.
    /// </summary>
    public static bool IsSuitablePassPromoOffer(this SpecialOfferData? offer, IGameModelContext context) =>
        offer is { Metadata: { UnlockedMilestoneId: not 0 and var milestone, IsRewardPass: true, SpecificTrainId: not 0 } }
        && offer.IsAvailableForPurchase(context.ServerTime)
        && context.GetReadOnly<IEventModel>().GetByMilestoneId(milestone)?.Activity.IsPlayable(context.ServerTime) == true
        && !context.GetReadOnly<IUnlockedContentModel>().IsClaimed(
            context.Definitions.Get<MilestoneDefinition>(milestone).UnlockedById, out _);

    /// <summary>Returns when the pack is first shown; DateTime.MaxValue if its opportunity has passed.</summary>
    public static DateTime GetShownFrom(this SpecialOfferData offer, SpecialOfferPack pack)
    {
        if (pack.Definition.FilterType != OfferSpecialPackDefinition.OpportunityFilter.Type
            || pack.Definition.GetFilterValue<OfferSpecialPackDefinition.OpportunityFilter>() is not { } filter)
            return offer.AvailableFrom;
        bool hasPassed = filter.BeforePurchaseCount != 0 && offer.PurchaseCount >= filter.BeforePurchaseCount;
        return hasPassed ? DateTime.MaxValue : offer.AvailableFrom.AddSeconds(filter.AfterDelay);
    }

    /// <summary>
    /// Whether the remaining progress on a track is in the range for which the pack is meant. Always true for a pack that is not for a
    /// track.
    /// </summary>
    public static bool IsLacked(this OfferSpecialPackDefinition pack, IGameModelContext context) =>
        pack.FilterType != OfferSpecialPackDefinition.MilestoneFilter.Type
        || (pack.GetFilterValue<OfferSpecialPackDefinition.MilestoneFilter>() is { } filter
            && context.GetReadOnly<IMilestoneModel>().ById(filter.Id)?.RemainingProgress is { } left
            && filter.From <= left && left <= filter.To);

    /// <summary>Returns the first pack that is neither sold out nor requires another one to be bought first.</summary>
    public static SpecialOfferPack? GetNextPack(this SpecialOfferData offer) =>
        offer.Packs.FirstOrDefault(pack => pack.IsAvailable && offer.IsUnlocked(pack));

    /// <summary>Whether the offer is shown among the shop's special offers, and not in another place.</summary>
    public static bool IsGeneral(this SpecialOfferData offer) =>
        string.IsNullOrEmpty(offer.Definition.Placement)
            && !SpecialOfferShopElement.OutOfShopElements.Contains(offer.Definition.ShopElement);
}
