/*
 * Tests a reward against the player's models and the content's definitions, and answers yes as
 * soon as one of its items matches. An empty reward therefore gives no to both questions. Engines
 * are looked up through HasTrain, which both methods share.
 */
namespace Hollowmere.Server;

static class Possessions
{
    /// <summary>Whether the player has something of it already that nobody needs twice.</summary>
    public static bool HasForGood(this Player player, Reward reward) => reward.Any(item => item.Id switch
    {
        ItemCategory.Train => player.HasTrain(train => train.DefinitionId == item.Value),
        ItemCategory.Container => player.Server.Definitions.Get<ContainerDefinition>(item.Value).SpecificTrains is { Count: > 0 } engines
            && engines.All(engine => player.HasTrain(train => train.DefinitionId == engine)),
        ItemCategory.UnlockedContent => player.Model.Get<UnlockedContentModel>().IsAdded(item.Value),
        ItemCategory.EndlessDispatcher => player.Model.Get<DispatcherModel>().IsActiveEndless(ContentCategory.Regular, item.Value),
        ItemCategory.EndlessBoost => player.Model.Get<BoostModel>().Get(item.Value) is not null,
        _ => false,
    });

    /// <summary>Whether something of it makes only engines stronger of which the player has none.</summary>
    public static bool LacksEngineFor(this Player player, Reward reward) => reward.Any(item =>
        item.Id == ItemCategory.EndlessBoost
        && player.Server.Definitions.Get<BoostDefinition>(item.Value) is { Category: BoostCategory.TrainPowerSpecific } boost
        && !player.HasTrain(train => boost.AffectedIds.Contains(train.DefinitionId)));

    /// <summary>
    /// Calls Export for each test, so a container with three specific trains can need three
    /// exports. A player without trains gets false.
    /// </summary>
    static bool HasTrain(this Player player, Predicate<TrainSessionData> isMeant) =>
        player.Model.Get<TrainModel>().Export().Trains.Exists(isMeant);
}
