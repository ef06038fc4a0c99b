namespace Hollowmere.Ui;

/// <summary>Finds out what a container can give, as it is shown to the player.</summary>
public static class ContainerPrizes
{
    public static Item TrainItem(int definitionId) => new(ItemCategory.Train, definitionId, 1, 0);

    /// <summary>Returns the trains that the container can give, then the other items. Those without a chance are left out.</summary>
    public static List<Item> GetPrizes(this ContainerDefinition container, PresentationContext context)
    {
        var prizes = new List<Item>();
        if (!container.IsTrainPartsOnlyContainer) container.GetPossibleTrains(prizes, context.GameModel);
        if (!container.IsTrainOnlyContainer)
            prizes.AddRange(container.GetWeightedReward(context.GameModel).Where(static item => item.Weight > 0));
        return prizes;
    }
}
