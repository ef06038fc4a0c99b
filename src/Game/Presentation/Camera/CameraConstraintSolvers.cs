namespace Hollowmere.Presentation;

/// <summary>
/// Keeps the camera above its ground: the hard boundary stops it, and the soft boundary before that gently pushes it back.
/// </summary>
public sealed class CameraControllerPositionConstraintSolver(
    ControllerParameters parameters, CameraControllerPan.Parameters pan, CameraControllerZoom.Parameters zoom)
        : CameraController(parameters)
{
    const float SafeSolutionVectorMultiplier = 1.01f, SoftBoundaryAcceleration = 1800;

    float _coefficient = 1;

    public override void LateUpdateController()
    {
        float coefficient = zoom.CalculateCoefficientFromHardY(Model.ZoomDistance);
        if (coefficient > _coefficient) GoWithEdge(pan.SoftBoundary(_coefficient), pan.SoftBoundary(coefficient));
        _coefficient = coefficient;
        SolveHardConstraint(pan.HardBoundary(coefficient));
        SolveSoftConstraint(pan.SoftBoundary(coefficient));
    }

    /// <summary>
    /// Moves the camera with the edge of the ground, which gets smaller as the camera zooms out. Otherwise the camera would be
    /// pushed back after it has come to rest.
    /// </summary>
    void GoWithEdge(Bounds before, Bounds now) => Model.PanPosition +=
        CalculateOutOfBoundsSolutionVector(now, Model.PanPosition) - CalculateOutOfBoundsSolutionVector(before, Model.PanPosition);

    void SolveHardConstraint(Bounds bounds)
    {
        var back = CalculateOutOfBoundsSolutionVector(bounds, Model.PanPosition);
        if (back == default) return;
        Model.PanPosition += back;
        Model.PanPositionSpeed = default;
    }

    void SolveSoftConstraint(Bounds bounds) =>
        Model.PanPositionSpeed += CalculateOutOfBoundsSolutionVector(bounds, Model.PanPosition) / pan.SoftBoundarySize
            * (SoftBoundaryAcceleration * Clock.Delta);

    /// <summary>Returns the way over the ground back into the box, slightly extended.</summary>
    static Vector3 CalculateOutOfBoundsSolutionVector(Bounds bounds, Vector3 position) =>
        (Vector3.Clamp(position, bounds.Min, bounds.Max) - position) with { Y = 0 } * SafeSolutionVectorMultiplier;
}

/// <summary>Moves a camera that is too close to the ground back along its view.</summary>
public sealed class CameraControllerColliderConstraintSolver(ControllerParameters parameters, CameraControllerZoom.Parameters zoom)
    : CameraController(parameters)
{
    public override void LateUpdateController()
    {
        float height = HeightAt(Model.Position);
        if (height >= zoom.MinHardCameraY) return;
        float gainPerMetre = HeightAt(Model.Position - Model.Forward) - height;
        if (gainPerMetre > 0) Model.ZoomDistance += (zoom.MinHardCameraY - height) / gainPerMetre;
    }

    float HeightAt(Vector3 position) => position.Y - Model.CalculatePositionOnCollider(position).Y;
}

/// <summary>
/// Keeps the camera between its nearest and its furthest distance: a hard limit stops it, and a soft limit before that gently pushes it
/// back.
/// </summary>
public sealed class CameraControllerZoomConstraintSolver(ControllerParameters parameters, CameraControllerZoom.Parameters zoom)
    : CameraController(parameters)
{
    const float SafeSolutionMargin = 0.01f, SoftBoundarySpeed = 15;

    public override void LateUpdateController()
    {
        SolveHardConstraint();
        SolveSoftConstraint();
    }

    void SolveHardConstraint()
    {
        if (Model.ZoomDistance >= zoom.MinHardCameraY && Model.ZoomDistance <= zoom.MaxHardCameraY) return;
        Model.ZoomDistance = Math.Clamp(
            Model.ZoomDistance, zoom.MinHardCameraY + SafeSolutionMargin, zoom.MaxHardCameraY - SafeSolutionMargin);
        Model.ZoomDistanceSpeed = 0;
    }

    void SolveSoftConstraint()
    {
        if (Model.ZoomDistance < zoom.Nearest) Model.ZoomDistanceSpeed = (zoom.Nearest - Model.ZoomDistance) * SoftBoundarySpeed;
        else if (Model.ZoomDistance > zoom.Furthest) Model.ZoomDistanceSpeed = (zoom.Furthest - Model.ZoomDistance) * SoftBoundarySpeed;
    }
}

/// <summary>Tilts the camera: the closer it is, the flatter it looks.</summary>
public sealed class CameraControllerZoomTilt(ControllerParameters parameters, CameraControllerZoom.Parameters zoom)
    : CameraController(parameters)
{
    public override void LateUpdateController() => Model.ZoomVerticalAngle = zoom.SlopeAngleAt(Model.ZoomDistance);
}
