namespace Hollowmere.Presentation;

/// <summary>Determines how quickly the camera's speeds decrease.</summary>
static class Decay
{
    const float Slowdown = 5;

    public static float Left => 1 - Math.Clamp(Slowdown * Clock.Delta, 0.01f, 0.99f);

    /// <summary>Returns how far the camera still gets with this speed.</summary>
    public static float StoppingDistance(float speed) => speed / Slowdown;
}

/// <summary>Lets the camera glide on over the ground.</summary>
public sealed class CameraControllerPositionDecay(ControllerParameters parameters) : CameraController(parameters)
{
    const float MinPanDecaySpeed = 0.1f;                                 // compared with the squared speed

    bool IsAtRest => Model.PanPositionSpeed.LengthSquared() < MinPanDecaySpeed;

    public override void LateUpdateController()
    {
        if (!Active || IsAtRest) return;
        Model.PanPosition += Model.PanPositionSpeed * Clock.Delta;
        Model.PanPositionSpeed *= Decay.Left;
        if (IsAtRest) Model.PanPositionSpeed = default;
    }
}

/// <summary>Lets the camera glide on towards the ground or away from it.</summary>
public sealed class CameraControllerZoomDecay(ControllerParameters parameters) : CameraController(parameters)
{
    const float MinZoomDecaySpeed = 0.1f;

    public bool IsAtRest => MathF.Abs(Model.ZoomDistanceSpeed) < MinZoomDecaySpeed;

    public override void LateUpdateController()
    {
        if (!Active || IsAtRest) return;
        Model.ZoomDistance += Model.ZoomDistanceSpeed * Clock.Delta;
        Model.ZoomDistanceSpeed *= Decay.Left;
        if (IsAtRest) Model.ZoomDistanceSpeed = 0;
    }
}
