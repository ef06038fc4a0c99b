namespace Hollowmere.World;

/// <summary>What all convoys share.</summary>
public static class ConvoySystem
{
    public const string LogTag = "Convoys";

    public static string GenerateVehicleId() => Guid.NewGuid().ToString();
}
