namespace Hollowmere.World;

/// <summary>A wish for a convoy that is nobody's: what it is made of, and which way it takes.</summary>
public sealed record AIConvoyParameters(AIAssignmentBehaviour Assignment, string Locomotive, IReadOnlyList<string> Wagons)
{
    public float MaxSpeed { get; init; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>The wagons may come in any order.</summary>
    public bool RandomizeOrder { get; init; }

    /// <summary>The smallest and the largest gap between two vehicles.</summary>
    public Vector2 VehicleOffsetRange { get; init; }

    public CargoState Cargo { get; init; }

    /// <summary>It is under way already, and has so many seconds left to run. None: it comes out of its tunnel.</summary>
    public float? RemainingTime { get; init; }
}
