namespace Hollowmere.World;

/// <summary>The log tag and the ids that are used for all convoys.</summary>
public static class ConvoySystem
{
    public const string LogTag = "Convoys";

    public static string GenerateVehicleId() => Guid.NewGuid().ToString();
}
