namespace Hollowmere.Minigames;

/// <summary>The engine that waits on the start, and runs to the finish with the camera behind it.</summary>
public sealed class RailBuilderTrainManager : OrvelKestraBehavior<PresentationContext>
{
    const int PointsPerTile = 6;
    const float Pause = 0.7f, Zoom = 0.85f;

    [Wire] StageCamera _camera = null!;
    [Wire] string _locomotiveAsset = "";

    /// <summary>Of the rails above the ground.</summary>
    [Wire] float _altitude;

    /// <summary>Metres a second: a long way is run faster.</summary>
    [Wire] float _speedDeltaPerTile = 2.5f, _minTrainSpeed = 20, _maxTrainSpeed = 45;

    AIVehicleBehaviour? _locomotive;
    Tween? _run;

    /// <param name="start">The piece on which it stands; it looks along the board's rows.</param>
    public void Wait(Transform start)
    {
        Transform.LocalScale = start.WorldScale;
        Convoys.Couple(Context.Assets, _locomotiveAsset, [], Transform, vehicles =>
        {
            _locomotive = vehicles[0];
            _locomotive.MainPivot.Position = OnRails(start.Position);
            _locomotive.MainPivot.Rotation = Angles.Look(start.Right, Vector3.UnitY);
        });
    }

    public void StartTraversal(List<Vector3> cells, Action onArrived)
    {
        if (_locomotive == null)
        {
            onArrived();
            return;
        }
        var path = new NavigationPath();
        path.Extend("Path", PathGenerator.CreateCurve(cells.ConvertAll(OnRails)).Sample(PointsPerTile));
        float margin = (Vector3.Distance(cells[0], cells[1]) - _locomotive.Length) / 2;
        float speed = Math.Clamp(cells.Count * _speedDeltaPerTile, _minTrainSpeed, _maxTrainSpeed);
        Context.Sounds.PlayAudioClip(GenericAudioClip.horn_steam);
        _run = Tween.Value(_locomotive.Length + margin, path.Length - margin, path.Length / speed, distance => Drive(path, distance))
            .Ease(Ease.SineInOut).Delay(Pause).Done(onArrived).On(this);
    }

    public void Reset()
    {
        _run?.Kill();
        EngineObject.Destroy(_locomotive?.Object);
        _locomotive = null;
    }

    Vector3 OnRails(Vector3 point) => point with { Y = _altitude * Transform.LocalScale.Y };

    void Drive(NavigationPath path, float distance)
    {
        VehicleAlignment.Align(_locomotive!, path, distance, reverse: false);
        _camera.Approach(_locomotive!.MainPivot.Position / 2, Zoom);
    }
}
