namespace Hollowmere.Presentation;

/// <summary>Helper methods for reward passes.</summary>
public static class MilestoneExtensions
{
    static readonly TimeSpan LastHours = TimeSpan.FromHours(12);

    public static RewardPassType PassType(this MilestoneData premiumPass, PresentationContext context)
    {
        bool Owns(int unlock) => unlock > 0 && context.GetModel<IUnlockedContentModel>().IsClaimed(unlock, out _);
        if (Owns(premiumPass.DeluxeUnlockId(context))) return RewardPassType.Deluxe;
        return Owns(premiumPass.Definition.UnlockedById) ? RewardPassType.Premium : RewardPassType.Free;
    }

    /// <summary>Returns the id of the deluxe pass's unlock; 0 if there is none, since only events have one.</summary>
    public static int DeluxeUnlockId(this MilestoneData rewardPass, PresentationContext context) =>
        context.GetModel<IEventModel>().GetByMilestoneId(rewardPass.Id)?.Definition.RewardPass.DeluxeUnlockId ?? 0;

    /// <summary>
    /// Returns the offer that sells the pass now. After its event has ended, there is only one if the pass still has something to give.
    /// </summary>
    public static SpecialOfferData? RewardPassOffer(this MilestoneData premiumPass, PresentationContext context)
    {
        using var lease = ListPool<SpecialOfferData>.Get(out var offers);
        context.GetModel<IShopModel>().GetSpecialOffers(offers, offer =>
            offer.Metadata.IsRewardPass && offer.Metadata.UnlockedMilestoneId == premiumPass.Id && context.ServerTime < offer.ExpiresAt
            && context.GameModel.IsUseful(offer));
        return offers.FirstOrDefault();
    }

    /// <summary>Returns the packs of an offer that sell the pass, its deluxe tier alone, and both together.</summary>
    public static (SpecialOfferPack? Premium, SpecialOfferPack? Upgrade, SpecialOfferPack? Deluxe) PacksFor(
        this SpecialOfferData offer, MilestoneData premiumPass, PresentationContext context)
    {
        offer.GetRewardPassPacks(
            premiumPass.Definition.UnlockedById, premiumPass.DeluxeUnlockId(context), out var premium, out var upgrade, out var deluxe);
        return (premium, upgrade, deluxe);
    }

    /// <summary>Returns the reward of a row, scaled for this player.</summary>
    public static Reward ScaledReward(this MilestoneRewardDefinition row, PresentationContext context) =>
        context.GetModel<IShopModel>().ScaleRewardByPlayerRegion(row.Reward);

    /// <summary>Doubles the articles, as the free track does for owners of the pass.</summary>
    public static IEnumerable<Item> WithPass(this IEnumerable<Item> items) =>
        items.Select(static item => item.Id == ItemCategory.Article ? item * 2 : item);

    /// <summary>
    /// Returns the rewards with which a pass is advertised: all of the track, or only those that were reached if its event has ended.
    /// </summary>
    public static Reward SelectShownRewards(this MilestoneData rewardPass, EventPassSettings settings, PresentationContext context) =>
        new(rewardPass.RewardsBetween(-1, rewardPass.IsOver(context) ? rewardPass.Progress : int.MaxValue, context)
            .Where(item => !settings.IsBlacklisted(item)));

    /// <summary>Whether the last reward, for which most passes are bought, was reached or still can be.</summary>
    public static bool IsLastRewardInReach(this MilestoneData rewardPass, PresentationContext context) =>
        !rewardPass.IsOver(context) || rewardPass.Progress >= rewardPass.RewardDefinitions[^1].MarkAmount;

    /// <summary>Counts the rewards that were reached, including the claimed ones.</summary>
    public static int CountReached(this MilestoneData track) => track.RewardDefinitions.Count(row => row.MarkAmount <= track.Progress);

    /// <summary>
    /// Whether the pass ends within hours. The player will hardly reach further rewards, so the pass is only worth what they have reached.
    /// </summary>
    public static bool IsNearlyOver(this MilestoneData rewardPass, PresentationContext context) =>
        !rewardPass.IsOver(context) && rewardPass.GetActivity(context)?.GetTimeUntilEnds(context.ServerTime) < LastHours;

    /// <summary>Whether the event of the pass, or its season's phase, has ended.</summary>
    public static bool IsOver(this MilestoneData rewardPass, PresentationContext context) =>
        rewardPass.GetActivity(context)?.HasEnded(context.ServerTime) == true;

    /// <summary>Returns the activity of the pass's event, or of its season's phase.</summary>
    static TimedActivity? GetActivity(this MilestoneData rewardPass, PresentationContext context) =>
        context.GetModel<IEventModel>().GetByMilestoneId(rewardPass.Id)?.Activity
        ?? (context.GetModel<ISeasonModel>().CurrentPhase is { } phase && phase.RewardPasses.Contains(rewardPass.Id)
            ? phase.Activity
            : null);

    /// <summary>
    /// Returns all that the rows between two amounts of progress pay, added up; the row at the first amount is not included.
    /// </summary>
    public static Reward RewardsBetween(this MilestoneData rewardPass, int from, int to, PresentationContext context) =>
        new Reward(rewardPass.RewardDefinitions.Where(row => from < row.MarkAmount && row.MarkAmount <= to)
            .SelectMany(row => row.ScaledReward(context))).Normalize();
}
