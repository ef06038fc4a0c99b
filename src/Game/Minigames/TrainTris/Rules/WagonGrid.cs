namespace Hollowmere.Minigames;

/// <summary>A wagon that is being packed. A block is placed by the cell of its lower left corner.</summary>
public sealed class WagonGrid(int id, TrainTrisWagonData data)
{
    readonly Dictionary<Int2, int> _cargo = [];

    public int Id => id;
    public TrainTrisWagonData Data => data;

    /// <summary>For each filled cell, which of the colours it has.</summary>
    public IReadOnlyDictionary<Int2, int> Cargo => _cargo;
    public int Capacity => data.Width * data.Height - data.Blocked.Count;
    public int RemainingSpace => Capacity - _cargo.Count;
    public float Score => (float)_cargo.Count / Capacity;

    /// <summary>Rounded up.</summary>
    public int ScorePercent => (_cargo.Count * 100 + Capacity - 1) / Capacity;

    /// <summary>What is taken out again does not lower it.</summary>
    public int HighestScorePercent { get; private set; }

    public bool IsFree(Int2 cell) =>
        cell.X >= 0 && cell.Y >= 0 && cell.X < data.Width && cell.Y < data.Height && !data.Blocked.Contains(cell)
            && !_cargo.ContainsKey(cell);

    public bool CanPlace(TrainTrisBlock block, Int2 corner) => block.Tiles.All(tile => IsFree(corner + tile));
    public bool CanPlace(TrainTrisBlock block) => data.Cells.Any(corner => CanPlace(block, corner));

    public void Place(TrainTrisBlock block, Int2 corner, int cargo)
    {
        foreach (var tile in block.Tiles) _cargo.Add(corner + tile, cargo);
        HighestScorePercent = Math.Max(HighestScorePercent, ScorePercent);
    }

    public bool Remove(Int2 cell) => _cargo.Remove(cell);
}
