namespace Hollowmere.Presentation;

/// <summary>Keeps an object at a point of the screen.</summary>
public sealed class CameraControllerFollow(
    ControllerParameters parameters, CameraControllerPan.Parameters pan, CameraControllerZoom.Parameters zoom, Func<Departure> departure,
    Action stopFollowing) : CameraController(parameters)
{
    const float Arrived = 0.05f;

    readonly CameraGlide _glide = new(departure);
    Vector2 _desiredPositionOnScreen;
    bool _wasOnScreen, _autoDisableIfObjectLeavesScreen;
    int _seenVersion;

    /// <summary>The object that is followed, or null.</summary>
    public Transform? FollowObject { get; private set; }

    /// <summary>The point of the ground to which the camera glides, if it follows no object.</summary>
    public Vector3? Destination { get; private set; }

    /// <summary>Whether the followed object is moving.</summary>
    public bool IsObjectMoving { get; private set; }

    /// <summary>Follows an object. Without a position on the screen, the object comes to the middle.</summary>
    public void StartFollowing(Transform followObject, bool autoDisableIfObjectLeavesScreen, Vector2? positionOnScreenPixels)
    {
        (FollowObject, _autoDisableIfObjectLeavesScreen, _wasOnScreen) = (followObject, autoDisableIfObjectLeavesScreen, false);
        (_seenVersion, IsObjectMoving, Destination) = (followObject.Version, false, null);
        _desiredPositionOnScreen = positionOnScreenPixels ?? new Vector2(Model.PixelWidth, Model.PixelHeight) / 2;
        _glide.Begin();
    }

    /// <summary>Glides until the camera looks at a point of the ground, and stops following there.</summary>
    public void GoTo(Vector3 ground)
    {
        (FollowObject, IsObjectMoving, Destination) = (null, false, ground);
        _glide.Begin();
    }

    public override void LateUpdateController()
    {
        if (!Active)
        {
            _glide.Rest();
            return;
        }
        if (Destination is { } ground && Vector3.Distance(Model.PanPosition, WithinLand(ground)) > Arrived)
        {
            Approach(ground);
            return;
        }
        if (FollowObject.Alive()) Approach(FollowObject);
        if (!FollowObject.Alive()) stopFollowing();
    }

    void Approach(Transform target)
    {
        IsObjectMoving = _seenVersion != target.Version;
        _seenVersion = target.Version;
        Approach(GroundFor(target.Position));
        if (_autoDisableIfObjectLeavesScreen && HasLeftScreen(target.Position)) FollowObject = null;
    }

    void Approach(Vector3 ground) => Model.PanPosition = _glide.Next(Model.PanPosition, WithinLand(ground));

    /// <summary>
    /// Limits a point to the ground that the camera may look at. Beyond it, the camera would be pushed back as soon as it is released.
    /// </summary>
    Vector3 WithinLand(Vector3 ground)
    {
        var land = pan.SoftBoundary(zoom.CalculateCoefficientFromHardY(Model.ZoomDistance));
        return Vector3.Clamp(ground, land.Min, land.Max) with { Y = 0 };
    }

    /// <summary>
    /// Returns the point to look at so that the object appears where it is wanted on the screen, from the present distance.
    /// </summary>
    Vector3 GroundFor(Vector3 target)
    {
        var toTarget = Model.ScreenToWorldPoint(_desiredPositionOnScreen) - BoomArm.Position;
        var direction = toTarget.Length() > 1e-5f ? Vector3.Normalize(toTarget) : default;
        var position = target - direction * Vector3.Distance(target, Model.Position);
        var forward = Model.Forward;
        return position + forward * MathF.Abs(position.Y / forward.Y);
    }

    bool HasLeftScreen(Vector3 target)
    {
        var at = Camera.ToScreen(target);
        bool isOnScreen = at.Z > 0 && new Rect(default, Camera.Size).Contains(new(at.X, at.Y));
        bool left = _wasOnScreen && !isOnScreen;
        _wasOnScreen |= isOnScreen;
        return left;
    }
}
