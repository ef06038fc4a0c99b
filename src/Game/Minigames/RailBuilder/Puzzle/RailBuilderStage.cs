using Utils.Collections;

namespace Hollowmere.Minigames;

/// <summary>One puzzle, drawn as the player sees it: S is the start and F the finish, both for a train that runs to the right.</summary>
public sealed class RailBuilderStage : DataAsset
{
    public const string Folder = "rail_builder/";

    /// <summary>The rows of the board, the farthest one first. A point is scenery.</summary>
    [Wire] public List<string> Rows { get; set; } = [];

    public int Width => Rows[0].Length;
    public int Height => Rows.Count;

    /// <summary>Returns the pieces row by row, from the lower left.</summary>
    public IEnumerable<Tile> Tiles() => Enumerable.Reverse(Rows).SelectMany(static row => row).Select(Read);

    static Tile Read(char sign) => sign switch
    {
        'S' => new(TileCategory.Start, 1),
        'F' => new(TileCategory.Finish, 1),
        '┼' => new(TileCategory.Cross, 0),
        '│' or '─' => new(TileCategory.Straight, "│─".IndexOf(sign)),
        '└' or '┌' or '┐' or '┘' => new(TileCategory.Curved, "└┌┐┘".IndexOf(sign)),
        '.' => new(TileCategory.Empty, Rng.Range(0, Solver.Rotations)),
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

    public RailBuilderTileView Random(TileCategory category)
    {
        var tiles = category switch
        {
            TileCategory.Start => _starts,
            TileCategory.Finish => _finishes,
            TileCategory.Straight => _straights,
            TileCategory.Curved => _curves,
            TileCategory.Cross => _crosses,
            _ => _empty,
        };
        return new WeightedGenerator<RailBuilderTileView>(
            tiles.Select(static tile => new WeightedGeneratorItem<RailBuilderTileView>(tile.View, tile.Weight))).Generate()!;
    }
}
