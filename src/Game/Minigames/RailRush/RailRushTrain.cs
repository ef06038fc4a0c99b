namespace Hollowmere.Minigames;

public enum RailRushTrainState
{
    Arriving, WaitingForAssignment, ReadyForStationDeparture, WaitingForBottleneckUnlock,
    GoingToStation, Unloading, ReadyForDespawnDeparture, GoingToDespawn,
}

/// <summary>The vehicles of one task on their way. A click on them selects their rail.</summary>
public sealed class RailRushTrain : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    /// <summary>
    /// The acceleration in metres per second squared, and the lowest speed in metres per second, which gets the train over the last metre.
    /// </summary>
    const float Acceleration = 55, Crawl = 2;

    RailRushSession _session = null!;
    float _speed;

    public RailRushTask Task { get; private set; } = null!;
    public List<AIVehicleBehaviour> Vehicles { get; private set; } = [];
    public NavigationPath Path { get; } = new();
    public RailRushTrainState State { get; private set; }
    public float Length { get; private set; }

    /// <summary>How far the train's front is from the start of its way.</summary>
    public float TraveledDistance { get; private set; }
    public float NextStopDistance { get; set; }
    public bool IsAtStop => TraveledDistance >= NextStopDistance;

    public void Init(RailRushSession session, RailRushTask task, List<AIVehicleBehaviour> vehicles)
    {
        (_session, Task, Vehicles) = (session, task, vehicles);
        Length = vehicles.Sum(static vehicle => vehicle.Length);
    }

    public void SetState(RailRushTrainState state)
    {
        State = state;
        Log.Debug($"Train for task '{Task.Id}' changed it's state to '{state}'.", RailRushSession.LogTag);
        TriggerEventAsync(new RailRushEvents.OnTrainStateChanged(Task.Id, state));
    }

    public void PlaceAt(float distance, float speed = 0)
    {
        (TraveledDistance, _speed) = (distance, speed);
        VehicleAlignment.Align(Vehicles[0], Path, distance, reverse: false);
    }

    public void Tick(float deltaTime, float maxSpeed)
    {
        if (IsAtStop) return;
        float braking = MathF.Sqrt(2 * Acceleration * (NextStopDistance - TraveledDistance)) + Crawl;
        float speed = MathF.Min(_speed + Acceleration * deltaTime, MathF.Min(maxSpeed, braking));
        PlaceAt(MathF.Min(TraveledDistance + speed * deltaTime, NextStopDistance), speed);
    }

    /// <summary>Hides the cargo of the wagons that have been unloaded, from the last one on.</summary>
    public void SwitchCargo(int unloadedCount)
    {
        for (int i = Math.Max(1, Vehicles.Count - unloadedCount); i < Vehicles.Count; i++)
        {
            if (Vehicles[i].Cargo is { Active: true }) Vehicles[i].SwitchCargo(CargoState.Hidden, instant: false);
        }
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!Context.Input.IsWorldObjectSelectable(e)) return;
        if (Task.State == RailRushTaskState.Assignable) _session.TaskManager.SelectRail(Task.RailId);
        else if (Task.State == RailRushTaskState.Claimable) _session.StationManager.ClaimTaskFor(Task.AssignedStationId);
    }
}
