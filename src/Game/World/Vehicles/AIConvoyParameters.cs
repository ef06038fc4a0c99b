namespace Hollowmere.World;

/// <summary>Describes a decorative convoy, which belongs to no player: its vehicles and its way.</summary>
public sealed record AIConvoyParameters(AIAssignmentBehaviour Assignment, string Locomotive, IReadOnlyList<string> Wagons)
{
    public float MaxSpeed { get; init; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>Whether the wagons may come in any order.</summary>
    public bool RandomizeOrder { get; init; }

    /// <summary>The smallest and the largest gap between two vehicles.</summary>
    public Vector2 VehicleOffsetRange { get; init; }

    public CargoState Cargo { get; init; }

    /// <summary>How many seconds a convoy that is already under way has left to run; null for one that comes out of its tunnel.</summary>
    public float? RemainingTime { get; init; }
}
