/*
 * Gathers the dispatcher offers open to the player from three sources: the next permanent one,
 * special offer packs and the one paid for by a video. GetOffers applies the conditions of level,
 * train and time, while Recalculate only registers the free offer of the regular and the guild
 * shop and then recalculates both.
 */
namespace Hollowmere.Presentation;

/// <summary>Sets the badges for dispatchers whom the player can hire, as long as there is a train for another dispatcher.</summary>
public sealed class DispatcherNotificationHandler : ShopNotificationsHandler
{
    public IEnumerable<int> GetOffers(int contentCategory)
    {
        if (!Context.Dispatchers.HasTrainForAnother(contentCategory)) yield break;
        var dispatchers = Context.GetModel<IDispatcherModel>();
        // One reached entry is enough: with 10 and 20 in LevelsFrom, a player at level 12
        // qualifies. This source yields a Level, the other two yield definition ids.
        if (dispatchers.GetNextPermanent(contentCategory) is { } next && next.LevelsFrom.Any(level => level <= Level))
            yield return next.Level;
        foreach (var (offer, _, _) in Context.Shop.GetDispatcherPacks(contentCategory)) yield return offer.Definition.Id;
        if (FindFree(contentCategory) is { } free && HasCome(dispatchers.GetVideoAvailableTime(contentCategory))) yield return free.Id;
    }

    protected override void OnInit()
    {
        UpdateOn<DispatcherEvents.OnDispatcherChanged>();
        UpdateOn<TrainEvents.OnTrainAdded>();
        UpdateOn<GuildEvents.OnGuildUpdated>();
        UpdateOn<GuildEvents.OnGuildLeft>();
        UpdateOn<ShopEvents.OnSpecialOfferReceived>();
        UpdateOn<ShopEvents.OnSpecialOfferPurchased>();
    }

    protected override void Recalculate()
    {
        var shops = Array.ConvertAll(
            [ContentCategory.Regular, ContentCategory.Guild], static category => new ShopId(ShopCategory.GetDispatcher(category), category, null));
        // FindFree looks only at definitions, so an offer is passed on even while its video is not
        // yet available.
        SetFree(from shop in shops let free = FindFree(shop.ContentCategory) where free != null select (shop, free.Id));
        foreach (var shop in shops) Notifications.RecalculateShop(shop);
    }

    OfferTemporaryDispatcherDefinition? FindFree(int contentCategory) => Context.Definitions.Find<OfferTemporaryDispatcherDefinition>(
        row => row.ContentCategoryId == contentCategory && row.ArticleId == Articles.VideoReward);
}
