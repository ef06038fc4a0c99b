using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.World;

/// <summary>What a click on a waiting convoy does. If the convoy has none of its own (Invalid), its route decides.</summary>
public enum ConvoyInteraction { Invalid, None, Unload, DailyReward, SpecialOfferPromo, PassOfferPromo, OfferWallPromo }

/// <summary>The vehicles and the sounds of a convoy.</summary>
public sealed record ConvoyParameters(
    Transform VisualsParent, string Locomotive, IReadOnlyList<string> Wagons, GenericAudioClip RideSound, GenericAudioClip HornSound);

/// <summary>A train of the station: it comes in, waits for the player, and leaves, task by task.</summary>
public sealed class ConvoyData(
    string id, ConvoyParameters parameters, NavigationManagerBehaviour navigation, Action<ConvoyData> defaultClickAction) : IConvoyData
{
    /// <summary>What other classes have attached to the convoy, one object of each type.</summary>
    readonly Dictionary<Type, object> _customData = [];

    public string Id => id;
    public ConvoyParameters Parameters => parameters;
    public NavigationManagerBehaviour Navigation => navigation;
    public Action<ConvoyData> DefaultClickAction => defaultClickAction;

    public Vector2 VehicleOffsetRange { get; set; }
    public ConvoyInteraction InteractionOverride { get; set; }
    public ConvoyItinerary? Itinerary { get; set; }

    public float MaxVehicleLength { get; set; }
    public float ConvoyLength { get; set; }
    public List<SceneObject> Vehicles { get; set; } = [];
    public AIVehicleBehaviour? LeadingVehicle { get; set; }
    public ConvoyClickHandler? ClickHandler { get; set; }
    public SceneObject? HornAudioGameObject { get; set; }
    public CargoState Cargo { get; set; }
    public int CargoId { get; set; }

    public ConvoyAssignmentPoint? SpawnPoint { get; set; }

    /// <summary>The place that the convoy is leaving. It stays reserved until the whole convoy is out of it.</summary>
    public ConvoyAssignmentPoint? SourcePoint { get; set; }
    public ConvoyAssignmentPoint? TargetPoint { get; set; }

    public NavigationPath? Path { get; set; }
    public NavigationPathLock? PathLock { get; set; }
    public float CurrentSpeed { get; set; }
    public float MaxSpeed { get; set; } = AIVehicleManager.DefaultMaxMoveSpeed;

    /// <summary>The convoy's own maximum speed, for when no task sets another; 0 for the usual one.</summary>
    public float MaxSpeedOverride { get; private set; }

    public bool Reverse { get; set; }
    public float TraveledDistance { get; set; }

    /// <summary>The object to which markers are attached.</summary>
    public Transform? MarkerParent => LeadingVehicle.Alive() ? LeadingVehicle.MainPivot : null;

    public T? GetData<T>() => TryGetData<T>(out var data) ? data : default;

    public bool TryGetData<T>([MaybeNullWhen(false)] out T data)
    {
        bool found = _customData.TryGetValue(typeof(T), out object? value);
        data = found ? (T)value! : default;
        return found;
    }

    public void RemoveData<T>() => _customData.Remove(typeof(T));

    public ConvoyData WithData<T>(T value) where T : notnull
    {
        _customData[typeof(T)] = value;
        return this;
    }

    public ConvoyData WithInteraction(ConvoyInteraction interaction)
    {
        InteractionOverride = interaction;
        return this;
    }

    public ConvoyData WithCargo(CargoState state)
    {
        Cargo = state;
        return this;
    }

    public ConvoyData WithMaxSpeed(float speed)
    {
        MaxSpeed = MaxSpeedOverride = speed;
        return this;
    }

    /// <summary>Links vehicles one behind another to the convoy.</summary>
    public void Chain(List<SceneObject> vehicles)
    {
        Vehicles = vehicles;
        (ConvoyLength, MaxVehicleLength) = AIVehicleManager.Chain(vehicles, VehicleOffsetRange, out var leading);
        LeadingVehicle = leading;
    }

    /// <summary>Shows the vehicles on the convoy's path, with or without their load.</summary>
    public void PlaceOnPath(float traveledDistance, CargoState cargo)
    {
        TraveledDistance = traveledDistance;
        AIVehicleManager.SetActive(LeadingVehicle, active: true);
        AIVehicleLogic.SwitchCargo(this, cargo, wasSpawn: true, delay: 0);
        AIVehicleLogic.Align(this, traveledDistance);
        AIVehicleLogic.RelockPath(this);
    }

    /// <summary>Ends the convoy's current task, and removes the convoy.</summary>
    public void Dispose()
    {
        if (Itinerary is { CurrentTask: not DespawnTask } itinerary) itinerary.ForceEnd();
        Itinerary = null;
        Clear();
    }

    /// <summary>Releases the convoy's places and track, and removes its vehicles.</summary>
    public void Clear()
    {
        SourcePoint?.Unassign(Id);
        TargetPoint?.Unassign(Id);
        SpawnPoint = SourcePoint = TargetPoint = null;
        if (LeadingVehicle.Alive()) EngineObject.Destroy(LeadingVehicle.Transform.Parent!.Object);
        (HornAudioGameObject, LeadingVehicle) = (null, null);
        Vehicles.Clear();
        AIVehicleLogic.Unlock(this);
        Path = null;
    }

    public override string ToString() => $"Vehicle '{Id}'";
}
