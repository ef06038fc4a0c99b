namespace Hollowmere.World;

/// <summary>Whether wagons show their load.</summary>
public enum CargoState { Hidden, Visible }

/// <summary>Whether a convoy runs on past the end of its way until only its last vehicle is left on it.</summary>
public enum SqueezeAtEnd { No, Yes }

/// <summary>Whether the end of a way is a stop to brake for.</summary>
public enum SlowdownAtEnd { No, Yes }

/// <summary>A chain of vehicles on its way. Distances are measured from the start of the way to the head of the convoy.</summary>
public interface IConvoyData
{
    CargoState Cargo { get; set; }

    /// <summary>The article that the convoy carries or is on its way to fetch; 0 for none.</summary>
    int CargoId { get; set; }

    /// <summary>The first vehicle. The others follow in a chain of <see cref="AIVehicleBehaviour.NextVehicle"/>.</summary>
    AIVehicleBehaviour? LeadingVehicle { get; }
    List<SceneObject> Vehicles { get; }

    /// <summary>The length including the gaps between the vehicles.</summary>
    float ConvoyLength { get; }

    NavigationPath? Path { get; }
    NavigationPathLock? PathLock { get; set; }
    float TraveledDistance { get; set; }
    float CurrentSpeed { get; set; }
    float MaxSpeed { get; set; }

    /// <summary>Whether the convoy runs backwards, its last vehicle first.</summary>
    bool Reverse { get; set; }
}
