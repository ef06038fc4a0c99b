namespace Hollowmere.Minigames;

/// <summary>One place of a wagon, and the crate on it.</summary>
public sealed class WagonTile : Behaviour, IPointerClick
{
    [Wire] Model _background = null!, _crate = null!;
    [Wire] SceneObject _blocker = null!;
    [Wire] Color _free, _fits, _clashes;
    [Wire, Plays("Place Carve ActivateCarve DeactivateCarve Cheer")] MotionGraph _rivu = null!;

    Action _onClick = null!;

    public bool IsOccupied { get; private set; }

    public void Init(bool isBlocked, Action onClick)
    {
        (_blocker.Active, _onClick) = (isBlocked, onClick);
        ResetVisual();
    }

    /// <summary>Shows whether a block that is dragged over this place fits there.</summary>
    public void Highlight(bool canPlace) => _background.Paint1 = canPlace ? _fits : _clashes;
    public void ResetVisual() => _background.Paint1 = _free;

    public void Place(Color cargo)
    {
        (IsOccupied, _crate.Paint1) = (true, cargo);
        Play("Place");
    }

    public void Remove()
    {
        IsOccupied = false;
        Play("Carve");
    }

    /// <summary>Shows that a click would take the crate out.</summary>
    public void ActivateCarve()
    {
        if (IsOccupied) Play("ActivateCarve");
    }

    public void DeactivateCarve()
    {
        if (IsOccupied) Play("DeactivateCarve");
    }

    /// <param name="place">The tile's place in the wave that runs through the wagon.</param>
    public void Cheer(int place)
    {
        _rivu.SetVariable("place", place);
        if (IsOccupied) Play("Cheer");
    }

    public void OnPointerClick(PointerEvent e) => _onClick();

    void Play(string motion)
    {
        _rivu.Stop();
        _rivu.Send(motion);
    }
}

/// <summary>A wagon seen from the side, as large as its grid: open while it is packed, closed before and after.</summary>
public sealed class WagonView : Behaviour
{
    [Wire] WagonTile _tilePrefab = null!;
    [Wire] Transform _tileParent = null!, _chassis = null!, _body = null!, _frontBogie = null!, _rearBogie = null!;
    [Wire] List<Model> _painted = [];
    [Wire, Plays("Show Hide")] MotionGraph _rivu = null!;

    /// <summary>The size of the grid for which the models are made.</summary>
    [Wire] Vector2 _referenceSize = new(9, 5);
    [Wire] float _couplings = 2.2f, _bogieInset = 2.4f;

    readonly Dictionary<Int2, WagonTile> _tiles = [];
    WagonGrid _grid = null!;

    [Wire] public float CellSize { get; private set; } = 2;
    public float Length => _grid.Data.Width * CellSize + _couplings;

    public void Init(WagonGrid grid, Color paint, Action<Int2> onClick)
    {
        _grid = grid;
        var size = new Vector2(grid.Data.Width, grid.Data.Height);
        _body.LocalScale = new(1, size.Y / _referenceSize.Y, size.X / _referenceSize.X);
        _chassis.LocalScale = _body.LocalScale with { Y = 1 };
        _frontBogie.LocalPosition = -(_rearBogie.LocalPosition = Vector3.UnitZ * (_bogieInset - size.X * CellSize / 2));
        _tileParent.LocalPosition = _tileParent.LocalPosition with { Z = -size.X * CellSize / 2 };
        foreach (var model in _painted) model.Paint1 = paint;
        foreach (var cell in grid.Data.Cells)
        {
            var tile = _tiles[cell] = EngineObject.Clone(_tilePrefab, _tileParent);
            (tile.Name, tile.Transform.LocalPosition) = ($"Cell{cell.X}_{cell.Y}", new Vector3(0, cell.Y + 0.5f, cell.X + 0.5f) * CellSize);
            tile.GetOrAddComponent<ReferencableBehaviour>().SetCustomReferenceGuid(tile.Name);
            tile.Init(grid.Data.Blocked.Contains(cell), () => onClick(cell));
        }
    }

    public Vector3 PositionOf(Int2 cell) => _tiles[cell].Transform.Position;
    public void Remove(Int2 cell) => _tiles[cell].Remove();

    public void Place(TrainTrisBlock block, Int2 corner, Color cargo)
    {
        foreach (var tile in block.Tiles) _tiles[corner + tile].Place(cargo);
    }

    public void HandleRoof(bool isVisible) => _rivu.Send(isVisible ? "Show" : "Hide");

    /// <summary>Returns the cell for the corner of a block whose middle is at a point of the world.</summary>
    public Int2 CornerFor(TrainTrisBlock block, Vector3 middle)
    {
        var at = _tileParent.ToLocal(middle) / CellSize;
        return _grid.CornerFor(block, new(at.Z - block.Width / 2f, at.Y - block.Height / 2f));
    }

    /// <summary>Lets a wave run through the crates.</summary>
    public void Cheer()
    {
        foreach (var (cell, tile) in _tiles) tile.Cheer(cell.X + cell.Y);
    }

    /// <summary>Marks the cells on which a block would land.</summary>
    public void HighlightDraggedBlock(TrainTrisBlock block, Int2 corner)
    {
        ResetHighlight();
        bool fits = _grid.CanPlace(block, corner);
        foreach (var part in block.Tiles)
        {
            if (_tiles.TryGetValue(corner + part, out var tile)) tile.Highlight(fits);
        }
    }

    public void ResetHighlight() => ForEach(static tile => tile.ResetVisual());

    /// <summary>Lets a click on a crate take it out.</summary>
    public void ActivateCarve() => ForEach(static tile => tile.ActivateCarve());
    public void DeactivateCarve() => ForEach(static tile => tile.DeactivateCarve());

    void ForEach(Action<WagonTile> change)
    {
        foreach (var tile in _tiles.Values) change(tile);
    }
}
