using Utils.Collections;

namespace Hollowmere.Minigames;

/// <summary>Deals the blocks: smaller ones as the wagon fills, and more often those that fit.</summary>
public sealed class TrainTrisBlockManager(IDefinitions definitions, TrainTrisData trainTris, bool isTutorial)
{
    readonly Queue<(int Id, int Rotation)> _scripted = new(isTutorial ? TrainTrisConstants.TutorialBlocks : []);
    readonly List<TrainTrisBlockDefinition> _unlocked =
        (definitions.Get<TrainTrisBlockDefinition>() ?? []).FindAll(row => row.CargoProgressFrom <= trainTris.CargoProgress);

    public TrainTrisBlock? GenerateBlock(WagonGrid wagon)
    {
        if (_scripted.TryDequeue(out var next)) return GetBlock(next.Id, next.Rotation);
        var candidates =
            from row in _unlocked
            let weight = row.Weight(wagon.RemainingSpace)
            where weight > 0
            from block in TrainTrisBlockData.Of(row).Rotations
            where block.Height <= wagon.Data.Height
            select new WeightedGeneratorItem<TrainTrisBlock>(
                block, wagon.CanPlace(block) ? weight * trainTris.Definition.SuitableBlockCoefficient : weight);
        return new WeightedGenerator<TrainTrisBlock>(candidates).Generate();
    }

    public TrainTrisBlock? GetBlock(int id, int rotationIndex) =>
        TrainTrisBlockData.Of(definitions.Get<TrainTrisBlockDefinition>(id)).GetRotation(rotationIndex);
}

public static class TrainTrisWagonManager
{
    /// <summary>Draws the wagons of one train, which are all different.</summary>
    public static List<WagonGrid> LoadWagons(IDefinitions definitions, TrainTrisData trainTris, bool isTutorial)
    {
        var rows = (definitions.Get<TrainTrisWagonDefinition>() ?? [])
            .Where(row => row.Id == TrainTrisWagonDefinition.TutorialWagonId
                ? isTutorial
                : !isTutorial && row.CargoProgressFrom <= trainTris.CargoProgress);
        var generator = new WeightedGenerator<TrainTrisWagonDefinition>(
            rows.Select(static row => new WeightedGeneratorItem<TrainTrisWagonDefinition>(row, row.Weight)));
        int count = Math.Min(generator.Count, trainTris.Definition.WagonsCount(trainTris.CargoProgress));
        return generator.GenerateDistinct(count)!.ConvertAll(static row => new WagonGrid(row.Id, TrainTrisWagonData.Of(row)));
    }
}
