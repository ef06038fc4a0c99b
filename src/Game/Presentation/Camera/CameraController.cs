using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>The objects that all controllers of a camera rig share.</summary>
/// <param name="InputManager">Null in a scene without the game, where input is always accepted.</param>
public sealed record ControllerParameters(
    CameraModel CameraModel, Transform BoomArm, Camera Camera, InputGestures InputGestures, InputManager? InputManager);

/// <summary>One of the steps by which a rig calculates the values of its camera in each frame.</summary>
public abstract class CameraController(ControllerParameters parameters)
{
    const float MaxRayY = -0.01f;

    public bool Active { get; private set; } = true;

    protected CameraModel Model => parameters.CameraModel;
    protected Transform BoomArm => parameters.BoomArm;
    protected Camera Camera => parameters.Camera;

    public void Activate() => Active = true;
    public void Deactivate() => Active = false;

    public abstract void LateUpdateController();

    protected bool IsInputEnabled() => Active && parameters.InputManager?.IsCameraMovable() != false;

    protected void AddGesture(AbstractGesture gesture) => parameters.InputGestures.AddGesture(gesture);

    /// <summary>
    /// Returns where the ray through a pixel meets a plane that lies this far below the camera. The sky has such a point as well, far away.
    /// </summary>
    protected Vector3 GetPlaneIntersectionPoint(Vector2 screenPosPixels, float cameraAltitude)
    {
        var way = Camera.Ray(screenPosPixels).Direction;
        if (way.Y > MaxRayY) way.Y = MaxRayY;
        return Camera.Transform.Position + way * (MathF.Max(1, cameraAltitude) / -way.Y);
    }
}
