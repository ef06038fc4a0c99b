namespace Hollowmere.Minigames;

/// <summary>A wagon that is being packed. A block is placed by the cell of its lower left corner.</summary>
public sealed class WagonGrid(int id, TrainTrisWagonData data)
{
    /// <summary>How far from a gap a block can be dropped and still fall into it, in cells.</summary>
    const float SnapDistance = 0.85f;

    readonly HashSet<Int2> _cargo = [];

    public int Id => id;
    public TrainTrisWagonData Data => data;

    /// <summary>The filled cells.</summary>
    public IReadOnlySet<Int2> Cargo => _cargo;
    public int Capacity => data.Width * data.Height - data.Blocked.Count;
    public int RemainingSpace => Capacity - _cargo.Count;
    public float Score => (float)_cargo.Count / Capacity;

    /// <summary>How full the wagon is, in percent, rounded up.</summary>
    public int ScorePercent => (_cargo.Count * 100 + Capacity - 1) / Capacity;

    /// <summary>The highest percentage so far. Removing cargo doesn't lower it.</summary>
    public int HighestScorePercent { get; private set; }

    public bool IsFree(Int2 cell) =>
        cell.X >= 0 && cell.Y >= 0 && cell.X < data.Width && cell.Y < data.Height && !data.Blocked.Contains(cell)
            && !_cargo.Contains(cell);

    public bool CanPlace(TrainTrisBlock block, Int2 corner) => block.Tiles.All(tile => IsFree(corner + tile));
    public bool CanPlace(TrainTrisBlock block) => data.Cells.Any(corner => CanPlace(block, corner));

    /// <summary>
    /// Returns the cell for the corner of a block: the nearest one or, if the block doesn't fit there, that of a gap close by.
    /// </summary>
    /// <param name="block">The block that is held over the wagon.</param>
    /// <param name="corner">The position of the block's corner, in cells.</param>
    public Int2 CornerFor(TrainTrisBlock block, Vector2 corner)
    {
        Int2 nearest = new((int)MathF.Round(corner.X), (int)MathF.Round(corner.Y)), found = nearest;
        if (CanPlace(block, nearest)) return nearest;
        float least = SnapDistance;
        for (int i = 0; i < 9; i++)
        {
            var cell = nearest + new Int2(i % 3 - 1, i / 3 - 1);
            float miss = Vector2.Distance(cell, corner);
            if (miss < least && CanPlace(block, cell)) (found, least) = (cell, miss);
        }
        return found;
    }

    public void Place(TrainTrisBlock block, Int2 corner)
    {
        foreach (var tile in block.Tiles) _cargo.Add(corner + tile);
        HighestScorePercent = Math.Max(HighestScorePercent, ScorePercent);
    }

    public bool Remove(Int2 cell) => _cargo.Remove(cell);
}
