namespace Hollowmere.World;

/// <summary>
/// A part of a vehicle that follows the track by itself: a body between two wheels. All positions are distances along the track from the
/// vehicle's middle.
/// </summary>
[Wire]
public sealed class AlignedPart
{
    /// <summary>The bogies; null if the wheels belong to the body.</summary>
    public Transform? GoFrontWheel { get; set; }
    public Transform? GoRearWheel { get; set; }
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
    /// <summary>The wheels' distance from the middle, as a share of the vehicle's length, and the buffers' length in metres.</summary>
    const float WheelShare = 0.3f, Coupling = 0.5f;

    /// <summary>The distance from the middle of a wheel to the rods, in metres.</summary>
    const float Crank = 0.3f;

    /// <summary>How far the body leans to each side, in radians, and after how many metres it does so again.</summary>
    const float Sway = 0.012f, SwayDistance = 13.5f;

    [Wire] Model _body = null!;

    [Wire] Model? _rods;
    [Wire] Model _bogiePrefab = null!;
    [Wire, Plays("Load LoadInstant Unload UnloadInstant", Reports = "OnFinished")] MotionGraph? _rivu;

    /// <summary>What goes round with its wheels: the rods of a steam engine, or the marks on the wheels of all others.</summary>
    readonly List<Model> _turning = [];
    List<Model>? _renderers;
    float _metre;

    [Wire]
    public List<AlignedPart> AlignedParts { get; private set; } = [];

    /// <summary>The load, where there is one that can be taken off.</summary>
    [Wire]
    public SceneObject? Cargo { get; private set; }

    /// <summary>The length along the track, in the track's units.</summary>
    public float Length { get; private set; }

    /// <summary>How far the vehicle rolls in one turn of its wheels, in the track's units. Small wheels turn faster.</summary>
    public float LoopDistance { get; private set; }

    /// <summary>Plays its first clip once in each turn of the wheels, for vehicles with other moving parts.</summary>
    [Wire]
    public ClipPlayer? Animation { get; private set; }

    public AIVehicleBehaviour? NextVehicle { get; set; }
    public float NextVehicleOffset { get; set; }

    public Transform MainPivot => AlignedParts[0].GoPivot;

    /// <summary>Poses the vehicle as it is after rolling this distance: its wheels turned, its body swaying a little.</summary>
    public void Roll(float distance)
    {
        float sway = MathF.Sin(distance / (SwayDistance * _metre) * MathF.Tau + Length) * Sway;
        _body.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, sway);
        if (_turning.Count == 0) return;
        float turn = distance / LoopDistance % 1, angle = turn * MathF.Tau;
        foreach (var one in _turning) one.Transform.LocalPosition = new(0, -MathF.Sin(angle) * Crank, MathF.Cos(angle) * Crank);
        if (Animation?.Clip is not { } clip) return;
        if (!Animation.Playing) Animation.Play();
        Animation.Paused = true;
        Animation[clip.Name]!.NormalizedTime = turn;
        Animation.Sample();
    }

    /// <summary>Switches the shadows of the vehicle on or off. Parts that usually cast no shadow are left alone.</summary>
    public void SetShadowMode(bool value)
    {
        foreach (var one in _renderers ??= GatherRenderers()) one.Shadows = value;
    }

    /// <summary>Shows or hides the load. A vehicle without one never calls <paramref name="onFinished"/>.</summary>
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
        var whole = _body.Mesh!;
        var (length, bogies) = (whole.Head.Length + Coupling, whole.Head.Bogies);
        _metre = (GetInParents<NavigationManagerBehaviour>()?.UnitsPerMetre ?? 1) * Transform.WorldScale.Z;
        Length = length * _metre;
        foreach (var part in AlignedParts)
        {
            part.RelPositionFrontWheel = (bogies > 0 ? bogies : length * WheelShare) * _metre;
            part.RelPositionRearWheel = -part.RelPositionFrontWheel;
            if (bogies > 0) (part.GoFrontWheel, part.GoRearWheel) = (AddBogie(bogies), AddBogie(-bogies));
        }
        bool hasParts = bogies > 0;
        if (_rods != null && TryLoad(_rods, "rods")) _turning.Add(_rods);
        if (Cargo?.Get<Model>() is { Mesh: null } load && !TryLoad(load, "load")) Cargo = null;
        // Stage 2 of the model lacks the moving parts, which are models of their own.
        if (hasParts) _body.Mesh = Mesh.Find($"{whole.Name}:2");
        // The moving parts are centred on the axles, so the height of their middle is the radius of the wheels.
        if (_turning.Count > 0) LoopDistance = MathF.Tau * _turning[0].Mesh!.Bounds.Center.Y * _metre;
        Roll(0);

        bool TryLoad(Model part, string called)
        {
            part.Mesh = Assets.Find<Mesh>($"{whole.Shape.Name}-{called}");
            hasParts |= part.Mesh != null;
            return part.Mesh != null;
        }
    }

    Transform AddBogie(float fromMiddle)
    {
        var bogie = Clone(_bogiePrefab, Transform);
        bogie.Transform.LocalPosition = new(0, 0, fromMiddle);
        _turning.Add(bogie.Transform[0].Get<Model>()!);
        return bogie.Transform;
    }

    List<Model> GatherRenderers()
    {
        var all = new List<Model>();
        GetAllInChildren(all, inactive: true);
        return all.FindAll(static one => one.Shadows);
    }
}

public sealed class AITrainLocomotiveBehaviour : AIVehicleBehaviour;

public sealed class AITrainWagonBehaviour : AIVehicleBehaviour;
