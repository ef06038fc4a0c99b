namespace Hollowmere.Models.Shop;

/// <summary>Determines what containers can hold, and how likely that is. Results are appended to the lists that are passed in.</summary>
public static class ShopUtils
{
    const int Rarities = 4;

    /// <summary>Returns the trains that the reward's containers can hold; if there are none, the train parts.</summary>
    public static List<Item> GetPossibleRewards(this Reward reward, IGameModelContext context)
    {
        var items = new List<Item>();
        foreach (var container in ContainersOf(reward, context)) container.GetPossibleTrains(items, context);
        return items.Count > 0 ? items : reward.GetPossibleArticles(context);
    }

    public static void GetPossibleTrainIds(this Reward reward, List<int> result, IGameModelContext context)
    {
        foreach (var container in ContainersOf(reward, context)) container.GetPossibleTrainIds(result, context);
    }

    public static List<Item> GetPossibleArticles(this Reward reward, IGameModelContext context) =>
        [.. ContainersOf(reward, context).SelectMany(container => container.GetPossibleParts(context))];

    /// <summary>Returns the articles in the reward and in its pools.</summary>
    public static List<Item> GetPossiblePoolRewards(this Reward reward, IGameModelContext context) =>
    [
        .. context.ScaleRewardByPlayerRegion(reward).SelectMany(item => item.Id switch
        {
            ItemCategory.Article => [item],
            ItemCategory.RewardPool =>
                new Reward(context.Definitions.Get<RewardPoolDefinition>(item.Value).Reward).GetPossiblePoolRewards(context),
            _ => new List<Item>(),
        }),
    ];

    /// <summary>Returns the reward of one purchase.</summary>
    public static Reward GetReward(this OfferContainerDefinition offerContainer) =>
        new(offerContainer.Containers.Select(id => new Item(ItemCategory.Container, id, 1, 0)));

    public static void GetPossibleTrainIds(this OfferContainerDefinition offerContainer, List<int> result, IGameModelContext context) =>
        offerContainer.GetReward().GetPossibleTrainIds(result, context);

    public static List<Item> GetPossibleArticles(this OfferContainerDefinition offerContainer, IGameModelContext context) =>
        offerContainer.GetReward().GetPossibleArticles(context);

    public static void GetPossibleTrains(this ContainerDefinition container, List<Item> items, IGameModelContext context)
    {
        var ids = new List<int>();
        container.GetPossibleTrainIds(ids, context);
        items.AddRange(ids.Select(id => new Item(ItemCategory.Train, id, 1, 0)));
    }

    public static void GetPossibleTrainIds(this ContainerDefinition container, List<int> result, IGameModelContext context)
    {
        result.AddRange(container.SpecificTrains);
        if (container.HasSpecificTrains || container.TrainRarityChance.Count == 0) return;
        var rarities = new List<int>();
        container.TrainRarityChance.ConvertRarityChancesToFilter(rarities);
        var regions = container.HasRegionTrains ? container.TrainRegions : [context.GetReadOnly<IPlayerModel>().Region?.Ordering ?? 1];
        (context.Definitions.Get<TrainDefinition>() ?? []).FilterTrains(regions, rarities, result);
    }

    /// <summary>Returns the train parts that the container can hold, as one stack for each rarity.</summary>
    public static List<Item> GetPossibleParts(this ContainerDefinition container, IGameModelContext context) => container.HasAnyTrainParts
        ? [.. container.CalculateContainerPartsCount(context)
            .Select((count, rarity) => (Item)new Article(Articles.CommonTrainPart + rarity, count))]
        : [];

    /// <summary>Returns the size of a stack of train parts for each rarity.</summary>
    public static List<int> CalculateContainerPartsCount(this ContainerDefinition container, IGameModelContext context)
    {
        decimal coefficient = context.GetReadOnly<IPlayerModel>().Region?.TrainUpgradePriceCoefficient ?? 1;
        decimal budget = decimal.Ceiling(container.TrainPartMaxSumAmount * coefficient);
        return budget == 0
            ? [.. new int[Rarities]]
            : [.. container.TrainPartRarityAmount.Select(worth => (budget / worth).CeilToInt())];
    }

    /// <summary>
    /// Returns the stacks of train parts with their chances; for a container with only trains, the rarities of the trains.
    /// </summary>
    public static WeightedReward GetWeightedReward(this ContainerDefinition definition, IGameModelContext context)
    {
        if (definition.IsTrainOnlyContainer) return Weigh(definition.TrainRarityChance, Articles.CommonTrain, static _ => 1);
        var counts = definition.CalculateContainerPartsCount(context);
        return Weigh(definition.TrainPartRarityChance, Articles.CommonTrainPart, rarity => counts[rarity]);
    }

    /// <summary>
    /// Appends the trains that pass both filters; an empty filter lets all pass. Trains that are only given as rewards are always left out.
    /// </summary>
    public static void FilterTrains(
        this List<TrainDefinition> trains, IReadOnlyList<int>? regionFilter, IReadOnlyList<int>? rarityFilter, List<int> result) =>
        result.AddRange(trains
            .Where(train => !train.IsReward && Passes(regionFilter, train.Region) && Passes(rarityFilter, train.RarityId))
            .Select(train => train.Id));

    public static void ConvertRarityChancesToFilter(this IReadOnlyList<int>? rarityChanceFilter, List<int> result)
    {
        for (int i = 0; i < rarityChanceFilter?.Count; i++)
            if (rarityChanceFilter[i] > 0) result.Add(i + 1);
    }

    public static bool IsFreeRegularContainer(this OfferContainerDefinition definition) =>
        definition.ContentCategory == ContentCategory.Regular && (definition.Price.IsFree() || definition.Price.IsVideo());

    /// <summary>Adds the references of the packs that are sold in the store, and the offer's id if there are any.</summary>
    public static void HandleReferences(this SpecialOfferData offer, HashSet<int> offerIds, HashSet<string> referenceIds)
    {
        foreach (var pack in offer.Packs.Where(pack => pack.IsInApp))
        {
            referenceIds.Add(pack.ReferenceId.ToString());
            offerIds.Add(offer.Definition.Id);
        }
    }

    public static string GetMissingArticleLocaKey(this Article article) => ArticlesHelper.GetMissingLocaKey(article.Id);

    static bool Passes(IReadOnlyList<int>? filter, int value) => filter is not { Count: > 0 } || filter.Contains(value);

    static WeightedReward Weigh(IReadOnlyList<int> chances, int firstArticle, Func<int, int> amountOf) =>
        new Reward(chances.Select((chance, rarity) => new Item(ItemCategory.Article, firstArticle + rarity, amountOf(rarity), chance)));

    static IEnumerable<ContainerDefinition> ContainersOf(Reward reward, IGameModelContext context) =>
        reward.Where(item => item.Id == ItemCategory.Container).Select(item => context.Definitions.Get<ContainerDefinition>(item.Value));
}
