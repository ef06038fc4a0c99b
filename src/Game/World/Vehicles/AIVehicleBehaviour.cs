namespace Hollowmere.World;

/// <summary>
/// What stands on the track by itself: a body between two wheels. Their places are distances along the track from the
/// vehicle's middle.
/// </summary>
[Wire]
public sealed class AlignedPart
{
    public Transform GoPivot { get; set; } = null!;
    public float RelPositionFrontWheel { get; set; }
    public float RelPositionRearWheel { get; set; }
    public float RelPositionPivot { get; set; }

    /// <summary>Where the body hangs, from the front wheel (0) to the rear one (1).</summary>
    public float PivotShare => RelPositionRearWheel == RelPositionFrontWheel ? 0
        : Math.Clamp((RelPositionPivot - RelPositionFrontWheel) / (RelPositionRearWheel - RelPositionFrontWheel), 0, 1);
}

/// <summary>A locomotive or a wagon. Its length and the place of its wheels follow from its model.</summary>
public class AIVehicleBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Of a vehicle's length: what lies before and behind the wheels, and the buffers.</summary>
    const float WheelShare = 0.3f, Coupling = 0.5f;

    /// <summary>Metres that it rolls while its wheels go round once, and from their middle to the rods.</summary>
    const float LoopDistance = 5, Crank = 0.3f;

    /// <summary>How far it leans to each side, in radians, and how often while its wheels go round once.</summary>
    const float Sway = 0.012f, SwaysPerLoop = 0.37f;

    [Wire] Model _body = null!;

    /// <summary>What goes round with its wheels: the rods of a steam engine, or the marks on the wheels of all others.</summary>
    [Wire] Model? _rods;
    [Wire, Plays("Load LoadInstant Unload UnloadInstant", Reports = "OnFinished")] MotionGraph? _rivu;

    float _loop;

    [Wire]
    public List<AlignedPart> AlignedParts { get; private set; } = [];

    /// <summary>The load, where there is one that can be taken off.</summary>
    [Wire]
    public SceneObject? Cargo { get; private set; }

    /// <summary>Along the track, in its units.</summary>
    public float Length { get; private set; }

    public AIVehicleBehaviour? NextVehicle { get; set; }
    public float NextVehicleOffset { get; set; }

    public Transform MainPivot => AlignedParts[0].GoPivot;

    /// <summary>It stands as it does after so long a way: rocking a little on its springs, its wheels turned.</summary>
    public void Roll(float distance)
    {
        float sway = MathF.Sin(distance / _loop * SwaysPerLoop * MathF.Tau + Length) * Sway;
        _body.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, sway);
        if (_rods == null) return;
        float turned = distance / _loop % 1 * MathF.Tau;
        _rods.Transform.LocalPosition = new(0, -MathF.Sin(turned) * Crank, MathF.Cos(turned) * Crank);
    }

    /// <summary>Its rods never have a shadow.</summary>
    public void CastShadows(bool value)
    {
        _body.Shadows = value;
        if (Cargo?.Get<Model>() is { } load) load.Shadows = value;
    }

    /// <summary>A vehicle without a load has nothing to finish.</summary>
    public void SwitchCargo(CargoState cargoState, bool instant, Action? onFinished = null)
    {
        if (Cargo == null) return;
        if (_rivu == null)
        {
            Cargo.Active = cargoState == CargoState.Visible;
            onFinished?.Invoke();
            return;
        }
        if (onFinished != null) _rivu.Listen("OnFinished", onFinished, once: true);
        _rivu.Stop();
        _rivu.Send((cargoState == CargoState.Visible ? "Load" : "Unload") + (instant ? "Instant" : ""));
    }

    protected override void WhenCreated()
    {
        if (_rods != null && !TakeOff(_rods, "rods"))
        {
            if (_body.Mesh!.Head.Wheels is { Length: > 0 } wheels) _rods.Mesh = Mesh.Find(wheels);
            else _rods = null;
        }
        if (Cargo?.Get<Model>() is { Mesh: null } load && !TakeOff(load, "load")) Cargo = null;
        float metre = (GetInParents<NavigationManagerBehaviour>()?.UnitsPerMetre ?? 1) * Transform.WorldScale.Z;
        Length = (_body.Mesh!.Head.Length + Coupling) * metre;
        _loop = LoopDistance * metre;
        foreach (var part in AlignedParts)
            (part.RelPositionFrontWheel, part.RelPositionRearWheel) = (Length * WheelShare, -Length * WheelShare);
        Roll(0);
    }

    /// <summary>A model may have its load or its rods as another one: what stands without it is its second stage.</summary>
    bool TakeOff(Model part, string called)
    {
        part.Mesh = Assets.Find<Mesh>($"{_body.Mesh!.Shape.Name}-{called}");
        if (part.Mesh == null) return false;
        _body.Mesh = Mesh.Find($"{_body.Mesh.Name}:2");
        return true;
    }
}

/// <summary>What leads a train.</summary>
public sealed class AITrainLocomotiveBehaviour : AIVehicleBehaviour;

public sealed class AITrainWagonBehaviour : AIVehicleBehaviour;
