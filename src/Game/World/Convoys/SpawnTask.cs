/*
 * Start takes a spawn point, lets the first visit task calculate the path and begins loading the
 * vehicles. OnLoaded chains them and sets the task to Running, and Tick puts them on the path once
 * its beginning is clear. A missing point, visit task or path ends the task before anything is
 * loaded.
 */
namespace Hollowmere.World;

/// <summary>Brings the vehicles onto the rails, as soon as there is room at the beginning of their way.</summary>
public sealed class SpawnTask(ConvoyAssignmentPointSet pointSet) : ConvoyTask
{
    const float FreeDistance = AIVehicleLogic.SafeDistanceToObstacle + AIVehicleLogic.SafeSpawnDistance;

    public override void Start()
    {
        // A convoy that already has vehicles takes no second spawn point and loads nothing again.
        if (Data.Vehicles.Count > 0)
        {
            State = AITaskState.Done;
            return;
        }
        Data.SpawnPoint = pointSet.Get();
        if (Data.SpawnPoint == null)
        {
            Fail($"No spawn point available on point set '{pointSet.Name}' when spawning '{Data}'.");
            return;
        }
        if (Data.Itinerary!.Tasks.OfType<VisitPointTask>().FirstOrDefault() is not { } visit)
        {
            Fail($"No visit task exists for '{Data}'!");
            return;
        }
        // Tick reads Data.Path without a null check, so loading begins only after the path
        // calculation has succeeded.
        if (visit.TryCalculatePath()) Load();
        else State = AITaskState.Error;
    }

    public override void Tick(float deltaTime)
    {
        // Measures from distance 0, the start of the path. Returning leaves the state unchanged; a
        // lock exactly FreeDistance away no longer holds the convoy back.
        if (Data.Path!.DistanceToNearestLockForward(0, Data) < FreeDistance) return;
        Data.CurrentSpeed = 0;
        Data.PlaceOnPath(Data.MaxVehicleLength, Data.Cargo);
        Context.Sounds.PlayAudioClipSpatial(Data.Parameters.RideSound, Data.LeadingVehicle!.MainPivot.Object, loop: true);
        State = AITaskState.Done;
    }

    void Load()
    {
        Data.SourcePoint = Data.SpawnPoint;
        // Assigned before the asynchronous load, so the point is registered to this convoy while
        // its vehicles are still loading.
        Data.SourcePoint!.Assign(Data.Id);
        var root = new SceneObject($"Id:{Data.Id}", Data.Parameters.VisualsParent);
        root.Add<Convoy>().Data = Data;
        var assets = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(Data.Parameters.Locomotive, Data.Parameters.Wagons).GetVehicles();
        ConvoyAsyncLoader.LoadAsync(Context.Assets, assets, root.Transform, vehicles => OnLoaded(root, vehicles));
    }

    void OnLoaded(SceneObject root, List<SceneObject> vehicles)
    {
        if (Data.Itinerary == null)                                      // the convoy was removed while its vehicles were loading
        {
            EngineObject.Destroy(root);
            return;
        }
        // Without vehicles, undoes what Load did: destroys the root and gives the point back.
        if (vehicles.Count == 0)
        {
            EngineObject.Destroy(root);
            Data.SourcePoint?.Unassign(Data.Id);
            Data.SourcePoint = null;
            Fail($"Failed to spawn vehicle for '{Data}'!");
            return;
        }
        Data.Chain(vehicles);
        Data.HornAudioGameObject = AIVehicleManager.InitAudioSources(Data.LeadingVehicle!);
        Data.ClickHandler = root.Add<ConvoyClickHandler>();
        Data.ClickHandler.Init(() => Data.DefaultClickAction(Data));
        State = AITaskState.Running;
    }
}
