namespace Hollowmere.World;

/// <summary>A recipe for convoys of varying length and wagons.</summary>
[Wire]
public sealed class ConvoyGenerator
{
    /// <summary>The asset of the locomotive. If it is empty, the first of the chosen vehicles leads the convoy.</summary>
    public string LeadingVehicle { get; private set; } = "";

    /// <summary>The vehicles from which the convoy is made. Each of them is chosen once at most.</summary>
    public List<string> Vehicles { get; private set; } = [];

    /// <summary>The smallest and the largest number of vehicles to choose.</summary>
    public Int2 VehicleCount { get; private set; }

    /// <summary>Whether the vehicles are chosen at random. Otherwise they are taken from the beginning of the list.</summary>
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
