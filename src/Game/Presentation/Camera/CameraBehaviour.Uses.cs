namespace Hollowmere.Presentation;

/// <summary>The functions of the camera rig for other parts of the game.</summary>
public sealed partial class CameraBehaviour
{
    public bool IsFollowing => _follow.Active;
    public Transform? FollowObject => _follow.FollowObject;

    /// <summary>Whether the camera is locked into the view of another object. The rig does nothing meanwhile.</summary>
    public bool IsLocked => !Enabled;

    /// <summary>The distance at which the camera comes to rest.</summary>
    public float ZoomDestination => _zoom.Destination;

    /// <summary>Glides to a distance, unless the player zooms.</summary>
    public void ZoomTo(float distance) => _zoom.Goal = distance;

    public void ZoomIn() => _zoom.ZoomToLimit(zoomIn: true);
    public void ZoomOut() => _zoom.ZoomToLimit(zoomIn: false);

    /// <summary>Flies to the object and stays with it until the player takes the camera back.</summary>
    public void StartFollowing(Transform followObject, CameraFollowOptions options, Vector2? positionOnScreenPixels = null)
    {
        if (IsLocked) Unlock();
        _follow.Activate();
        _follow.StartFollowing(followObject, options.HasFlag(CameraFollowOptions.AutoDisableIfObjectLeavesScreen), positionOnScreenPixels);
        if (options.HasFlag(CameraFollowOptions.ForceFullZoomIn)) ZoomIn();
        if (options.HasFlag(CameraFollowOptions.LockPan)) _pan.Deactivate();
        else _pan.Activate();
    }

    /// <summary>The point of the ground that the camera looks at, or that it is gliding back to.</summary>
    public Vector3 Ground => IsFollowing && _follow.Destination is { } way ? way : _model.PanPosition;

    /// <summary>Glides back to a point of the ground, unless the player takes the camera.</summary>
    public void ReturnTo(Vector3 ground)
    {
        _follow.Activate();
        _follow.GoTo(ground);
        _pan.Activate();
    }

    /// <summary>Glides back to the point of the ground that the camera looked at when its world was loaded.</summary>
    public void ReturnToStart() => ReturnTo(_start);

    public void StopFollowing()
    {
        _follow.Deactivate();
        _pan.Activate();
    }

    /// <summary>Locks the camera into the view of another object, from where the frame target is seen in the middle.</summary>
    public void EnableCustomTransform(Transform customTransform, Transform? frameTarget)
    {
        StopFollowing();
        _pan.Deactivate();
        _zoom.Deactivate();
        LockedPan.SetActive(customTransform, frameTarget);
        Enabled = false;
    }

    /// <summary>Lets another object lead the camera.</summary>
    public void EnableCustomTransformFollow(Transform customTransform)
    {
        _viewBefore ??= (_model.PanPosition, _zoom.Destination);
        _zoom.Deactivate();
        _positionDecay.Deactivate();
        _zoomDecay.Deactivate();
        StartFollowing(customTransform, CameraFollowOptions.None);
        _customTransform.Enable(customTransform);
    }

    /// <summary>Gives the camera back to the player, who sees what they looked at before.</summary>
    public void DisableCustomTransform()
    {
        if (IsLocked)
        {
            Unlock();
            return;
        }
        if (_viewBefore is var (ground, distance)) _model.LookAt(ground, distance);
        _viewBefore = null;
        _customTransform.Disable(_model.Position);
        StopFollowing();
        _zoom.Goal = null;
        _zoom.Activate();
        _positionDecay.Activate();
        _zoomDecay.Activate();
    }

    LockedPanCameraBehaviour LockedPan => Object.GetOrAddComponent<LockedPanCameraBehaviour>();

    /// <summary>Unlocks the camera, which continues from where it looks now.</summary>
    void Unlock()
    {
        LockedPan.SetActive(null, null);
        if (AspectRatioCorrection) FitToWindow();
        float distance = MathF.Abs(Transform.Position.Y / Transform.Forward.Y);
        _model.LookAt(Transform.Position + Transform.Forward * distance, distance);
        _customTransform.Take();
        Enabled = true;
        StopFollowing();
        _zoom.Goal = null;
        _zoom.Activate();
    }

    public void StartShake(Curve curve, Vector3 amplitude, float duration) => _shake.StartShake(curve, amplitude, duration);
}
