namespace Hollowmere.Minigames;

public enum TileCategory { Empty, Start, Finish, Straight, Curved, Cross }

/// <summary>The sides of a piece, clockwise.</summary>
public enum Side { None = -1, Top, Right, Bottom, Left }

/// <summary>The rules by which pieces of track connect. A rotation is a number of quarter turns, clockwise.</summary>
public static class Solver
{
    public static bool CanRotate(TileCategory category) => category is TileCategory.Straight or TileCategory.Curved;
    public static Side Flip(Side side) => Turn(side, 2);

    /// <summary>Returns the side of an unturned piece that faces this side after its rotation.</summary>
    public static Side Normalize(Side side, int rotation) => Turn(side, -rotation);

    /// <summary>Whether track ends at this side.</summary>
    public static bool HasPin(Side side, TileCategory category, int rotation) => HasPin(Normalize(side, rotation), category);

    public static bool HasPin(Side side, TileCategory category) => (category, side) is
        (TileCategory.Cross, _)
        or (TileCategory.Start or TileCategory.Straight or TileCategory.Curved, Side.Top)
        or (TileCategory.Finish or TileCategory.Straight, Side.Bottom)
        or (TileCategory.Curved, Side.Right);

    /// <summary>Returns the side where a train leaves that came in at another. The start and the finish have only one side.</summary>
    public static Side Output(Side input, TileCategory category, int rotation) =>
        Turn(Output(Normalize(input, rotation), category), rotation);

    public static Side Output(Side input, TileCategory category) => category switch
    {
        TileCategory.Start => Side.Top,
        TileCategory.Finish => Side.Bottom,
        TileCategory.Curved => input == Side.Top ? Side.Right : Side.Top,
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

    static Side Turn(Side side, int quarters) => (Side)(((int)side + quarters + RailBuilderGrid.Rotations) % RailBuilderGrid.Rotations);
}
