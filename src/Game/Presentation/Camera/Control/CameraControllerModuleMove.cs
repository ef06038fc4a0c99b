/*
 * Keeps a target position that following, focusing and dragging write to, and moves this object
 * towards it in each late frame. A followed object overwrites the target before a drag is
 * considered, and a drag that takes control ends the following. Only drags are limited to the box.
 */
namespace CameraControl;

/// <summary>Lets the player drag the ground within a box, or follows something.</summary>
public sealed class CameraControllerModuleMove : CameraControllerModuleBase
{
    [Wire] Vector3 _moveRangeMax = new(100, 100, 0), _moveRangeMin;
    [Wire] float _moveSmoothing;

    Vector3 _grabbed, _target;
    Transform? _followTransform;
    bool _isFollowCancelableByControl;

    public void Follow(Transform? transform, bool isFollowCancelableByControl) =>
        (_followTransform, _isFollowCancelableByControl) = (transform, isFollowCancelableByControl);

    public void Focus(Vector3 pos) => _target = pos;

    public Vector3 Clamp(Vector3 position) => Vector3.Min(Vector3.Max(position, _moveRangeMin), _moveRangeMax) with { Y = 0 };

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _target = Transform.Position;
    }

    protected override void EveryFrameLate()
    {
        if (_followTransform.Alive()) _target = _followTransform.Position;
        // Read before the flag is replaced, so that the first frame of a drag can be told from
        // later ones.
        bool wasActive = IsActiveControl;
        IsActiveControl = Pointer.Touches.Count == 1 && IsFree && (!_followTransform.Alive() || _isFollowCancelableByControl);
        if (IsActiveControl) Drag(begins: !wasActive);
        // A drag is applied without smoothing, since a lag would let the ground slip from under
        // the pointer.
        Transform.Position = IsActiveControl ? _target : Vector3.Lerp(Transform.Position, _target, Share(_moveSmoothing));
    }

    /// <summary>Moves the camera so that the ground that the player has grabbed stays under the pointer.</summary>
    void Drag(bool begins)
    {
        _followTransform = null;
        if (Camera.Main?.Ray(Pointer.Position) is not { Direction.Y: < 0 } ray) return;
        // The point at height 0: from 10 up, with a direction of -0.5 in Y, the ray is followed
        // for 20.
        var ground = ray.At(ray.Origin.Y / -ray.Direction.Y);
        if (begins) (_grabbed, _target) = (ground, Transform.Position);
        else _target = Clamp(Transform.Position + _grabbed - ground);
    }
}
