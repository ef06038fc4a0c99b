namespace CameraControl;

public interface ICameraController
{
    void SetLockControl(bool isControlLocked);
    void Follow(Transform? trans, bool isFollowCancelableByControl);
    void Focus(Vector3 pos);
}

/// <summary>A camera for small scenes, made of modules below it. Only one of them can control it at a time.</summary>
public sealed class CameraController : Behaviour, ICameraController
{
    readonly List<CameraControllerModuleBase> _modules = [];
    bool _isControlLocked;

    public void RegisterModule(CameraControllerModuleBase module) => _modules.Add(module);
    public void UnregisterModule(CameraControllerModuleBase module) => _modules.Remove(module);
    public T? GetModuleByType<T>() where T : CameraControllerModuleBase => _modules.OfType<T>().FirstOrDefault();

    public void SetLockControl(bool isControlLocked) => _isControlLocked = isControlLocked;

    public void Follow(Transform? trans, bool isFollowCancelableByControl) =>
        GetModuleByType<CameraControllerModuleMove>()?.Follow(trans, isFollowCancelableByControl);

    public void Focus(Vector3 pos) => GetModuleByType<CameraControllerModuleMove>()?.Focus(pos);

    /// <summary>Returns 0 for the nearest camera, 1 for the furthest.</summary>
    public float GetZoomPercentage() => GetModuleByType<CameraControllerModuleGesture>()?.ZoomPercentage ?? 0.5f;

    public bool IsAnyModuleInControl(CameraControllerModuleBase except) =>
        _isControlLocked || _modules.Exists(module => module != except && module.IsActiveControl);
}

/// <summary>A module of a camera. Its object stands below that of the controller.</summary>
public abstract class CameraControllerModuleBase : Behaviour
{
    CameraController _cameraController = null!;

    public bool IsActiveControl { get; protected set; }

    /// <summary>Whether no other module controls the camera.</summary>
    protected bool IsFree => !_cameraController.IsAnyModuleInControl(this);

    protected override void WhenCreated()
    {
        _cameraController = GetInParents<CameraController>()
            ?? throw new InvalidOperationException($"{Object.Path} has no controller above it.");
        _cameraController.RegisterModule(this);
    }

    protected override void WhenDestroyed() => _cameraController.UnregisterModule(this);

    /// <summary>Returns the share of the way to its goal that a value covers in this frame.</summary>
    protected static float Share(float smoothing) => Math.Clamp(Clock.Delta * smoothing, 0, 1);
}
