namespace Hollowmere.Models.Shop;

/// <summary>Determines what is of no use to the player because of what they own.</summary>
public static class Possessions
{
    /// <summary>
    /// Whether an offer is of use to the player. It isn't if they already own something permanent from its first pack, or if that pack
    /// boosts an engine or a line that they don't have. For a journey, the last pack counts, since its prize is why players buy the others.
    /// </summary>
    public static bool IsUseful(this IGameModelContext context, OfferSpecialDefinition offer)
    {
        int pack = offer.OfferSpecialPackIds[offer.ShopElement == SpecialOfferShopElement.Journey ? ^1 : 0];
        var reward = context.Definitions.Get<OfferSpecialPackDefinition>(pack).Reward;
        return !context.OwnsPermanently(reward) && !context.LacksTargetOf(reward);
    }

    /// <summary>Whether the player already owns something in the reward that is of no use twice.</summary>
    public static bool OwnsPermanently(this IGameModelContext context, Reward reward) => reward.Any(item => item.Id switch
    {
        ItemCategory.Train => context.OwnsTrain(item.Value),
        ItemCategory.Container => context.Definitions.Get<ContainerDefinition>(item.Value).SpecificTrains is { Count: > 0 } engines
            && engines.All(context.OwnsTrain),
        ItemCategory.UnlockedContent => context.GetReadOnly<IUnlockedContentModel>().IsAdded(item.Value),
        ItemCategory.EndlessDispatcher => context.GetReadOnly<IDispatcherModel>().IsActiveEndless(ContentCategory.Regular, item.Value),
        ItemCategory.EndlessBoost => context.GetReadOnly<IBoostModel>().Get(item.Value) is not null,
        _ => false,
    });

    /// <summary>
    /// Whether the player already owns a train of this kind. A train from an event only counts if it belongs to the player's current
    /// region, since one from an earlier region can't serve that.
    /// </summary>
    public static bool OwnsTrain(this IGameModelContext context, int train) =>
        context.Definitions.Get<TrainDefinition>(train).Region == TrainRequirement.EventRegion
            ? context.GetReadOnly<ITrainModel>().Contains(train, context.GetReadOnly<IPlayerModel>().Region?.Ordering ?? 0)
            : context.GetReadOnly<ITrainModel>().Contains(train);

    /// <summary>Whether the reward contains a boost that only affects engines or lines that the player doesn't have.</summary>
    static bool LacksTargetOf(this IGameModelContext context, Reward reward) => reward.Any(item =>
        item.Id == ItemCategory.EndlessBoost && context.Definitions.Get<BoostDefinition>(item.Value) is var boost && boost.Category switch
        {
            BoostCategory.TrainPowerSpecific => !boost.AffectedIds.Any(context.GetReadOnly<ITrainModel>().Contains),
            BoostCategory.DestinationIncome => !boost.AffectedIds.Any(id =>
                context.GetReadOnly<IDestinationModel>().ById(id)?.IsVisible(context) == true),
            _ => false,
        });
}
