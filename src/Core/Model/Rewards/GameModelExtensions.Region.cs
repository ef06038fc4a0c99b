namespace Hollowmere.Models;

public static partial class GameModelExtensions
{
    /// <summary>
    /// Scales a reward by the player's region. Gold, train parts and city currencies lose value as the player advances, so there are more
    /// of them in later regions.
    /// </summary>
    public static Reward ScaleRewardByPlayerRegion(this IGameModelContext context, Reward reward) =>
        context.GetReadOnly<IPlayerModel>().Region.Scale(reward);

    /// <param name="region">The player's region; null leaves the reward as it is.</param>
    /// <param name="reward">The reward as the tables define it.</param>
    public static Reward Scale(this RegionDefinition? region, Reward reward)
    {
        if (reward.IsEmpty() || region is null) return reward;
        return Reward.Convert(reward, item => item.Id != ItemCategory.Article ? item : item.Value switch
        {
            Articles.Gold => item * region.GoldCoefficient,
            var id when ArticlesHelper.IsScaledTrainPart(id) =>
                item.WithAmount((item.Amount * region.TrainUpgradePriceCoefficient).CeilToInt()),
            var id when ArticlesHelper.IsCityCurrency(id) => item * region.CityCurrencyCoefficient,
            _ => item
        });
    }

    /// <summary>Returns the last regular region that is open at a player level; null for an invalid level.</summary>
    public static RegionDefinition? RegionAt(this IDefinitions definitions, int level) =>
        definitions.Get<RegionDefinition>(region => region.ContentCategoryId == ContentCategory.Regular && region.LevelFrom <= level)?
            .MaxBy(region => region.Ordering);
}
