using Utils.Collections;

namespace Hollowmere.Minigames;

/// <summary>Chooses the blocks that the player gets: smaller blocks as the wagon fills, and more often blocks that fit.</summary>
public sealed class TrainTrisBlockManager(IDefinitions definitions, TrainTrisData trainTris, bool isTutorial)
{
    readonly Queue<(int Id, int Rotation)> _scripted = new(isTutorial ? TrainTrisConstants.TutorialBlocks : []);
    readonly List<(TrainTrisBlockDefinition Row, TrainTrisBlockData Shape)> _blocks =
        [.. LoadBlocks(definitions.Get<TrainTrisBlockDefinition>() ?? [])];
    readonly int _cargoProgress = trainTris.CargoProgress;

    /// <summary>Returns the shapes of blocks. A block without a shape is left out.</summary>
    public static IEnumerable<(TrainTrisBlockDefinition Row, TrainTrisBlockData Shape)> LoadBlocks(
        IEnumerable<TrainTrisBlockDefinition> rows) =>
        from row in rows
        let shape = TrainTrisBlockData.Of(row)
        where shape != null
        select (row, shape);

    public TrainTrisBlock? GenerateBlock(WagonGrid wagon)
    {
        if (_scripted.TryDequeue(out var next) && GetBlock(next.Id, next.Rotation) is { } scripted) return scripted;
        var candidates =
            from one in _blocks
            where one.Row.CargoProgressFrom <= _cargoProgress
            let weight = one.Row.Weight(wagon.RemainingSpace)
            where weight > 0
            from block in one.Shape.Rotations
            where block.Height <= wagon.Data.Height
            select new WeightedGeneratorItem<TrainTrisBlock>(
                block, wagon.CanPlace(block) ? weight * trainTris.Definition.SuitableBlockCoefficient : weight);
        return new WeightedGenerator<TrainTrisBlock>(candidates).Generate();
    }

    public TrainTrisBlock? GetBlock(int id, int rotationIndex) =>
        _blocks.Find(one => one.Row.Id == id).Shape?.GetRotation(rotationIndex);
}

public static class TrainTrisWagonManager
{
    /// <summary>Draws the wagons of one train, which are all different. A wagon without a shape is left out.</summary>
    public static List<WagonGrid> LoadWagons(IDefinitions definitions, TrainTrisData trainTris, bool isTutorial)
    {
        var rows = (definitions.Get<TrainTrisWagonDefinition>() ?? [])
            .Where(row => row.Id == TrainTrisWagonDefinition.TutorialWagonId
                ? isTutorial
                : !isTutorial && row.CargoProgressFrom <= trainTris.CargoProgress);
        var generator = new WeightedGenerator<TrainTrisWagonDefinition>(
            rows.Select(static row => new WeightedGeneratorItem<TrainTrisWagonDefinition>(row, row.Weight)));
        int count = Math.Min(generator.Count, trainTris.Definition.WagonsCount(trainTris.CargoProgress));
        if (isTutorial && generator.Count == 0)
            Log.Error($"Tutorial Wagon id=[{TrainTrisWagonDefinition.TutorialWagonId}] not found!", TrainTrisConstants.LogTag);
        return
        [
            .. from row in generator.GenerateDistinct(count) ?? []
            let data = TrainTrisWagonData.Of(row)
            where data != null
            select new WagonGrid(row.Id, data),
        ];
    }
}
