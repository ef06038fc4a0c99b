using Utils.Collections;

namespace Hollowmere.Minigames;

/// <summary>A piece of a stage. The rotation is the number of quarter turns, clockwise.</summary>
public readonly record struct RailBuilderTileData(Int2 Position, int Rotation, TileCategory Category)
{
    public override string ToString() => $"{Category} pos={Position} rot={Rotation}";
}

/// <summary>One puzzle, drawn as the player sees it: S is the start and F the finish, both for a train that runs to the right.</summary>
public sealed class RailBuilderStage : DataAsset
{
    public const string Folder = "rail_builder/";

    /// <summary>The rows of the board, the farthest one first. A dot is scenery.</summary>
    [Wire] public List<string> Rows { get; set; } = [];

    public int Width => Rows[0].Length;
    public int Height => Rows.Count;

    /// <summary>Returns the piece in a column and a row, counted from the lower left.</summary>
    public RailBuilderTileData this[int x, int z]
    {
        get
        {
            var (rotation, category) = Read(Rows[^(z + 1)][x]);
            return new(new(x, z), rotation, category);
        }
    }

    static (int Rotation, TileCategory Category) Read(char sign) => sign switch
    {
        'S' => (1, TileCategory.Start),
        'F' => (1, TileCategory.Finish),
        '┼' => (0, TileCategory.Cross),
        '│' or '─' => ("│─".IndexOf(sign), TileCategory.Straight),
        '└' or '┌' or '┐' or '┘' => ("└┌┐┘".IndexOf(sign), TileCategory.Curved),
        '.' => (Rng.Range(0, RailBuilderGrid.Rotations), TileCategory.Empty),
        _ => throw new FormatException($"'{sign}' is no piece of track."),
    };
}

/// <summary>What the pieces look like: for each kind one or more templates.</summary>
public sealed class RailBuilderTileSet : DataAsset
{
    [Wire]
    public sealed class WeightedTile
    {
        public RailBuilderTileView View { get; set; } = null!;
        public int Weight { get; set; } = 1;
    }

    [Wire] List<WeightedTile> _starts = [], _finishes = [], _straights = [], _curves = [], _crosses = [], _empty = [];

    public RailBuilderTileView Start() => Random(_starts);
    public RailBuilderTileView Finish() => Random(_finishes);
    public RailBuilderTileView Straight() => Random(_straights);
    public RailBuilderTileView Curve() => Random(_curves);
    public RailBuilderTileView Cross() => Random(_crosses);
    public RailBuilderTileView Empty() => Random(_empty);

    /// <summary>Returns the templates of all kinds.</summary>
    public IEnumerable<RailBuilderTileView> Tiles() =>
        new[] { _starts, _finishes, _straights, _curves, _crosses, _empty }.SelectMany(static tiles => tiles).Select(static tile => tile.View);

    static RailBuilderTileView Random(List<WeightedTile> tiles) => new WeightedGenerator<RailBuilderTileView>(
        tiles.Select(static tile => new WeightedGeneratorItem<RailBuilderTileView>(tile.View, tile.Weight))).Generate()!;
}
