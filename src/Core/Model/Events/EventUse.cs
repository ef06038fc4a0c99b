namespace Hollowmere.Models.Events;

/// <summary>
/// Decides which contents of an event are still useful. Between its end and its expiry one rule applies to all of them: what can still be
/// rewarded can also be completed, and nothing else is sold.
/// </summary>
public static class EventUse
{
    /// <summary>
    /// Whether the event still creates jobs and contracts. Always true for an id of 0, which stands for content outside of events.
    /// </summary>
    public static bool IsPlayable(this IGameModelContext context, int eventId) =>
        eventId == 0 || IsPlayable(context, context.EventById(eventId));

    /// <summary>Whether a contract list still gets new contracts in place of those that are gone.</summary>
    public static bool BringsOrders(this IGameModelContext context, int contractListId) =>
        context.GetReadOnly<IEventModel>().GetByContractListId(contractListId) is not { } data || IsPlayable(context, data);

    /// <summary>
    /// Whether a contract can still be completed for its reward. After the end of its event, only the contracts of ships can, until the
    /// event expires.
    /// </summary>
    public static bool CanPay(this IGameModelContext context, ContractData order)
    {
        var now = context.ServerTime;
        return !order.IsAway() && order.IsValid(now) && !order.IsExpired(now)
            && (context.BringsOrders(order.Id.ListId) || order.Definition?.ContractList.Category == ContractListCategory.Seaport);
    }

    /// <summary>
    /// Whether an article is still useful. After the end of its event, a contract that can still be completed has to require it.
    /// </summary>
    public static bool IsWanted(this IGameModelContext context, ArticleDefinition article) =>
        context.IsPlayable(article.EventId)
        || (context.EventById(article.EventId)?.Activity.IsRunning(context.ServerTime) == true && IsOrdered(context, article.Id));

    /// <summary>Whether a factory is still useful. A factory of an event has to make at least one useful article.</summary>
    public static bool IsUseful(this IGameModelContext context, FactoryDefinition works) =>
        works.ContentCategory != ContentCategory.Event
        || works.Products.Any(product => context.IsWanted(context.Definitions.Get<ArticleDefinition>(product.Id)));

    /// <summary>Whether a reward is still useful. One that unlocks a factory is useless after the factory has closed.</summary>
    public static bool IsUseful(this IGameModelContext context, Item won) => won.Id != ItemCategory.UnlockedContent
        || context.Definitions.Get<UnlockedContentDefinition>(won.Value) is not { ContentCategory: UnlockedContentCategory.Factory } key
        || context.IsUseful(context.Definitions.Get<FactoryDefinition>(key.ContentId));

    /// <summary>
    /// Whether an offer is still useful. It is not if the player already owns the reward forever, or if it contains cargo for the treasure
    /// hunt of an event that has ended: no hunt would start with that cargo.
    /// </summary>
    public static bool IsUseful(this IGameModelContext context, MarketOfferData offer) => !context.OwnsPermanently(offer.Reward)
        && offer.Reward.All(item =>
            item.Id != ItemCategory.Commodity || context.IsPlayable(context.Definitions.Get<CommodityDefinition>(item.Value).EventId));

    /// <summary>
    /// Whether a special offer is still useful. A reward pass is useful until the player owns all of it, and after the end of its event
    /// only if it still gives rewards.
    /// </summary>
    public static bool IsUseful(this IGameModelContext context, SpecialOfferData offer) =>
        offer.Metadata.IsRewardPass
            ? context.IsPassUseful(offer.Metadata.UnlockedMilestoneId)
                && offer.Packs.Any(pack => !context.OwnsPermanently(pack.Definition.Reward))
            : offer.PurchaseCount > 0 || context.IsUseful(offer.Definition);

    /// <summary>
    /// Whether a reward pass is still useful. After the end of its event it only gives the rewards that its track has already reached,
    /// and a higher tier gives nothing.
    /// </summary>
    static bool IsPassUseful(this IGameModelContext context, int track) =>
        context.GetReadOnly<IEventModel>().GetByMilestoneId(track) is not { } data
        || IsPlayable(context, data)
        || (context.GetReadOnly<IMilestoneModel>() is var tracks && tracks.IsLocked(track, out _) && tracks.ById(track) is { } pass
            && pass.RewardDefinitions.Any(row => row.MarkAmount <= pass.Progress && !row.Reward.All(context.OnlyHelpsToPlay)));

    /// <summary>
    /// Whether a reward only helps to play a minigame. The player keeps such tickets and helpers after the
    /// end, but they are no longer sold.
    /// </summary>
    static bool OnlyHelpsToPlay(this IGameModelContext context, Item won) => won.Id == ItemCategory.Consumable
        || (won.Id == ItemCategory.Article && !context.IsPlayable(context.Definitions.Get<ArticleDefinition>(won.Value).EventId));

    static EventData? EventById(this IGameModelContext context, int id) => context.GetReadOnly<IEventModel>().Get(id);

    static bool IsPlayable(IGameModelContext context, EventData? data) => data?.Activity.IsPlayable(context.ServerTime) == true;

    static bool IsOrdered(IGameModelContext context, int articleId) => context.GetReadOnly<IContractModel>().GetAll()
        .Any(order => order.Conditions.Any(article => article.Id == articleId) && context.CanPay(order));
}
