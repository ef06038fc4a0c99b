namespace Hollowmere.Ui;

/// <summary>What the player is told that a container can give.</summary>
public static class ContainerPrizes
{
    public static Item TrainItem(int definitionId) => new(ItemCategory.Train, definitionId, 1, 0);

    /// <summary>Its trains, then its parts; nothing that has no chance.</summary>
    public static List<Item> GetPrizes(this ContainerDefinition container, PresentationContext context)
    {
        var prizes = new List<Item>();
        if (!container.IsTrainPartsOnlyContainer) container.GetPossibleTrains(prizes, context.GameModel);
        if (!container.IsTrainOnlyContainer)
            prizes.AddRange(container.GetWeightedReward(context.GameModel).Where(static item => item.Weight > 0));
        return prizes;
    }
}
