namespace Hollowmere.Presentation;

/// <summary>Keeps an object at a point of the screen.</summary>
public sealed class CameraControllerFollow(ControllerParameters parameters, Action stopFollowing) : CameraController(parameters)
{
    const float FollowStrength = 2;

    Vector2 _desiredPositionOnScreen;
    bool _wasOnScreen, _autoDisableIfObjectLeavesScreen;
    int _seenVersion;

    /// <summary>None when it was dropped.</summary>
    public Transform? FollowObject { get; private set; }

    /// <summary>Whether the object goes somewhere itself.</summary>
    public bool IsObjectMoving { get; private set; }

    /// <summary>Without a position the object comes to the middle.</summary>
    public void StartFollowing(Transform followObject, bool autoDisableIfObjectLeavesScreen, Vector2? positionOnScreenPixels)
    {
        (FollowObject, _autoDisableIfObjectLeavesScreen, _wasOnScreen) = (followObject, autoDisableIfObjectLeavesScreen, false);
        (_seenVersion, IsObjectMoving) = (followObject.Version, false);
        _desiredPositionOnScreen = positionOnScreenPixels ?? new Vector2(Camera.Size.X / 2, Camera.Size.Y / 2);
    }

    public override void LateUpdateController()
    {
        if (!Active) return;
        if (FollowObject.Alive()) Approach(FollowObject);
        if (!FollowObject.Alive()) stopFollowing();
    }

    void Approach(Transform target)
    {
        IsObjectMoving = _seenVersion != target.Version;
        _seenVersion = target.Version;
        Model.PanPosition = Vector3.Lerp(Model.PanPosition, GroundFor(target.Position), Math.Clamp(FollowStrength * Clock.Delta, 0, 1));
        if (_autoDisableIfObjectLeavesScreen && HasLeftScreen(target.Position)) FollowObject = null;
    }

    /// <summary>The point to look at so that the object is seen where it is wanted, from the present distance.</summary>
    Vector3 GroundFor(Vector3 target)
    {
        var toTarget = Camera.Ray(_desiredPositionOnScreen).Origin - BoomArm.Position;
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
