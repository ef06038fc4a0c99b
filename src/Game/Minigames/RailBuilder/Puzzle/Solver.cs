namespace Hollowmere.Minigames;

public enum TileCategory { Empty, Start, Finish, Straight, Curved, Cross }

/// <summary>The sides of a piece, clockwise.</summary>
public enum Side { None = -1, Top, Right, Bottom, Left }

/// <summary>A piece of the board. The rotation is the number of quarter turns, clockwise.</summary>
public readonly record struct Tile(TileCategory Category, int Rotation);

/// <summary>The rules by which pieces of track connect.</summary>
public static class Solver
{
    public const int Rotations = 4;

    public static bool CanRotate(TileCategory category) => category is TileCategory.Straight or TileCategory.Curved;
    public static Side Flip(Side side) => Turn(side, 2);

    /// <summary>Whether track ends at this side.</summary>
    public static bool HasPin(Side side, Tile tile) => (tile.Category, Turn(side, -tile.Rotation)) is
        (TileCategory.Cross, _)
        or (TileCategory.Start or TileCategory.Straight or TileCategory.Curved, Side.Top)
        or (TileCategory.Finish or TileCategory.Straight, Side.Bottom)
        or (TileCategory.Curved, Side.Right);

    /// <summary>Returns the side where a train leaves that came in at another. The start and the finish have only one side.</summary>
    public static Side Output(Side input, Tile tile) => tile.Category switch
    {
        TileCategory.Start => Turn(Side.Top, tile.Rotation),
        TileCategory.Finish => Turn(Side.Bottom, tile.Rotation),
        TileCategory.Curved => Turn(input, Turn(input, -tile.Rotation) == Side.Top ? 1 : -1),
        _ => Flip(input),
    };

    /// <summary>
    /// Returns the index of the cell next to another, or -1 beyond the border. Cells are counted row by row from the lower left.
    /// </summary>
    public static int Neighbour(int width, int height, int index, Side side) => side switch
    {
        Side.Top when index < width * (height - 1) => index + width,
        Side.Right when index % width < width - 1 => index + 1,
        Side.Bottom when index >= width => index - width,
        Side.Left when index % width > 0 => index - 1,
        _ => -1,
    };

    static Side Turn(Side side, int quarters) => (Side)(((int)side + quarters + Rotations) % Rotations);
}
