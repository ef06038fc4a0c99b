namespace Hollowmere.World;

/// <summary>What a train of the world is made of and how it runs.</summary>
public sealed class AITrainParameters
{
    /// <summary>Above 0: one of the player's trains. Below 0: it advertises something. 0: nobody's train.</summary>
    public int InstanceId { get; set; }

    /// <summary>Whether the train appears just outside the camera's view.</summary>
    public bool SpawnCloseToCamera { get; init; }

    /// <summary>Whether the train passes its stops without stopping.</summary>
    public bool IgnoreStopPoints { get; init; }

    public bool UseHornAfterSpawn { get; init; }
    public float MaxMoveSpeed { get; init; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>The state in which the load is always shown; null if it follows from the trip.</summary>
    public CargoState? ForcedCargoState { get; init; }

    public required WorldTrainData Data { get; init; }

    /// <summary>The job or the destination to which the train was sent.</summary>
    public ITripTarget? TripTarget { get; init; }

    public AIWorldTrain.TrainSpawnType SpawnType { get; init; }

    /// <summary>When the train stops waiting for the player.</summary>
    public DateTime ExpiresAt { get; init; } = DateTime.MaxValue;

    public string Locomotive => Data.Train.Definition.AssetName;
    public IReadOnlyList<string> Wagons { get; init; } = [];

    /// <summary>Used instead of the assignment that the scene would choose, wherever it fits the train's state.</summary>
    public AIAssignmentBehaviour? CustomAssignment { get; init; }

    public GenericAudioClip RideSound => Data.Train.Definition.Era.TrainRideSound;
    public GenericAudioClip HornSound => Data.Train.Definition.Era.TrainHornSound;
}
