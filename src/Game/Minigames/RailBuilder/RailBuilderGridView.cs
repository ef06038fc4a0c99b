using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

public sealed class RailBuilderWorldScreen : MinigameWorldScreen<RailBuilderGridView>
{
    public RailBuilderGridView? RailBuilder => World;

    public override void Hide() => World?.Clear();
}

/// <summary>The events of a stage. All are delivered at the next tick, in the order in which they were raised.</summary>
public static class RailBuilderScreenEvents
{
    /// <param name="IsFinished">Whether this turn has completed the track.</param>
    public readonly record struct OnTurnTaken(bool IsFinished) : IEvent;

    /// <param name="Success">Whether the track is complete. Otherwise the turns or the time have run out.</param>
    public readonly record struct OnAdventureFinished(bool Success) : IEvent;

    /// <summary>Raised when the train has arrived.</summary>
    public readonly record struct OnAdventureFinishAnimated : IEvent;
}

/// <summary>The marker at the corner of the piece under the pointer. It is only shown if the player can turn that piece.</summary>
public sealed class RailBuilderTurnMarker : Marker;

/// <summary>The board of the rail builder: it lays a stage out, turns its pieces and sends the train once they are joined.</summary>
public sealed class RailBuilderGridView : OrvelKestraBehavior<PresentationContext>
{
    const float ArrivalTime = 1.2f;

    [Wire] StageCamera _camera = null!;
    [Wire] RailBuilderTrainManager _train = null!;
    [Wire] Transform _tilesParent = null!, _pointer = null!, _pointerSign = null!;

    /// <summary>The frame under the pieces is made for a board of this size; others are scaled to take the same room.</summary>
    [Wire] Transform _board = null!, _frame = null!;
    [Wire] Vector2 _referenceSize = new(8, 5);
    [Wire] float _tileSize = 10, _frameWidth = 0.8f, _largestScale = 1.5f;

    readonly List<RailBuilderTileView> _tiles = [];
    RailBuilderTileSet? _tileSet;

    /// <summary>The pieces of the stage; null while no stage is laid out.</summary>
    public RailBuilderGrid? Grid { get; private set; }

    /// <summary>
    /// Whether the player can turn pieces: from the start until the stage is won or lost, and again if a helper has saved a lost stage.
    /// </summary>
    public bool IsPlayable
    {
        get;
        set
        {
            field = value;
            if (!value) Point(null);
        }
    }

    /// <summary>Lays a stage out. Returns false if its asset or its tile set is missing.</summary>
    public bool SelectStage(RailBuilderStageDefinition definition)
    {
        Clear();
        if (Find<RailBuilderStage>(definition.AssetName) is not { } stage) return false;
        if (Find<RailBuilderTileSet>(definition.Tileset) is not { } tileSet) return false;
        (Grid, _tileSet) = (new(stage), tileSet);
        for (int index = 0; index < stage.Width * stage.Height; index++) SpawnTile(Grid, tileSet, index);
        Frame(new(stage.Width, stage.Height));
        ShowConnections(Grid);
        _train.Wait(_tiles[Grid.PathFromStart[0]].Transform);
        return true;
    }

    public void StartStage()
    {
        if (Grid == null) return;
        IsPlayable = true;
        RegisterEvent<ConsumableEvents.OnConsumableUsed>(OnConsumableUsed);
        RefreshConnections(Grid);
    }

    public void Clear()
    {
        if (Grid == null) return;
        UnregisterEvent<ConsumableEvents.OnConsumableUsed>(OnConsumableUsed);
        (Grid, IsPlayable) = (null, false);
        foreach (var template in _tileSet!.Tiles()) Context.Pool.ReturnChildren(template, _tilesParent);
        _tiles.Clear();
        _train.Reset();
    }

    public void OnTileClicked(RailBuilderTileView view)
    {
        if (!CanTurn(view)) return;
        int joined = Grid!.PathFromStart.Count + Grid.PathFromFinish.Count;
        Grid.RotateClockwise(view.State.Id);
        view.TurnTo(Grid.Rotation(view.State.Id));
        Context.Sounds.PlayAudioClip(Grid.PathFromStart.Count + Grid.PathFromFinish.Count > joined ? "rail_joined" : "rail_turn");
        RefreshConnections(Grid);
        TriggerEventAsync(new RailBuilderScreenEvents.OnTurnTaken(Grid.IsFinished()));
    }

    /// <summary>Whether a helper has an effect. A head start has none if the first pieces already have the right rotation.</summary>
    public bool IsUseful(ConsumableDefinition helper) => helper.Category != AdventureConsumableCategory.SmartStart
        || Grid!.FirstPieces(helper.Value).Any(piece => !Grid.HasRotation(piece.Index, piece.Rotation));

    /// <summary>Marks the piece under the pointer, if it can be turned.</summary>
    public void Point(RailBuilderTileView? view)
    {
        _pointer.Object.Active = view != null && CanTurn(view);
        if (!_pointer.Object.Active) return;
        _pointer.Position = view!.Transform.Position;
        Context.Markers.Create<RailBuilderTurnMarker>(_pointerSign);
    }

    bool CanTurn(RailBuilderTileView view) => IsPlayable && Solver.CanRotate(view.State.Category);

    static T? Find<T>(string assetName) where T : DataAsset => MinigameAssets.Find<T>(RailBuilderStage.Folder + assetName, "RailBuilder");

    static RailBuilderTileView TemplateOf(TileCategory category, RailBuilderTileSet tileSet) => category switch
    {
        TileCategory.Start => tileSet.Start(),
        TileCategory.Finish => tileSet.Finish(),
        TileCategory.Straight => tileSet.Straight(),
        TileCategory.Curved => tileSet.Curve(),
        TileCategory.Cross => tileSet.Cross(),
        _ => tileSet.Empty(),
    };

    void SpawnTile(RailBuilderGrid grid, RailBuilderTileSet tileSet, int index)
    {
        var cell = grid.Position(index);
        var view = Context.Pool.Retrieve(TemplateOf(grid[index].Category, tileSet), _tilesParent)!;
        view.Name = $"Tile{cell.X}_{cell.Y}";
        var position = new Vector3(cell.X - (grid.Width - 1) / 2f, 0, cell.Y - (grid.Height - 1) / 2f) * _tileSize;
        view.Init(new(index, grid[index].Category, position, grid.Rotation(index), OnTileClicked), Point, isOdd: (cell.X + cell.Y) % 2 == 1);
        if (grid[index].Category != TileCategory.Start) view.Rise(cell.X + cell.Y);
        _tiles.Add(view);
    }

    void Frame(Vector2 size)
    {
        var share = (size + new Vector2(_frameWidth)) / (_referenceSize + new Vector2(_frameWidth));
        _frame.LocalScale = new(share.X, 1, share.Y);
        _board.LocalScale = _pointer.LocalScale = new(MathF.Min(_largestScale, 1 / MathF.Max(share.X, share.Y)));
        _camera.Arrive(ArrivalTime);
    }

    void ShowConnections(RailBuilderGrid grid)
    {
        foreach (var tile in _tiles) tile.SetConnected(grid.IsConnectedToStart(tile.State.Id), grid.IsConnectedToFinish(tile.State.Id));
    }

    void RefreshConnections(RailBuilderGrid grid)
    {
        ShowConnections(grid);
        if (!grid.IsFinished()) return;
        IsPlayable = false;
        var way = grid.PathFromStart.ConvertAll(index => _tiles[index]);
        for (int i = 1; i < way.Count; i++) way[i].Hop(i);
        TriggerEventAsync(new RailBuilderScreenEvents.OnAdventureFinished(Success: true));
        _train.StartTraversal(
            way.ConvertAll(static tile => tile.Transform.Position),
            () => TriggerEventAsync(new RailBuilderScreenEvents.OnAdventureFinishAnimated()));
    }

    void OnConsumableUsed(ConsumableEvents.OnConsumableUsed e)
    {
        var helper = Context.Definitions.Get<ConsumableDefinition>(e.Id);
        if (helper.Category == AdventureConsumableCategory.AutoSolve) SolveFromStart(int.MaxValue);
        else if (helper.Category == AdventureConsumableCategory.SmartStart) SolveFromStart(helper.Value);
    }

    /// <summary>Turns the first pieces of the solution to their places, without using up turns.</summary>
    void SolveFromStart(int tileCount)
    {
        if (!IsPlayable) return;
        foreach (var (place, (index, rotation)) in Grid!.FirstPieces(tileCount).Index())
        {
            Grid.RotateTo(index, rotation);
            _tiles[index].TurnTo(rotation, place);
        }
        Context.Sounds.PlayAudioClip("rail_joined");
        RefreshConnections(Grid);
    }
}
