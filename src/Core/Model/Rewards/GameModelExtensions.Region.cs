using Definitions;
using Hollowmere.Models.Player;

namespace Hollowmere.Models;

public static partial class GameModelExtensions
{
    /// <summary>Gold, train parts and city currencies are worth less the further the player has come, so there are more of them.</summary>
    public static Reward ScaleRewardByPlayerRegion(this IGameModelContext context, Reward reward)
    {
        if (reward.IsEmpty() || context.GetReadOnly<IPlayerModel>().Region is not { } region) return reward;
        return Reward.Convert(reward, item => item.Id != ItemCategory.Article ? item : item.Value switch
        {
            Articles.Gold => item * region.GoldCoefficient,
            var id when ArticlesHelper.IsScaledTrainPart(id) =>
                item.WithAmount((int)decimal.Ceiling(item.Amount * region.TrainUpgradePriceCoefficient)),
            var id when ArticlesHelper.IsCityCurrency(id) => item * region.CityCurrencyCoefficient,
            _ => item
        });
    }
}
