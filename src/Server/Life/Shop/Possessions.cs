namespace Hollowmere.Server;

static class Possessions
{
    /// <summary>Whether the player has something of it already that nobody needs twice.</summary>
    public static bool HasForGood(this Player player, Reward reward) => reward.Any(item => item.Id switch
    {
        ItemCategory.Train => player.Model.Get<TrainModel>().Export().Trains.Exists(train => train.DefinitionId == item.Value),
        ItemCategory.UnlockedContent => player.Model.Get<UnlockedContentModel>().IsAdded(item.Value),
        ItemCategory.EndlessDispatcher => player.Model.Get<DispatcherModel>().IsActiveEndless(ContentCategory.Regular, item.Value),
        ItemCategory.EndlessBoost => player.Model.Get<BoostModel>().Get(item.Value) is not null,
        _ => false,
    });
}
