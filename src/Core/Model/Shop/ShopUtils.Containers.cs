/*
 * Lists the trains, train parts and articles that containers and reward pools can give, using the
 * definition tables and the player's region. For a reward, GetPossibleRewards asks each container
 * for its trains, and for parts only if no container has a train. GetPossiblePoolRewards calls
 * itself for each pool inside a pool, so pools must not contain each other in a circle.
 * GetWeightedReward pairs the same part counts with their chances.
 */
using Definitions;
using Hollowmere.Models.Containers;
using Hollowmere.Models.Player;
using Hollowmere.Models.RewardPools;
using Hollowmere.Models.Trains;

namespace Hollowmere.Models.Shop;

/// <summary>What containers and reward pools can give. Lists that are passed in are appended to.</summary>
public static partial class ShopUtils
{
    /// <summary>The trains of its containers; their parts where they have none.</summary>
    public static List<Item> GetPossibleRewards(this Reward reward, IGameModelContext context)
    {
        var containers = reward.Where(static item => item.Id == ItemCategory.Container)
            .Select(item => context.Definitions.Get<ContainerDefinition>(item.Value)).ToList();
        var trains = new List<Item>();
        foreach (var container in containers) container.GetPossibleTrains(trains, context);
        // The choice is made for the reward as a whole: one container with trains is enough to
        // leave out the parts of all the others.
        return trains.Count > 0 ? trains : [.. containers.SelectMany(container => container.GetPossibleParts(context))];
    }

    /// <summary>Its articles and those of its pools, as the player's region makes them.</summary>
    public static List<Item> GetPossiblePoolRewards(this Reward reward, IGameModelContext context) =>
    [
        .. context.ScaleRewardByPlayerRegion(reward).SelectMany(item => item.Id switch
        {
            ItemCategory.Article => [item],
            ItemCategory.RewardPool => context.Definitions.Get<RewardPoolDefinition>(item.Value).Reward.GetPossiblePoolRewards(context),
            _ => [],
        }),
    ];

    public static void GetPossibleTrains(this ContainerDefinition container, List<Item> items, IGameModelContext context)
    {
        var ids = new List<int>();
        container.GetPossibleTrainIds(ids, context);
        items.AddRange(ids.Select(static id => new Item(ItemCategory.Train, id, 1, 0)));
    }

    public static void GetPossibleTrainIds(this ContainerDefinition container, List<int> result, IGameModelContext context)
    {
        result.AddRange(container.SpecificTrains);
        // Specific trains replace the draw by rarity, so the filters below don't apply to them.
        // Without them, an empty list of chances means that the container gives no trains.
        if (container.HasSpecificTrains || container.TrainRarityChance.Count == 0) return;
        // The container's own regions take precedence over the player's; a player without a region
        // counts as being in region 1.
        var regions = container.HasRegionTrains ? container.TrainRegions : [context.GetReadOnly<IPlayerModel>().Region?.Ordering ?? 1];
        var chances = container.TrainRarityChance;
        // If no chance is above zero, rarity doesn't restrict the trains at all.
        bool anyRarity = chances.All(static chance => chance <= 0);
        // Rarity ids start at 1 and the list at 0, hence the subtraction. Chances of 70, 30, 0, 0
        // let rarities 1 and 2 pass; a rarity beyond the end of the list reads as 0 and fails.
        result.AddRange((context.Definitions.Get<TrainDefinition>() ?? [])
            .Where(train => !train.IsReward && regions.Contains(train.Region))
            .Where(train => anyRarity || chances.ElementAtOrDefault(train.RarityId - 1) > 0)
            .Select(static train => train.Id));
    }

    /// <summary>One stack for each rarity.</summary>
    public static List<Item> GetPossibleParts(this ContainerDefinition container, IGameModelContext context) => container.HasAnyTrainParts
        ? [.. container.CalculateContainerPartsCount(context).Select(static (count, i) => ArticleItem(Articles.CommonTrainPart + i, count, 0))]
        : [];

    /// <summary>
    /// Each count is the stack the container would hold if it gave only that rarity. With a maximum
    /// of 100 and a coefficient of 1.25, maxParts is 125; parts worth 1, 5, 20 and 50 then give
    /// 125, 25, 7 and 3, since fractions are rounded up.
    /// </summary>
    public static List<int> CalculateContainerPartsCount(this ContainerDefinition container, IGameModelContext context)
    {
        decimal coefficient = context.GetReadOnly<IPlayerModel>().Region?.TrainUpgradePriceCoefficient ?? 1;
        decimal maxParts = decimal.Ceiling(container.TrainPartMaxSumAmount * coefficient);
        return maxParts == 0 ? [0, 0, 0, 0] : [.. container.TrainPartRarityAmount.Select(worth => (int)decimal.Ceiling(maxParts / worth))];
    }

    /// <summary>Its parts by rarity; without parts, its trains by rarity.</summary>
    public static WeightedReward GetWeightedReward(this ContainerDefinition definition, IGameModelContext context)
    {
        var counts = definition.CalculateContainerPartsCount(context);
        // The position in each list is the rarity: it is added to the first article id and also
        // picks the count, so there must be a count for each part chance. The chance becomes the
        // item's weight.
        var items = definition.IsTrainOnlyContainer
            ? definition.TrainRarityChance.Select(static (chance, i) => ArticleItem(Articles.CommonTrain + i, 1, chance))
            : definition.TrainPartRarityChance.Select((chance, i) => ArticleItem(Articles.CommonTrainPart + i, counts[i], chance));
        return new WeightedReward(items.ToList());
    }

    static Item ArticleItem(int articleId, int amount, int weight) => new(ItemCategory.Article, articleId, amount, weight);
}
