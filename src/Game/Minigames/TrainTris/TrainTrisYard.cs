namespace Hollowmere.Minigames;

public sealed class TrainTrisWorldScreen : MinigameWorldScreen<TrainTrisYard>
{
    public override void Hide() => World?.Clear();
}

/// <summary>The loading yard: the train that moves wagon by wagon before the camera, and the block in the player's hand.</summary>
public sealed class TrainTrisYard : OrvelKestraBehavior<PresentationContext>
{
    const float ArrivalTime = 2.4f, TraverseTime = 1.3f, DepartureTime = 2, RoofTime = 0.5f;
    const float IdleTrainTime = 14;

    [Wire] StageCamera _camera = null!;
    [Wire] Transform _train = null!, _wagonsParent = null!, _front = null!, _hand = null!, _idleTrain = null!;
    [Wire] AIVehicleBehaviour _locomotive = null!;
    [Wire] WagonView _wagonPrefab = null!;
    [Wire] Model _cratePrefab = null!;
    [Wire] List<Color> _cargoColors = [], _wagonColors = [];
    [Wire] Particles _dust = null!, _glitter = null!;

    /// <summary>How far from the middle of the picture trains begin, in metres.</summary>
    [Wire] float _offstage = 110;

    readonly List<WagonView> _wagons = [];
    TrainTrisGameManager? _game;
    TrainTrisBlock? _held;
    Tween? _move, _passing;

    WagonView ActiveWagon => _wagons[_game!.ActiveWagonIndex];
    bool CanCarve => _game?.IsConsumableActive(TrainTrisConsumableCategory.Carve) == true;

    /// <summary>Lets a new train arrive. The wagon that is packed first is the last one of the train.</summary>
    public void PlayInitialAnimation(TrainTrisGameManager game, Action onArrived)
    {
        Clear();
        _game = game;
        float front = 0;
        foreach (var grid in game.Wagons)
        {
            var wagon = EngineObject.Clone(_wagonPrefab, _wagonsParent);
            wagon.Init(grid, _wagonColors[grid.Id % _wagonColors.Count], cell => Carve(wagon, cell));
            wagon.Transform.LocalPosition = Vector3.UnitZ * (front + wagon.Length / 2);
            front += wagon.Length;
            _wagons.Add(wagon);
        }
        _front.LocalPosition = Vector3.UnitZ * front;
        Place(-_offstage);
        OpenActiveWagon(ArrivalTime, Ease.CubicOut, 0, onArrived);
        PlayIdleTrainAnimation();
    }

    public void PlayTraverseAnimation(Action onArrived)
    {
        _wagons[_game!.ActiveWagonIndex - 1].HandleRoof(true);
        OpenActiveWagon(TraverseTime, Ease.SineInOut, RoofTime, onArrived);
    }

    public void PlayDispatchAnimation(Action onGone)
    {
        ActiveWagon.HandleRoof(true);
        Context.Sounds.PlayAudioClip(GenericAudioClip.horn_steam);
        MoveTo(_offstage / 2, DepartureTime, Ease.QuadIn, RoofTime, onGone);
    }

    public void Clear()
    {
        if (_game == null) return;
        Drop();
        _move?.Kill();
        _passing?.Kill();
        foreach (var wagon in _wagons) EngineObject.Destroy(wagon.Object);
        _wagons.Clear();
        _game = null;
    }

    /// <summary>Shows a block at a pixel of the window. Does nothing if the player has left the yard while holding it.</summary>
    public void Hold(TrainTrisBlock block, Vector2 pointer)
    {
        if (_game == null) return;
        if (block != _held) Take(block);
        _hand.Position = At(pointer, _hand.Position.X);
    }

    /// <summary>
    /// Marks the cells on which the held block would land, and returns the cell for the block's corner; null if no block is held.
    /// </summary>
    public Int2? Aim(Vector2 pointer)
    {
        if (_held == null) return null;
        var corner = ActiveWagon.CornerFor(_held, At(pointer, ActiveWagon.Transform.Position.X));
        ActiveWagon.HighlightDraggedBlock(_held, corner);
        return corner;
    }

    /// <summary>Places a block in the open wagon, and lets dust rise from its cells. Returns false if it doesn't fit there.</summary>
    public bool Place(TrainTrisBlock block, Int2 corner)
    {
        if (_game?.ActiveWagon.CanPlace(block, corner) != true) return false;
        _game.ActiveWagon.Place(block, corner);
        ActiveWagon.Place(block, corner, ColorOf(_game.GetAndIncrementCargo()));
        foreach (var tile in block.Tiles)
        {
            _dust.Transform.Position = ActiveWagon.PositionOf(corner + tile);
            _dust.Emit(2);
        }
        return true;
    }

    /// <summary>Celebrates that the open wagon is full.</summary>
    public void Cheer()
    {
        ActiveWagon.Cheer();
        _glitter.Play();
    }

    public void Drop()
    {
        if (_held == null) return;
        _held = null;
        foreach (var crate in _hand) EngineObject.Destroy(crate.Object);
        ActiveWagon.ResetHighlight();
    }

    protected override void WhenCreated()
    {
        RegisterEvent<TrainTrisEvents.OnConsumableActivated>(_ =>
        {
            if (CanCarve) ActiveWagon.ActivateCarve();
        });
        RegisterEvent<TrainTrisEvents.OnConsumableDeactivated>(_ =>
        {
            foreach (var wagon in _wagons) wagon.DeactivateCarve();
        });
    }

    Vector3 At(Vector2 pointer, float depth)
    {
        var ray = _camera.Camera.Ray(pointer);
        return ray.At((depth - ray.Origin.X) / ray.Direction.X) with { X = depth };
    }

    Color ColorOf(int cargo) => _cargoColors[cargo % _cargoColors.Count];

    void Take(TrainTrisBlock block)
    {
        Drop();
        _held = block;
        foreach (var tile in block.Tiles)
        {
            var crate = EngineObject.Clone(_cratePrefab, _hand);
            crate.Paint1 = ColorOf(_game!.ActiveCargoIndex);
            crate.Transform.LocalPosition =
                new Vector3(0, tile.Y - (block.Height - 1) / 2f, tile.X - (block.Width - 1) / 2f) * ActiveWagon.CellSize;
        }
    }

    /// <summary>Removes a crate, if it is in the open wagon.</summary>
    void Carve(WagonView wagon, Int2 cell)
    {
        if (!CanCarve || wagon != ActiveWagon || !_game!.ActiveWagon.Remove(cell)) return;
        wagon.Remove(cell);
        _game.StoreActiveConsumable();
        Context.Sounds.PlayAudioClip(TrainTrisConstants.CarveAudioClip);
        TriggerEventAsync(new TrainTrisEvents.OnTileRemoved());
    }

    /// <summary>Lets a train that isn't the player's cross the picture on the track behind, once in a run.</summary>
    void PlayIdleTrainAnimation()
    {
        Show(0);
        _passing = Tween.Value(0, 1, IdleTrainTime, Show)
            .Delay(Rng.Range(TrainTrisConstants.MinIdleTrainDelay, TrainTrisConstants.MaxIdleTrainDelay)).On(this);

        void Show(float way) => _idleTrain.LocalPosition = _idleTrain.LocalPosition with { Z = _offstage * (1 - 2 * way) };
    }

    void OpenActiveWagon(float seconds, Ease ease, float delay, Action onArrived) =>
        MoveTo(-ActiveWagon.Transform.LocalPosition.Z, seconds, ease, delay, () =>
        {
            Context.Sounds.PlayAudioClip("coupling");
            ActiveWagon.HandleRoof(false);
            onArrived();
        });

    void MoveTo(float z, float seconds, Ease ease, float delay, Action onThere) =>
        _move = Tween.Value(_train.LocalPosition.Z, z, seconds, Place).Ease(ease).Delay(delay).Done(onThere).On(this);

    void Place(float z)
    {
        _train.LocalPosition = _train.LocalPosition with { Z = z };
        _locomotive.Roll(z);
    }
}
