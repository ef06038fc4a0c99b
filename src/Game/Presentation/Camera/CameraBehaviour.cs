using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>
/// The rig of a view's camera: an arm that looks at the ground, with the camera on it. Hands move it through its controllers;
/// features ask it to follow something, and never move it themselves.
/// </summary>
public sealed partial class CameraBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly CameraModel _model = new();
    readonly List<CameraController> _controllers = [];
    CameraCustomTransform _customTransform = null!;
    CameraControllerPan _pan = null!;
    CameraControllerZoom _zoom = null!;
    ZoomGrip _grip = null!;
    CameraControllerFollow _follow = null!;
    CameraControllerPositionDecay _positionDecay = null!;
    CameraControllerZoomDecay _zoomDecay = null!;
    CameraControllerShake _shake = null!;
    float _correction = 1;

    /// <summary>Where the player was when another object began to lead.</summary>
    (Vector3 Ground, float Distance)? _viewBefore;

    [Wire]
    public sealed class ShadowSettings
    {
        /// <summary>In metres at most, around the point that the camera looks at.</summary>
        public float Distance = 1500;
    }

    /// <summary>Takes the limits for a window of the reference's shape and fits them to the one there is.</summary>
    [Wire]
    public bool AspectRatioCorrection { get; set; } = true;

    [Wire]
    public Vector2 ReferenceCameraWidthHeight { get; set; } = new(2, 1);

    /// <summary>The ground above which the camera stays; without one it is flat.</summary>
    [Wire]
    public Collider? ColliderObject { get; set; }

    [Wire]
    public CameraControllerPan.Parameters PanParameters { get; private set; } = new();

    [Wire]
    public CameraControllerZoom.Parameters ZoomParameters { get; private set; } = new();

    [Wire]
    public ShadowSettings CloseToTerrain { get; private set; } = new();

    [Wire]
    public ShadowSettings FarFromTerrain { get; private set; } = new();

    public Camera Camera { get; private set; } = null!;

    /// <summary>The camera has taken another place for this frame. What was laid over the picture before has to follow.</summary>
    public Signal Moved { get; } = new();

    public T? GetController<T>() where T : CameraController => _controllers.Find(static one => one.GetType() == typeof(T)) as T;

    protected override void WhenCreated()
    {
        Camera = GetInChildren<Camera>(inactive: true) ?? throw new InvalidOperationException($"{Object.Path} has no camera.");
        if (AspectRatioCorrection) Transform.Position *= new Vector3(1, FitToWindow(), 1);
        _model.InitTransformation(Transform);
        _model.CameraCollider = ColliderObject;
        _customTransform = new(Transform);
        BuildControllers(new(_model, Transform, Camera, Object.GetOrAddComponent<InputGestures>(), Context?.Input));
    }

    protected override void EveryFrameLate()
    {
        if (AspectRatioCorrection) _model.ZoomDistance *= FitToWindow();
        if (_customTransform.CanBeTaken && IsTakenByHand()) TakeOnTheWay();
        if (IsFollowing && IsTakenByHand()) StopFollowing();
        if (!_pan.Active || IsFollowing || _pan.IsInputGestureActive()) _grip.Release();
        foreach (var controller in _controllers) controller.LateUpdateController();
        if (IsAtRest()) _grip.Release();
        _customTransform.Advance();
        LateUpdateModel();
        UpdateShadowDistance();
    }

    /// <summary>It sets off when the window has gone from which it was sent, and is there before a curtain lifts.</summary>
    internal Departure WhenToGo() =>
        Context is not { } context ? Departure.Now
        : context.Screens.IsCurtainDown ? Departure.AlreadyThere
        : context.Popups.IsClosing ? Departure.Later
        : Departure.Now;

    void LateUpdateModel()
    {
        var before = Transform.Position;
        _model.Settle();
        _customTransform.ModifyPositionRotation(_model.LastPosition, _model.LastRotation);
        if (Transform.Position != before) Moved.Raise();
    }

    void UpdateShadowDistance()
    {
        float far = ZoomParameters.CalculateCoefficientFromHardY(_model.ZoomDistance - ZoomParameters.SoftCameraYSize);
        Ambience.Current.ShadowDistance = float.Lerp(CloseToTerrain.Distance, FarFromTerrain.Distance, ShadowCurve(far));
    }

    static float ShadowCurve(float share) => 1 - (1 - share) * (1 - share);

    void TakeOnTheWay()
    {
        _model.InitTransformation(Transform);
        _pan.Begin();
        _customTransform.Take();
    }

    bool IsAtRest() => _zoomDecay.IsAtRest && !_zoom.IsInputGestureActive();

    /// <summary>The player pulls the camera away; or closer to something else than what rests in the middle.</summary>
    bool IsTakenByHand() => _pan.IsInputGestureActive() || (_pan.Active && _zoom.IsInputGestureActive() && !_follow.IsObjectMoving);

    /// <summary>
    /// The player may give the window another shape at any time. A narrower one shows the land in its whole width, a wider one in its
    /// whole depth: what lies there could not be reached otherwise.
    /// </summary>
    /// <returns>How many times as far away the camera has to be.</returns>
    float FitToWindow()
    {
        float correction = MathF.Max(1, ReferenceCameraWidthHeight.X / ReferenceCameraWidthHeight.Y * ZoomParameters.InverseScreenAspectRatio);
        float change = correction / _correction;
        if (change == 1) return 1;
        _correction = correction;
        ZoomParameters.MinHardCameraY *= change;
        ZoomParameters.MaxHardCameraY *= change;
        return change;
    }

    /// <summary>In the order in which they act: first the hands, then inertia, then the limits.</summary>
    void BuildControllers(ControllerParameters parameters)
    {
        _grip = new(parameters, PanParameters, ZoomParameters);
        _controllers.Add(_pan = new(parameters));
        _controllers.Add(_zoom = new(parameters, ZoomParameters, _grip, WhenToGo));
        _controllers.Add(_follow = new(parameters, PanParameters, ZoomParameters, WhenToGo, StopFollowing));
        _follow.Deactivate();
        _controllers.Add(_positionDecay = new(parameters));
        _controllers.Add(_zoomDecay = new(parameters));
        _controllers.Add(new CameraControllerColliderConstraintSolver(parameters, ZoomParameters));
        _controllers.Add(new CameraControllerPositionConstraintSolver(parameters, PanParameters, ZoomParameters));
        _controllers.Add(new CameraControllerZoomConstraintSolver(parameters, ZoomParameters));
        _controllers.Add(new CameraControllerZoomTilt(parameters, ZoomParameters));
        _controllers.Add(_grip);
        _controllers.Add(_shake = new(parameters));
    }
}
