using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>Turns the camera about the point it looks at, as far as the scene is made to be seen.</summary>
public sealed class CameraControllerRotation : CameraController
{
    /// <summary>A mouse means it at once; a larger threshold would be seen as a jerk.</summary>
    const float MinAngleChange = 0.5f;

    readonly Parameters _parameters;
    readonly RotateGesture _gesture;
    readonly float _home;

    [Wire]
    public sealed class Parameters
    {
        public bool EnableRotation = true;

        /// <summary>To each side of the heading that the scene gives.</summary>
        public float RotationHardBoundaryAngle = 30;
    }

    public CameraControllerRotation(ControllerParameters parameters, Parameters own) : base(parameters)
    {
        (_parameters, _home) = (own, Model.RotationHorizontalAngle);
        _gesture = new(IsInputEnabled) { MinAngleChange = MinAngleChange };
        _gesture.GestureDraggingEvent += Turn;
        AddGesture(_gesture);
    }

    public override void LateUpdateController() { }

    void Turn()
    {
        if (!_parameters.EnableRotation) return;
        float limit = _parameters.RotationHardBoundaryAngle, turned = Model.RotationHorizontalAngle - _gesture.RotateDeltaAngleDegrees;
        Model.RotationHorizontalAngle = Math.Clamp(turned, _home - limit, _home + limit);
    }
}
