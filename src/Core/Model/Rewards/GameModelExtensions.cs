namespace Hollowmere.Models;

public static partial class GameModelExtensions
{
    const int Endless = -1;

    /// <summary>
    /// Grants a reward to the player; there is no other way to do so. Each item is added to the model for its category. What only the
    /// server can grant is announced by an event here and arrives later.
    /// </summary>
    public static RewardContent AddReward(this GameModelContext context, Reward reward, RewardOptions options)
    {
        if (reward.IsEmpty()) return RewardContent.None;

        var time = context.ServerTime;
        foreach (var item in reward) AddItem(context, item, options, time);
        AnnounceExpected(context.EventAggregator, reward);
        context.Environment.RewardSink(reward, options);
        return RewardUtils.GetContent(reward);
    }

    /// <summary>Whether each article of the reward would fit into the warehouse if it came alone, without boosts.</summary>
    public static bool CanAddReward(this IGameModelContext context, Reward reward)
    {
        var warehouse = context.GetReadOnly<IWarehouseModel>();
        return reward.All(item => item.Id != ItemCategory.Article || warehouse.CanAdd(item));
    }

    static void AddItem(GameModelContext context, Item item, RewardOptions options, DateTime time)
    {
        switch (item.Id)
        {
            case ItemCategory.TemporaryDispatcher:
                ExtendTemporaryDispatcher(item.Value, item.Amount, context);
                break;
            case ItemCategory.EndlessDispatcher:
                ExtendTemporaryDispatcher(item.Value, Endless, context);
                break;
            case ItemCategory.EventDispatcher:
                ExtendEventDispatcher(item.Value, item.Amount, context);
                break;
            case ItemCategory.DestinationMultiplier:
                context.Get<DestinationModel>().ChangeMultiplier(item.Value, item.Amount);
                break;
            case ItemCategory.UnlockedContent:
                context.Get<UnlockedContentModel>().Add(item.Value, time.AddSeconds(item.Amount), null, true);
                break;
            case ItemCategory.Article:
                context.Get<WarehouseModel>().Add(new Article(item.Value, AmountOf(context, item, options)));
                break;
            case ItemCategory.GenerateJob:
                context.EventAggregator.Trigger(new JobEvents.OnJobRewarded(item.Value, item.Amount));
                break;
            case ItemCategory.Commodity:
                context.Get<CommodityModel>().Add(item.Value, item.Amount);
                break;
            case ItemCategory.Boost:
                context.Get<BoostModel>().Add(item.Value, item.Amount);
                break;
            case ItemCategory.EndlessBoost:
                context.Get<BoostModel>().Add(item.Value, Endless);
                break;
            case ItemCategory.EventBoost:
                ExtendEventBoost(item.Value, item.Amount, context);
                break;
            case ItemCategory.Consumable:
                context.Get<ConsumableModel>().Change(item.Value, item.Amount);
                break;
        }
    }

    static int AmountOf(GameModelContext context, Item article, RewardOptions options)
    {
        var amount = article.Amount;
        if (options.HasFlag(RewardOptions.ApplyBoosts))
            amount = (amount * ArticleUtils.GetMultiplier(context, article.Value)).CeilToInt();
        return options.HasFlag(RewardOptions.DoubleReward) ? amount * 2 : amount;
    }

    static void AnnounceExpected(EventAggregator events, Reward reward)
    {
        if (reward.HasItems(ItemCategory.Container)) events.Trigger(new ContainerEvents.OnContainerExpected());
        if (reward.HasItems(ItemCategory.CityBuilding)) events.TriggerAsync(new CityModelEvents.OnBuildingExpectedToInventory());
        if (!reward.HasItems(ItemCategory.RewardPool)) return;

        new Reward(reward.Where(item => item.Id == ItemCategory.RewardPool)).MergeItems(out var pools);
        events.TriggerAsync(new RewardPoolEvents.OnPoolExpected([.. pools]));
    }
}
