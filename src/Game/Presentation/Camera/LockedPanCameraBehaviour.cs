namespace Hollowmere.Presentation;

/// <summary>Holds a rig's camera as another object stands, and lets the player look over the ground around it.</summary>
public sealed class LockedPanCameraBehaviour : OrvelKestraBehavior<PresentationContext>
{
    CameraBehaviour _rig = null!;
    Transform? _target;
    Vector3 _grabbed;
    bool _isPanning;

    /// <summary>The ground that may come to the middle of the view; the rig's own when the scene gives none.</summary>
    [Wire]
    public CameraControllerPan.Parameters? PanParameters { get; private set; }

    Vector2 Middle => (Vector2)_rig.Camera.Size / 2;

    /// <summary>Without a target it lets go.</summary>
    public void SetActive(Transform? target, Transform? frameTarget)
    {
        (_target, Enabled, _isPanning) = (target, target != null, false);
        if (target == null) return;
        (Transform.Position, Transform.Rotation) = (target.Position, target.Rotation);
        FrameAt(frameTarget);
    }

    /// <summary>Brings an object to the middle of the view.</summary>
    public void FrameAt(Transform? frameTarget)
    {
        if (frameTarget != null) LookAt(frameTarget.Position);
    }

    protected override void WhenCreated()
    {
        _rig = Get<CameraBehaviour>()!;
        Enabled = _target != null;
    }

    protected override void EveryFrame()
    {
        if (!Context.Input.IsCameraMovable()) return;
        if (Pointer.Began) (_grabbed, _isPanning) = (Ground(Pointer.Position), true);
        else if (!Pointer.Down) _isPanning = false;
        else if (_isPanning) LookAt(Ground(Middle) + _grabbed - Ground(Pointer.Position));
    }

    void LookAt(Vector3 point) => Transform.Position += (ClampOutOfBounds(point) - Ground(Middle)) with { Y = 0 };

    Vector3 ClampOutOfBounds(Vector3 point)
    {
        var allowed = (PanParameters ?? _rig.PanParameters).HardBoundary(0);
        return Vector3.Clamp(point, allowed.Min, allowed.Max);
    }

    Vector3 Ground(Vector2 pixel) => GroundPlane.HitBy(_rig.Camera.Ray(pixel));
}
