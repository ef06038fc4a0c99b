using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>
/// The rig of a view's camera: an arm that looks at the ground, with the camera on it. The player moves it through its controllers;
/// features ask it to follow something, and never move it themselves.
/// </summary>
public sealed partial class CameraBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<CameraController> _controllers = [];
    CameraModel _model = null!;
    CameraCustomTransform _customTransform = null!;
    CameraControllerPan _pan = null!;
    CameraControllerZoom _zoom = null!;
    ZoomGrip _grip = null!;
    CameraControllerFollow _follow = null!;
    CameraControllerPositionDecay _positionDecay = null!;
    CameraControllerZoomDecay _zoomDecay = null!;
    CameraControllerShake _shake = null!;
    float _correction = 1;
    Vector3 _start;

    /// <summary>What the player looked at before another object began to lead the camera.</summary>
    (Vector3 Ground, float Distance)? _viewBefore;

    [Wire]
    public sealed class ShadowSettings
    {
        /// <summary>The greatest distance from the point looked at within which shadows are drawn, in metres.</summary>
        public float Distance = 1500;
    }

    /// <summary>
    /// Whether the zoom limits are adapted to the shape of the window. Their values are meant for the aspect ratio of <see
    /// cref="ReferenceCameraWidthHeight"/>.
    /// </summary>
    [Wire]
    public bool AspectRatioCorrection { get; set; } = true;

    [Wire]
    public Vector2 ReferenceCameraWidthHeight { get; set; } = new(2, 1);

    /// <summary>The ground above which the camera stays; null for flat ground.</summary>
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

    /// <summary>
    /// Raised when the camera has moved in this frame. Markers and other elements that were already placed over the world have to be placed
    /// again.
    /// </summary>
    public Signal Moved { get; } = new();

    public T? GetController<T>() where T : CameraController => _controllers.Find(static one => one.GetType() == typeof(T)) as T;

    protected override void WhenCreated()
    {
        Camera = GetInChildren<Camera>(inactive: true) ?? throw new InvalidOperationException($"{Object.Path} has no camera.");
        if (AspectRatioCorrection) Transform.Position *= new Vector3(1, FitToWindow(), 1);
        _model = new(Camera);
        _model.InitTransformation(Transform);
        _start = _model.PanPosition;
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

    /// <summary>
    /// Returns whether the camera may set off for a new goal. It waits until closing popups have disappeared. While the curtain covers a
    /// change of screens, the camera reaches its goal at once.
    /// </summary>
    internal Departure WhenToGo() =>
        Context is not { } context ? Departure.Now
        : context.Screens.IsCurtainDown ? Departure.AlreadyThere
        : context.Popups.IsClosing ? Departure.Later
        : Departure.Now;

    void LateUpdateModel()
    {
        var before = Transform.Position;
        _model.StoreLastPose();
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

    /// <summary>
    /// Whether the player takes the camera away from what it follows: by panning, or by zooming while the object stands still.
    /// </summary>
    bool IsTakenByHand() => _pan.IsInputGestureActive() || (_pan.Active && _zoom.IsInputGestureActive() && !_follow.IsObjectMoving);

    /// <summary>
    /// Adapts the zoom limits to the shape of the window, which the player may change at any time. A narrower window shows the land in its
    /// whole width, a wider one in its whole depth: what lies there could not be reached otherwise.
    /// </summary>
    /// <returns>The factor by which the camera's distance has to change.</returns>
    float FitToWindow()
    {
        float correction =
            MathF.Max(1, ReferenceCameraWidthHeight.X / ReferenceCameraWidthHeight.Y * ZoomParameters.InverseScreenAspectRatio);
        float change = correction / _correction;
        if (change == 1) return 1;
        _correction = correction;
        ZoomParameters.MinHardCameraY *= change;
        ZoomParameters.MaxHardCameraY *= change;
        return change;
    }

    /// <summary>Creates the controllers in the order in which they act: first the player's input, then inertia, then the limits.</summary>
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
