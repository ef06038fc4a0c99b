namespace Hollowmere.World;

/// <summary>A recipe for convoys of varying length and wagons.</summary>
[Wire]
public sealed class ConvoyGenerator
{
    /// <summary>The asset of the locomotive. Without one, the first vehicle that is drawn leads.</summary>
    public string LeadingVehicle { get; private set; } = "";

    /// <summary>The vehicles from which the others are drawn. Each can come once.</summary>
    public List<string> Vehicles { get; private set; } = [];

    /// <summary>The fewest and the most vehicles that are drawn.</summary>
    public Int2 VehicleCount { get; private set; }

    /// <summary>Whether they are drawn at random, and not from the first on.</summary>
    public bool RandomizeOrder { get; private set; }

    public CargoState Cargo { get; private set; }

    /// <summary>The smallest and the largest gap between two vehicles.</summary>
    public Vector2 VehicleOffsetRange { get; private set; }

    public AIConvoyParameters Next(AIAssignmentBehaviour assignment)
    {
        List<string> drawn = [.. Vehicles];
        if (RandomizeOrder) drawn.Shuffle();
        drawn = [.. drawn.Take(Rng.Range(VehicleCount.X, VehicleCount.Y + 1))];
        string leading = LeadingVehicle;
        if (leading.Length == 0) (leading, drawn) = (drawn[0], drawn[1..]);
        return new(assignment, leading, drawn) { Cargo = Cargo, VehicleOffsetRange = VehicleOffsetRange };
    }
}
