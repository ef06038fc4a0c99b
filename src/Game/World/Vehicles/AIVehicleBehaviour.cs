using Hollowmere.Presentation;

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

    [Wire] Model _body = null!;
    [Wire, Plays("Load LoadInstant Unload UnloadInstant", Reports = "OnFinished")] MotionGraph? _rivu;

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

    public void SetShadowMode(bool shadows)
    {
        using var loan = ListPool<Model>.Get(out var models);
        GetAllInChildren(models, inactive: true);
        foreach (var model in models) model.Shadows = shadows;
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
        if (Cargo?.Get<Model>() is { Mesh: null } load) TakeLoadOff(load);
        float metre = (GetInParents<NavigationManagerBehaviour>()?.UnitsPerMetre ?? 1) * Transform.WorldScale.Z;
        Length = (_body.Mesh!.Head.Length + Coupling) * metre;
        foreach (var part in AlignedParts)
            (part.RelPositionFrontWheel, part.RelPositionRearWheel) = (Length * WheelShare, -Length * WheelShare);
    }

    /// <summary>A model may have its load as another one: what stands without it is its second stage.</summary>
    void TakeLoadOff(Model load)
    {
        string name = _body.Mesh!.Name;
        load.Mesh = Assets.Find<Mesh>($"{name}-load");
        if (load.Mesh == null) Cargo = null;
        else _body.Mesh = Mesh.Find($"{name}:2");
    }
}

/// <summary>What leads a train.</summary>
public sealed class AITrainLocomotiveBehaviour : AIVehicleBehaviour;

public sealed class AITrainWagonBehaviour : AIVehicleBehaviour;
