namespace Hollowmere.World;

public enum VehicleState
{
    WaitingForSpawn, WaitingForInstantiation, WaitingForStart, WaitingForFreeRail, Waiting, Running, ArrivedToNextStop, ArrivedToPathEnd,
    WaitingFinished,
}

/// <summary>The state of a train that runs by a task list.</summary>
public sealed class AIConvoyData : IConvoyData
{
    public CargoState Cargo { get; set; }
    public int CargoId { get; set; }
    public bool Reverse { get; set; }
    public VehicleState State { get; set; }
    public NavigationPath? Path { get; set; }
    public NavigationPathLock? PathLock { get; set; }

    /// <summary>The distance at which the train must stop next; the largest number if it needn't.</summary>
    public float NextStopDistanceFromStart { get; set; } = float.MaxValue;

    public float TraveledDistance { get; set; }

    /// <summary>How many seconds the train will still stand.</summary>
    public float WaitTime { get; set; }

    public float ConvoyLength { get; set; }
    public float MaxVehicleLength { get; set; }
    public SqueezeAtEnd SqueezeAtEnd { get; set; }
    public float CurrentSpeed { get; set; }
    public float MaxSpeed { get; set; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>
    /// A request to place the train further along, as if it had run for a while: when it was made, and how many seconds the train has left
    /// to run.
    /// </summary>
    public float TimeAtSimulationRequest { get; set; }
    public float? SimulateRemainingTime { get; set; }
    public bool AllowSpawnInCameraAfterSimulation { get; set; }

    /// <summary>The assets of the vehicles, the locomotive first.</summary>
    public List<string> VehiclesPrefabs { get; set; } = [];

    /// <summary>The smallest and the largest gap between two vehicles.</summary>
    public Vector2 VehicleOffsetRange { get; set; }

    public List<SceneObject> Vehicles { get; set; } = [];
    public AIVehicleBehaviour? LeadingVehicle { get; set; }
    public SceneObject? HornAudioGameObject { get; set; }
}
