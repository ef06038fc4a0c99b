namespace Hollowmere.Minigames;

/// <summary>A shape in one of its rotations. The positions of its tiles are counted from the lower left.</summary>
public sealed class TrainTrisBlock(TrainTrisBlockData shape, int rotationIndex, IReadOnlyList<Int2> tiles)
{
    public TrainTrisBlockData Shape => shape;
    public int RotationIndex => rotationIndex;
    public IReadOnlyList<Int2> Tiles => tiles;
    public int Width { get; } = tiles.Max(static tile => tile.X) + 1;
    public int Height { get; } = tiles.Max(static tile => tile.Y) + 1;
}

/// <summary>A drawing in text, with # for each marked cell and a dot for any other. The upper row comes first.</summary>
public abstract class TrainTrisDrawing : DataAsset
{
    public const string Folder = "train_tris/";

    [Wire] public List<string> Rows { get; set; } = [];

    protected static T? Find<T>(string assetName, string problem) where T : TrainTrisDrawing =>
        MinigameAssets.Find<T>(Folder + assetName, TrainTrisConstants.LogTag, problem);

    protected IEnumerable<Int2> Marked =>
        from y in Enumerable.Range(0, Rows.Count)
        from x in Enumerable.Range(0, Rows[0].Length)
        where Rows[^(y + 1)][x] == '#'
        select new Int2(x, y);
}

/// <summary>The shape of a block.</summary>
public sealed class TrainTrisBlockData : TrainTrisDrawing
{
    /// <summary>All rotations that look different: first as it is drawn, then clockwise.</summary>
    public IReadOnlyList<TrainTrisBlock> Rotations => field ??= [.. Turn()];

    public static TrainTrisBlockData? Of(TrainTrisBlockDefinition row) =>
        Find<TrainTrisBlockData>(row.AssetName, $"Failed to load block id={row.Id}");

    public TrainTrisBlock? GetRotation(int index) => Rotations.ElementAtOrDefault(index);

    IEnumerable<TrainTrisBlock> Turn()
    {
        var first = Marked.ToHashSet();
        var block = new TrainTrisBlock(this, 0, [.. Marked]);
        do
        {
            yield return block;
            int width = block.Width;
            block = new(this, block.RotationIndex + 1, [.. block.Tiles.Select(tile => new Int2(tile.Y, width - 1 - tile.X))]);
        }
        while (!first.SetEquals(block.Tiles));
    }
}

/// <summary>The inside of a wagon. Nothing can be placed in the cells that are marked with #.</summary>
public sealed class TrainTrisWagonData : TrainTrisDrawing
{
    public int Width => Rows[0].Length;
    public int Height => Rows.Count;
    public IReadOnlySet<Int2> Blocked => field ??= Marked.ToHashSet();
    public IEnumerable<Int2> Cells => from y in Enumerable.Range(0, Height) from x in Enumerable.Range(0, Width) select new Int2(x, y);

    public static TrainTrisWagonData? Of(TrainTrisWagonDefinition row) =>
        Find<TrainTrisWagonData>(row.AssetName, $"Failed to load wagon id={row.Id}");
}
