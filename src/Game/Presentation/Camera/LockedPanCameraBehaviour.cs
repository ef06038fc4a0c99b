namespace Hollowmere.Presentation;

/// <summary>
/// Stands beside a rig and replaces it while it is active: the camera keeps a given view, and can only be
/// moved over the ground within a box.
/// </summary>
public sealed class LockedPanCameraBehaviour : OrvelKestraBehavior<PresentationContext>
{
    CameraBehaviour _rig = null!;
    CameraGlide _glide = null!;
    Transform? _target;

    /// <summary>Where the camera belongs, and how far it still is from there.</summary>
    Vector3 _place, _wayLeft;
    float _way;
    Quaternion _turnedBefore;

    Vector2 _mouseOrigin;
    Vector3 _transformOrigin;
    Bounds _bounds;
    bool _isPanning;

    /// <summary>Corners of the box for the camera itself, not for what it looks at. The height is that of the view.</summary>
    [Wire]
    public Vector3 CollisionRectangleLB { get; set; }

    [Wire]
    public Vector3 CollisionRectangleRT { get; set; }

    /// <summary>How far behind the frame target the camera looks, so that there is room in the picture for what is tall.</summary>
    [Wire] float _headroom;

    /// <summary>
    /// Glides into the view of an object, from where the frame target is seen in the middle, or a little below. Without a
    /// target, the rig gets the camera back.
    /// </summary>
    public void SetActive(Transform? target, Transform? frameTarget)
    {
        (_target, Enabled, _isPanning) = (target, target != null, false);
        if (target == null)
        {
            _glide.Rest();
            return;
        }
        _bounds = new(
            ((CollisionRectangleLB + CollisionRectangleRT) / 2) with { Y = target.Position.Y },
            (CollisionRectangleRT - CollisionRectangleLB) / 2);
        _place = target.Position;
        FrameAt(frameTarget);
        (_wayLeft, _turnedBefore) = (Transform.Position - _place, Transform.Rotation);
        _way = _wayLeft.Length();
        _glide.Begin();
    }

    protected override void WhenCreated()
    {
        _rig = Get<CameraBehaviour>()!;
        _glide = new(_rig.WhenToGo);
        Enabled = _target != null;
    }

    protected override void EveryFrameLate()
    {
        if (!_target.Alive()) return;
        if (Context?.Input.IsCameraMovable() != false) Pan();
        _wayLeft = _glide.Next(_wayLeft, default);
        float share = _way > 0 ? Math.Clamp(_wayLeft.Length() / _way, 0, 1) : 0;
        var before = Transform.Position;
        (Transform.Position, Transform.Rotation) = (_place + _wayLeft, Quaternion.Slerp(_target.Rotation, _turnedBefore, share));
        if (Transform.Position != before) _rig.Moved.Raise();
    }

    void FrameAt(Transform? frameTarget)
    {
        if (frameTarget == null) return;
        var behind = Vector3.Normalize(_target!.Forward with { Y = 0 }) * _headroom;
        MoveTo(frameTarget.Position + behind - (GroundPlane.Intersect(new(_place, _target.Forward)) - _place));
    }

    /// <summary>Moves the camera so that the ground that the player has grabbed stays under the pointer.</summary>
    void Pan()
    {
        if (Pointer.Began) (_mouseOrigin, _transformOrigin, _isPanning) = (Pointer.Position, _place, true);
        _isPanning &= Pointer.Down;
        if (_isPanning) MoveTo(_transformOrigin + Ground(_mouseOrigin) - Ground(Pointer.Position));
    }

    Vector3 Ground(Vector2 pixel) => GroundPlane.Intersect(new(_place, _rig.Camera.Ray(pixel).Direction));

    void MoveTo(Vector3 next) => _place = Vector3.Clamp(next, _bounds.Min, _bounds.Max);
}
