namespace Hollowmere.Minigames;

/// <summary>
/// The train: its engine waits on the start, and its wagons in the shed behind. It runs to the finish with the camera behind it.
/// </summary>
public sealed class RailBuilderTrainManager : OrvelKestraBehavior<PresentationContext>
{
    const int PointsPerTile = 6;
    const float Pause = 0.4f, Zoom = 0.85f;

    /// <summary>How many times faster the train runs after the player has clicked, because they don't want to watch.</summary>
    const float SkipSpeedFactor = 5;

    [Wire] StageCamera _camera = null!;
    [Wire] string _locomotiveAsset = "", _wagonAsset = "";
    [Wire] int _wagonCount;

    /// <summary>The length of the shed, in pieces of the board.</summary>
    [Wire] float _shedLength;

    /// <summary>The height of the rails above the ground.</summary>
    [Wire] float _altitude;

    /// <summary>
    /// How much each piece of the track adds to the train's speed, and the lowest and the highest speed, in metres per second.
    /// </summary>
    [Wire] float _speedDeltaPerTile = 4, _minTrainSpeed = 35, _maxTrainSpeed = 80;

    List<AIVehicleBehaviour> _vehicles = [];
    NavigationPath _path = new();
    Action _onArrived = static () => { };
    Tween? _run;
    float _speed, _travelled, _end;

    /// <summary>
    /// Whether the train has started to move. A click before that does not speed it up, because the click may be the second half of a
    /// double click on the last piece.
    /// </summary>
    bool _isRolling;

    /// <param name="start">The piece on which the engine stands. The engine faces along the board's rows.</param>
    public void Wait(Transform start)
    {
        Transform.LocalScale = start.WorldScale;
        Convoys.Couple(Context.Assets, _locomotiveAsset, Enumerable.Repeat(_wagonAsset, _wagonCount), Transform, vehicles =>
        {
            _vehicles = vehicles;
            foreach (var wagon in vehicles[1..]) wagon.SetActive(false);
            vehicles[0].MainPivot.Position = OnRails(start.Position);
            vehicles[0].MainPivot.Rotation = Angles.Look(start.Right, Vector3.UnitY);
        });
    }

    public void StartTraversal(List<Vector3> cells, Action onArrived)
    {
        if (_vehicles.Count == 0)
        {
            onArrived();
            return;
        }
        (_path, _onArrived, _isRolling) = (new(), onArrived, false);
        var track = PathGenerator.CreateCurve(cells.ConvertAll(OnRails)).Sample(PointsPerTile);
        _path.Extend("Shed", [track[0] - (cells[1] - cells[0]) * _shedLength, track[0]]);
        float shed = _path.Length, margin = (Vector3.Distance(cells[0], cells[1]) - _vehicles[0].Length) / 2;
        _path.Extend("Path", track);
        (_travelled, _end) = (shed + _vehicles[0].Length + margin, _path.Length - margin);
        foreach (var vehicle in _vehicles) vehicle.SetActive(true);
        _speed = Math.Clamp(cells.Count * _speedDeltaPerTile, _minTrainSpeed, _maxTrainSpeed);
        Context.Sounds.PlayAudioClip(GenericAudioClip.horn_steam);
        Go(_speed, Ease.SineInOut).Delay(Pause);
    }

    public void Reset()
    {
        _run?.Kill();
        foreach (var vehicle in _vehicles) EngineObject.Destroy(vehicle.Object);
        _vehicles = [];
    }

    protected override void EveryFrame()
    {
        if (!_isRolling || _run is not { Playing: true } || !Pointer.Began && !Keys.JustPressed(Key.Escape)) return;
        _run.Kill();
        Go(_speed * SkipSpeedFactor, Ease.SineOut);
    }

    Tween Go(float speed, Ease ease) =>
        _run = Tween.Value(_travelled, _end, (_end - _travelled) / speed, Drive).Ease(ease).Done(_onArrived).On(this);

    Vector3 OnRails(Vector3 point) => point with { Y = _altitude * Transform.LocalScale.Y };

    void Drive(float distance)
    {
        (_travelled, _isRolling) = (distance, true);
        VehicleAlignment.Align(_vehicles[0], _path, distance, reverse: false);
        _camera.Approach(_vehicles[0].MainPivot.Position / 2, Zoom);
    }
}
