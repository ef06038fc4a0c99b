namespace Hollowmere.Presentation;

/// <summary>
/// Keeps the ground between the fingers, or under the pointer, at the same pixel while the player zooms and until the zoom has come to
/// rest. So the camera comes closer to what the player points at.
/// </summary>
public sealed class ZoomGrip(ControllerParameters parameters, CameraControllerPan.Parameters pan, CameraControllerZoom.Parameters zoom)
    : CameraController(parameters)
{
    Vector3? _ground;
    Vector3 _beyond;
    Vector2 _pixel;

    public void Take(Vector2 pixel)
    {
        var land = pan.SoftBoundary(Far);
        _beyond = Model.PanPosition - Vector3.Clamp(Model.PanPosition, land.Min, land.Max);
        (_pixel, _ground) = (pixel, Model.PanPosition + GroundAt(pixel));
    }

    /// <summary>Changes the pixel at which the ground is kept, since two fingers can also drag while they zoom.</summary>
    public void MoveTo(Vector2 pixel) => _pixel = pixel;

    public void Release() => _ground = null;

    public override void LateUpdateController()
    {
        if (_ground is not { } ground) return;
        (Model.PanPosition, Model.PanPositionSpeed) = (WithinLimits(ground - GroundAt(_pixel)), default);
    }

    float Far => zoom.CalculateCoefficientFromHardY(Model.ZoomDistance);

    /// <summary>
    /// Limits a movement: no deeper into the soft margin than the camera already was, or it would be pushed
    /// back after every notch of the wheel.
    /// </summary>
    Vector3 WithinLimits(Vector3 wanted)
    {
        Bounds soft = pan.SoftBoundary(Far), hard = pan.HardBoundary(Far);
        var allowed = Vector3.Clamp(wanted, soft.Min + Vector3.Min(_beyond, default), soft.Max + Vector3.Max(_beyond, default));
        return Vector3.Clamp(allowed, hard.Min, hard.Max) with { Y = 0 };
    }

    /// <summary>Returns what the model's camera shows at a pixel, relative to the point that it looks at.</summary>
    Vector3 GroundAt(Vector2 pixel)
    {
        var seen = Vector3.Transform(Camera.Ray(pixel).Direction, Quaternion.Inverse(Camera.Transform.Rotation));
        return GroundPlane.Intersect(new(-Model.ZoomDistance * Model.Forward, Vector3.Transform(seen, Model.Rotation)));
    }
}
