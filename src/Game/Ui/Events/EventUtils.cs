using static Hollowmere.Models.Shop.OfferSpecialPackDefinition;

namespace Hollowmere.Ui;

/// <summary>
/// Finds what the player has won in an event, and the special offers for the event's reward tracks. If no offer fits, these methods return
/// null for both the offer and its pack.
/// </summary>
public static class EventUtils
{
    /// <summary>How many kinds of prizes there is room for in a popup.</summary>
    const int ShownPrizes = 6;

    /// <summary>Returns the prizes of a track: of each kind the last one, which is the best.</summary>
    public static Reward BestPrizes(int milestoneId, PresentationContext context) => new(
        (context.GetModel<IMilestoneModel>().ById(milestoneId)?.RewardDefinitions ?? []).Reverse()
            .SelectMany(row => row.ScaledReward(context)).DistinctBy(static item => (item.Id, item.Value)).Take(ShownPrizes));

    /// <summary>
    /// Shows what the player has won in an event, collected or not. The prizes of a contest come first, then the last rewards of the
    /// tracks, since they are the best.
    /// </summary>
    /// <returns>Whether there is any.</returns>
    public static bool ShowWon(this RewardView view, EventData data)
    {
        var won = GetWon(data, view.Context);
        view.SetActive(!won.IsEmpty());
        view.Init(new Reward(won.Reverse()));
        return !won.IsEmpty();
    }

    /// <summary>Returns the page where a prize of the event's contest, ranking or track waits; null if there is none.</summary>
    public static string? FindPrizes(this EventData data, PresentationContext context)
    {
        var (all, shares) = data.CountContestPrizes(context);
        return all > shares ? EventTabs.CommunityRounds
            : shares > 0 ? EventTabs.Contributions
            : data.CountRankingPrizes(context) > 0 ? LeaderboardTab.GlobalCompetition
            : context.GetModel<IEventModel>().HasClaimableMilestone(data) ? EventTabs.Rewards
            : null;
    }

    public static (SpecialOfferData? Offer, SpecialOfferPack? Pack) GetSpecialOfferForEventPass(
        int unlockedBy, PresentationContext context) =>
        Find(context, (_, pack) => pack.Reward.HasItem(ItemCategory.UnlockedContent, unlockedBy));

    /// <summary>
    /// Returns an offer that sells the points that the player still lacks on a track. Until the player has the pass, the full-screen offer
    /// includes the pass, too.
    /// </summary>
    public static (SpecialOfferData? Offer, SpecialOfferPack? Pack) GetEPOfferForMilestone(
        int freeMilestoneId, int premiumMilestoneId, int remainingProgress, PresentationContext context)
    {
        bool isLocked = context.GetModel<IMilestoneModel>().IsLocked(premiumMilestoneId, out _);
        if (remainingProgress < 1 && !isLocked) return default;
        bool Suits(OfferSpecialDefinition offer, OfferSpecialPackDefinition pack) => offer.ShopElement switch
        {
            SpecialOfferShopElement.EpOffer => remainingProgress > 0,
            SpecialOfferShopElement.EpOfferFullscreen => pack.Reward.HasItems(ItemCategory.UnlockedContent) == isLocked,
            _ => false,
        };
        return Find(context, (offer, pack) => Suits(offer, pack) && pack.FilterType == MilestoneFilter.Type
            && pack.GetFilterValue<MilestoneFilter>()?.Id == freeMilestoneId && pack.IsLacked(context.GameModel));
    }

    public static bool HasUnpresentedEPOffer(EventData data, PresentationContext context) =>
        context.GetModel<IMilestoneModel>().ById(data.RewardPasses.FreeId) is { } free
        && GetEPOfferForMilestone(free.Id, data.RewardPasses.PremiumId, free.RemainingProgress, context).Offer is { Presented: false };

    static (SpecialOfferData?, SpecialOfferPack?) Find(
        PresentationContext context, Func<OfferSpecialDefinition, OfferSpecialPackDefinition, bool> fits)
    {
        using var lease = ListPool<SpecialOfferData>.Get(out var offers);
        context.GetModel<IShopModel>().GetAvailableSpecialOffers(offers, context.ServerTime);
        foreach (var offer in offers)
            foreach (var pack in offer.Packs)
                if (fits(offer.Definition, pack.Definition)) return (offer, pack);
        return default;
    }

    static Reward GetWon(EventData data, PresentationContext context)
    {
        var milestones = context.GetModel<IMilestoneModel>();
        bool hasPass = !milestones.IsLocked(data.RewardPasses.PremiumId, out _);
        milestones.ByIds(data.Milestones).OfType<MilestoneData>().Where(track => !milestones.IsLocked(track, out _))
            .Select(Reached).Concat(data.PlacePrizes(context)).DeepMerge(out var won);
        return won;

        Reward Reached(MilestoneData track) => new Reward(track.RewardDefinitions.Where(row => row.MarkAmount <= track.Progress)
            .SelectMany(row => track.FindPaid(row) ?? Expected(track, row)).Where(context.GameModel.IsUseful)).Normalize();

        IEnumerable<Item> Expected(MilestoneData track, MilestoneRewardDefinition row) =>
            hasPass && track.Definition.AllowVideoReward ? row.ScaledReward(context).WithPass() : row.ScaledReward(context);
    }

    /// <summary>
    /// Returns the prizes that the player has received for a place in the event's ranking or in this run of a contest, the one for the
    /// contest's final place last. The ids of a contest's prizes begin with that of the run.
    /// </summary>
    static IEnumerable<Reward> PlacePrizes(this EventData data, PresentationContext context) =>
        from gift in context.GetModel<IGiftModel>().Received
        where gift.Metadata is CompetitionGiftMetadata prize
            ? prize.LeaderboardId == data.FindRanking(context)?.Id
            : gift.Definition.ClaimCategory == GiftClaimCategory.Community
                && gift.Id.StartsWith($"{data.UniqueId} ", StringComparison.Ordinal)
        orderby gift.Metadata is CommunityWinnersGiftMetadata
        select gift.Reward;
}
