namespace Hollowmere.Models.Shop;

/// <summary>What the player need not buy, because of what he has.</summary>
public static class Possessions
{
    /// <summary>
    /// Not when what its first pack sells for good is the player's already, or makes an engine stronger that he has not. A journey is made
    /// for the prize at its end.
    /// </summary>
    public static bool IsOfUse(this IGameModelContext context, OfferSpecialDefinition offer)
    {
        int pack = offer.OfferSpecialPackIds[offer.ShopElement == SpecialOfferShopElement.Journey ? ^1 : 0];
        var reward = context.Definitions.Get<OfferSpecialPackDefinition>(pack).Reward;
        return !context.HasForGood(reward) && !context.LacksEngineFor(reward);
    }

    /// <summary>Whether the player has something of it already that nobody needs twice.</summary>
    public static bool HasForGood(this IGameModelContext context, Reward reward) => reward.Any(item => item.Id switch
    {
        ItemCategory.Train => context.GetReadOnly<ITrainModel>().Contains(item.Value),
        ItemCategory.Container => context.Definitions.Get<ContainerDefinition>(item.Value).SpecificTrains is { Count: > 0 } engines
            && engines.All(context.GetReadOnly<ITrainModel>().Contains),
        ItemCategory.UnlockedContent => context.GetReadOnly<IUnlockedContentModel>().IsAdded(item.Value),
        ItemCategory.EndlessDispatcher => context.GetReadOnly<IDispatcherModel>().IsActiveEndless(ContentCategory.Regular, item.Value),
        ItemCategory.EndlessBoost => context.GetReadOnly<IBoostModel>().Get(item.Value) is not null,
        _ => false,
    });

    /// <summary>Whether something of it makes only engines stronger of which the player has none.</summary>
    static bool LacksEngineFor(this IGameModelContext context, Reward reward) => reward.Any(item =>
        item.Id == ItemCategory.EndlessBoost
        && context.Definitions.Get<BoostDefinition>(item.Value) is { Category: BoostCategory.TrainPowerSpecific } boost
        && !boost.AffectedIds.Any(context.GetReadOnly<ITrainModel>().Contains));
}
