namespace Hollowmere.Models.Events;

/// <summary>
/// What the things of an event are still worth. They all follow one rule on its last day, when it has ended and not yet expired: what
/// can still pay can also be finished, and nothing else is sold.
/// </summary>
public static class EventUse
{
    /// <summary>It brings jobs and orders. So does all that belongs to no event.</summary>
    public static bool IsPlayed(this IGameModelContext context, int eventId) => eventId == 0 || IsPlayed(context, context.EventById(eventId));

    /// <summary>The list brings another order for one that is gone.</summary>
    public static bool BringsOrders(this IGameModelContext context, int contractListId) =>
        context.GetReadOnly<IEventModel>().GetByContractListId(contractListId) is not { } data || IsPlayed(context, data);

    /// <summary>Ships wait for their goods until the event expires; its other customers leave when it ends.</summary>
    public static bool CanPay(this IGameModelContext context, ContractData order)
    {
        var now = context.ServerTime;
        return !order.IsAway() && order.IsValid(now) && !order.IsExpired(now)
            && (context.BringsOrders(order.Id.ListId) || order.Definition?.ContractList.Category == ContractListCategory.Seaport);
    }

    /// <summary>After the end, goods of an event are only good for orders that still pay.</summary>
    public static bool IsWanted(this IGameModelContext context, ArticleDefinition article) =>
        context.IsPlayed(article.EventId)
        || (context.EventById(article.EventId)?.Activity.IsRunning(context.ServerTime) == true && IsOrdered(context, article.Id));

    /// <summary>Works that make anything that is wanted.</summary>
    public static bool IsOfUse(this IGameModelContext context, FactoryDefinition works) =>
        works.ContentCategory != ContentCategory.Event
        || works.Products.Any(product => context.IsWanted(context.Definitions.Get<ArticleDefinition>(product.Id)));

    /// <summary>Not the key to works that have closed.</summary>
    public static bool IsOfUse(this IGameModelContext context, Item won) => won.Id != ItemCategory.UnlockedContent
        || context.Definitions.Get<UnlockedContentDefinition>(won.Value) is not { ContentCategory: UnlockedContentCategory.Factory } key
        || context.IsOfUse(context.Definitions.Get<FactoryDefinition>(key.ContentId));

    /// <summary>Not what the player has for good; and a parcel can only leave with a hunt that sets out while its event is played.</summary>
    public static bool IsOfUse(this IGameModelContext context, MarketOfferData offer) => !context.HasForGood(offer.Reward)
        && offer.Reward.All(item =>
            item.Id != ItemCategory.Commodity || context.IsPlayed(context.Definitions.Get<CommodityDefinition>(item.Value).EventId));

    /// <summary>A pass until the player has all of it, and after the end only when it has something to give.</summary>
    public static bool IsOfUse(this IGameModelContext context, SpecialOfferData offer) =>
        offer.Metadata.IsRewardPass
            ? context.IsPassOfUse(offer.Metadata.UnlockedMilestoneId) && offer.Packs.Any(pack => !context.HasForGood(pack.Definition.Reward))
            : offer.PurchaseCount > 0 || context.IsOfUse(offer.Definition);

    /// <summary>After the end it is only good for the rewards that its track has reached, and a higher tier for nothing.</summary>
    static bool IsPassOfUse(this IGameModelContext context, int track) =>
        context.GetReadOnly<IEventModel>().GetByMilestoneId(track) is not { } data
        || IsPlayed(context, data)
        || (context.GetReadOnly<IMilestoneModel>() is var tracks && tracks.IsLocked(track, out _) && tracks.ById(track) is { } pass
            && pass.RewardDefinitions.Any(row => row.MarkAmount <= pass.Progress && !row.Reward.All(context.OnlyHelpsToPlay)));

    /// <summary>Tickets and helpers of a minigame keep, but are no longer sold.</summary>
    static bool OnlyHelpsToPlay(this IGameModelContext context, Item won) => won.Id == ItemCategory.Consumable
        || (won.Id == ItemCategory.Article && !context.IsPlayed(context.Definitions.Get<ArticleDefinition>(won.Value).EventId));

    static EventData? EventById(this IGameModelContext context, int id) => context.GetReadOnly<IEventModel>().Get(id);

    static bool IsPlayed(IGameModelContext context, EventData? data) => data?.Activity.IsPlayable(context.ServerTime) == true;

    static bool IsOrdered(IGameModelContext context, int articleId) => context.GetReadOnly<IContractModel>().GetAll()
        .Any(order => order.Conditions.Any(article => article.Id == articleId) && context.CanPay(order));
}
