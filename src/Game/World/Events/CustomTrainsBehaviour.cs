namespace Hollowmere.World;

/// <summary>Runs trains that belong to no player once along the rails, from place to place.</summary>
public sealed class CustomTrainsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string LogTag = nameof(CustomizedTrainRepresentation);

    readonly List<CustomizedTrainRepresentation> _customTrains = [];

    NavigationManagerBehaviour NavigationManager => field ??= GetInParents<NavigationManagerBehaviour>()!;

    public bool HasTrains => _customTrains.Count > 0;

    /// <summary>Sends a train past these points. It begins its run as soon as the rails are free.</summary>
    public void SpawnTrain(
        string locomotiveAsset, List<string> wagonAssets, int wagonCount, bool hasCargo, IReadOnlyList<AIAssignmentPointBehaviour> path)
    {
        string[] names = [.. path.Select(point => NavigationManager.Paths.FindClosestLocationPoint(point.Transform.Position).Name)];
        if (names.Length < 2) Log.Error("At least two path points needed to spawn train", LogTag);
        else if (NavigationManager.Pathfinder.FindPath(names[0], names[1..^1], names[^1]) is { } way)
        {
            var wagons = Enumerable.Repeat(wagonAssets, wagonCount).SelectMany(static set => set);
            var vehicles = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(locomotiveAsset, wagons).GetVehicles();
            _customTrains.Add(new(vehicles, way, Transform, hasCargo));
        }
    }

    protected override void EveryFrame() => _customTrains.RemoveAll(static train => train.Update());
}

/// <summary>A train on its only run. It loads its vehicles by itself.</summary>
public sealed class CustomizedTrainRepresentation
{
    readonly AITrainBehaviour _aiTrain;

    public CustomizedTrainRepresentation(List<string> vehicleAssets, NavigationPath path, Transform parent, bool hasCargo)
    {
        _aiTrain = new SceneObject(vehicleAssets[0], parent).Add<AITrainBehaviour>();
        _aiTrain.Init(vehicleAssets, trainManager: null, worldTrain: null);
        _aiTrain.Data.Cargo = hasCargo ? CargoState.Visible : CargoState.Hidden;
        AIVehicleLogic.Go(_aiTrain.Data, path, float.MaxValue, reverse: false, SqueezeAtEnd.Yes);
    }

    /// <summary>Removes the train when it has arrived; returns true then.</summary>
    public bool Update()
    {
        if (!_aiTrain.IsArrived) return false;
        EngineObject.Destroy(_aiTrain.Object);
        return true;
    }
}
