namespace Hollowmere.World;

/// <summary>What a train of the world is made of and how it runs.</summary>
public sealed class AITrainParameters
{
    /// <summary>Above 0: one of the player's trains. Below 0: it advertises something. 0: nobody's train.</summary>
    public int InstanceId { get; set; }

    /// <summary>It appears just out of sight.</summary>
    public bool SpawnCloseToCamera { get; init; }

    /// <summary>It runs through.</summary>
    public bool IgnoreStopPoints { get; init; }

    public bool UseHornAfterSpawn { get; init; }
    public float MaxMoveSpeed { get; init; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>Its load is always shown so.</summary>
    public CargoState? ForcedCargoState { get; init; }

    public required WorldTrainData Data { get; init; }

    /// <summary>The job or the destination to which it was sent.</summary>
    public ITripTarget? TripTarget { get; init; }

    public AIWorldTrain.TrainSpawnType SpawnType { get; init; }

    /// <summary>When it stops waiting for the player.</summary>
    public DateTime ExpiresAt { get; init; } = DateTime.MaxValue;

    public required string Locomotive { get; init; }
    public IReadOnlyList<string> Wagons { get; init; } = [];

    /// <summary>Taken instead of the one that the scene would choose, where it fits.</summary>
    public AIAssignmentBehaviour? CustomAssignment { get; init; }

    public GenericAudioClip RideSound { get; init; }
    public GenericAudioClip HornSound { get; init; }
}
