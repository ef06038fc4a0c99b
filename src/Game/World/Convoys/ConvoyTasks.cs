namespace Hollowmere.World;

public sealed class DespawnTaskSettings : ConvoyTaskSettings
{
    public SqueezeAtEnd SqueezeAtEnd { get; set; } = SqueezeAtEnd.Yes;

    public override ConvoyTask Create() => new DespawnTask(SqueezeAtEnd);
}

public sealed class DespawnTask(SqueezeAtEnd squeezeAtEnd) : ConvoyTask
{
    public SqueezeAtEnd SqueezeAtEnd => squeezeAtEnd;

    public override void Start()
    {
        Data.Clear();
        State = AITaskState.Done;
    }
}

/// <summary>Sets the maximum speed; 0 stands for the convoy's own.</summary>
public sealed class SetMaxSpeedTaskSettings : ConvoyTaskSettings
{
    public float MaxSpeed { get; set; }

    public override ConvoyTask Create() => new SetMaxSpeedTask(MaxSpeed);
}

public sealed class SetMaxSpeedTask(float maxSpeed) : ConvoyTask
{
    public override void Start()
    {
        Data.MaxSpeed = maxSpeed > 0 ? maxSpeed : Data.MaxSpeedOverride > 0 ? Data.MaxSpeedOverride : AIVehicleManager.DefaultMaxMoveSpeed;
        State = AITaskState.Done;
    }
}

/// <summary>Replaces the wagons of a standing convoy with other wagons, which are either full or empty.</summary>
public sealed class CoupleWagonsTask(IReadOnlyList<string> wagons, CargoState cargo) : ConvoyTask
{
    public override void Start()
    {
        State = AITaskState.Running;
        var assets = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(Data.Parameters.Locomotive, wagons).GetVehicles();
        ConvoyAsyncLoader.LoadAsync(Context.Assets, assets[1..], Data.LeadingVehicle!.Transform.Parent!, Couple);
    }

    void Couple(List<SceneObject> loaded)
    {
        if (!Data.LeadingVehicle.Alive()) return;
        foreach (var wagon in Data.Vehicles[1..]) EngineObject.Destroy(wagon);
        Data.Chain([Data.Vehicles[0], .. loaded]);
        Data.PlaceOnPath(Data.TraveledDistance, cargo);
        State = AITaskState.Done;
    }
}

public sealed class LoadCargoTaskSettings : ConvoyTaskSettings
{
    public float MaxStopDuration { get; set; } = 4;
    public float PerWagonDelay { get; set; } = 0.3f;

    public override ConvoyTask Create() => new LoadCargoTask(MaxStopDuration, PerWagonDelay);
}

/// <summary>Fills empty wagons and empties full ones, from the front.</summary>
public sealed class LoadCargoTask(float maxStopDuration, float perWagonDelay) : ConvoyTask
{
    AIVehicleBehaviour? _current;
    CargoState _targetState;

    public override void Start()
    {
        _targetState = Data.Cargo == CargoState.Visible ? CargoState.Hidden : CargoState.Visible;
        _current = Data.LeadingVehicle;
        State = AITaskState.Running;
        Context.Scheduler!.ScheduleOnce(Finish, maxStopDuration);
        SwitchNext();
    }

    public override void End()
    {
        Data.Cargo = _targetState;
        Context.Scheduler?.Unschedule(Finish);
        Context.Scheduler?.Unschedule(SwitchNext);
        _current = null;
    }

    void SwitchNext()
    {
        if (!_current.Alive()) return;
        var next = _current.NextVehicle;
        _current.SwitchCargo(_targetState, instant: false, next == null ? Finish : null);
        _current = next;
        if (next != null) Context.Scheduler!.ScheduleOnce(SwitchNext, perWagonDelay);
    }

    void Finish() => State = AITaskState.Done;
}
