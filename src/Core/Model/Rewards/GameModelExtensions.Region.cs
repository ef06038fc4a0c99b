namespace Hollowmere.Models;

public static partial class GameModelExtensions
{
    /// <summary>Gold, train parts and city currencies are worth less the further the player has come, so there are more of them.</summary>
    public static Reward ScaleRewardByPlayerRegion(this IGameModelContext context, Reward reward) =>
        context.GetReadOnly<IPlayerModel>().Region.Scale(reward);

    /// <param name="region">Where the player has come to; none leaves the reward as it is.</param>
    /// <param name="reward">As the tables have it.</param>
    public static Reward Scale(this RegionDefinition? region, Reward reward)
    {
        if (reward.IsEmpty() || region is null) return reward;
        return Reward.Convert(reward, item => item.Id != ItemCategory.Article ? item : item.Value switch
        {
            Articles.Gold => item * region.GoldCoefficient,
            var id when ArticlesHelper.IsScaledTrainPart(id) =>
                item.WithAmount((int)decimal.Ceiling(item.Amount * region.TrainUpgradePriceCoefficient)),
            var id when ArticlesHelper.IsCityCurrency(id) => item * region.CityCurrencyCoefficient,
            _ => item
        });
    }

    /// <summary>The last of the main game's regions that a level opens; null for a level that there is not.</summary>
    public static RegionDefinition? RegionAt(this IDefinitions definitions, int level) =>
        definitions.Get<RegionDefinition>(region => region.ContentCategoryId == ContentCategory.Regular && region.LevelFrom <= level)?
            .MaxBy(region => region.Ordering);
}
