namespace Hollowmere.Models.Shop;

public sealed partial class ShopModel
{
    readonly List<SpecialOfferData> _specialOffers = [];

    public void GetAvailableSpecialOffers(List<SpecialOfferData> offers, DateTime serverTime)
    {
        foreach (var offer in _specialOffers)
            if (offer.IsAvailableForPurchase(serverTime) && Context.IsUseful(offer)) offers.Add(offer);
    }

    public void GetSpecialOffers(List<SpecialOfferData> result, Predicate<SpecialOfferData>? predicate = null)
    {
        foreach (var offer in _specialOffers)
            if (predicate?.Invoke(offer) ?? true) result.Add(offer);
    }

    public SpecialOfferData? GetSpecialOfferById(int offerId)
    {
        foreach (var offer in _specialOffers)
            if (offer.Definition.Id == offerId) return offer;
        return null;
    }

    public bool IsSpecialOfferPurchased(int offerId, int packId) => GetSpecialOfferById(offerId)?.GetPack(packId)?.PurchaseCount > 0;

    /// <summary>
    /// Adds an offer. If it was offered before, the old entry is removed: it would always be found first, and the new one could never be
    /// bought.
    /// </summary>
    public void AddSpecialOffer(SpecialOfferSessionData data)
    {
        if (WrapSpecialOffer(data) is not { } offer) return;
        _specialOffers.RemoveAll(held => held.Definition.Id == data.DefinitionId);
        _specialOffers.Add(offer);
        TriggerEvent(new ShopEvents.OnSpecialOfferReceived(offer));
    }

    /// <summary>Counts a purchase. The caller takes the price and grants the reward.</summary>
    public void PurchaseSpecialOffer(int offerId, int packId, DateTime time)
    {
        if (GetSpecialOfferById(offerId) is not { } offer) return;
        offer.Purchase(packId, time);
        TriggerEvent(new ShopEvents.OnSpecialOfferPurchased(offerId, packId));
    }

    /// <summary>Counts the purchase of a pack that has been paid, and grants its reward.</summary>
    internal void DeliverPack(int offerId, OfferSpecialPackDefinition pack)
    {
        PurchaseSpecialOffer(offerId, pack.Id, Context.ServerTime);
        Context.AddReward(ScaleRewardByPlayerRegion(pack.Reward), RewardOptions.None);
    }

    SpecialOfferData? WrapSpecialOffer(SpecialOfferSessionData data) =>
        Context.Definitions.Find<OfferSpecialDefinition>(data.DefinitionId) is null
            ? null
            : new(data, Context.Definitions, Context.Environment.ClientStore);
}
