namespace Hollowmere.Minigames;

/// <summary>
/// The pieces of one stage with their present rotation, and the tracks that they form from the start and from the finish.
/// </summary>
public sealed class RailBuilderGrid
{
    /// <summary>The number of quarter turns after which a piece looks as before.</summary>
    public const int Rotations = 4;

    readonly Tile[] _tiles;
    readonly int _start, _finish;

    public RailBuilderGrid(RailBuilderStage stage)
    {
        (Width, Height, _tiles) = (stage.Width, stage.Height, new Tile[stage.Width * stage.Height]);
        for (int i = 0; i < _tiles.Length; i++)
        {
            var data = stage[i % Width, i / Width];
            _tiles[i] = new(data.Rotation, data.Category);
        }
        _start = Array.FindIndex(_tiles, static tile => tile.Category == TileCategory.Start);
        _finish = Array.FindIndex(_tiles, static tile => tile.Category == TileCategory.Finish);
        RecalculatePaths();
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The indexes of the pieces that are connected to the start. A crossing that is passed twice is listed twice.</summary>
    public List<int> PathFromStart { get; } = [];
    public List<int> PathFromFinish { get; } = [];

    public Tile this[int index] => _tiles[index];

    public int Rotation(int index) => _tiles[index].Rotation;
    public Int2 Position(int index) => new(index % Width, index / Width);
    public bool IsFinished() => PathFromStart[^1] == _finish;
    public bool IsConnectedToStart(int index) => PathFromStart.Contains(index);
    public bool IsConnectedToFinish(int index) => PathFromFinish.Contains(index);
    public void RotateClockwise(int index) => RotateTo(index, _tiles[index].Rotation + 1);

    public void RotateTo(int index, int rotation)
    {
        _tiles[index] = _tiles[index] with { Rotation = rotation % Rotations };
        RecalculatePaths();
    }

    /// <summary>Whether a piece has this rotation. A straight piece looks the same after half a turn.</summary>
    public bool HasRotation(int index, int rotation) =>
        (_tiles[index].Rotation - rotation) % (_tiles[index].Category == TileCategory.Straight ? 2 : Rotations) == 0;

    /// <summary>Returns the first pieces of the solution, behind the start.</summary>
    public IEnumerable<(int Index, int Rotation)> FirstPieces(int count) => Solve().Skip(1).Take(count);

    /// <summary>Returns the first way that is found from the start to the finish, both included; an empty list if there is none.</summary>
    public List<(int Index, int Rotation)> Solve()
    {
        var path = new List<(int Index, int Rotation)>();
        Search(path, _start, _tiles[_start], Side.None);
        return path;
    }

    bool Search(List<(int Index, int Rotation)> path, int index, Tile tile, Side entry)
    {
        path.Add((index, tile.Rotation));
        if (index == _finish) return true;
        var exit = Solver.Output(entry, tile.Category, tile.Rotation);
        int next = Solver.Neighbour(Width, Height, index, exit);
        bool isFree = next >= 0 && (_tiles[next].Category == TileCategory.Cross || !path.Exists(step => step.Index == next));
        var into = Solver.Flip(exit);
        if (isFree && WaysToLie(_tiles[next]).Any(way => Solver.HasPin(into, way.Category, way.Rotation) && Search(path, next, way, into))) return true;
        path.RemoveAt(path.Count - 1);
        return false;
    }

    /// <summary>
    /// Returns the rotations that a piece can have. A straight piece looks the same after half a turn, and some pieces can't be turned.
    /// </summary>
    static IEnumerable<Tile> WaysToLie(Tile tile) => Solver.CanRotate(tile.Category)
        ? Enumerable.Range(0, tile.Category == TileCategory.Straight ? 2 : Rotations)
            .Select(rotation => tile with { Rotation = rotation })
        : [tile];

    void RecalculatePaths()
    {
        RecalculatePath(_start, _finish, PathFromStart);
        RecalculatePath(_finish, _start, PathFromFinish);
    }

    /// <summary>Follows the track from one end, until it ends or reaches the other.</summary>
    void RecalculatePath(int from, int target, List<int> path)
    {
        path.Clear();
        path.Add(from);
        for (var entry = Side.None; path[^1] != target;)
        {
            var exit = Solver.Output(entry, _tiles[path[^1]].Category, Rotation(path[^1]));
            int next = Solver.Neighbour(Width, Height, path[^1], exit);
            entry = Solver.Flip(exit);
            if (next < 0 || !Solver.HasPin(entry, _tiles[next].Category, Rotation(next))) return;
            path.Add(next);
        }
    }

    /// <summary>A piece of the board, and its rotation in quarter turns, clockwise.</summary>
    public readonly record struct Tile(int Rotation, TileCategory Category);
}

public static class PathGenerator
{
    /// <summary>
    /// Returns a curve through the middles of cells, from the near side of the first to the far side of the
    /// last. There must be at least two.
    /// </summary>
    public static Adventure.RailBuilder.BezierCurve CreateCurve(IReadOnlyList<Vector3> cells)
    {
        List<Vector3> points = [cells[0] - (cells[1] - cells[0]) / 2];
        for (int i = 0; i < cells.Count - 1; i++) points.AddRange([cells[i], (cells[i] + cells[i + 1]) / 2]);
        points.AddRange([cells[^1], cells[^1] + (cells[^1] - cells[^2]) / 2]);
        return new(points);
    }
}
