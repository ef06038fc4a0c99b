namespace Hollowmere.DevTools;

/// <summary>Buttons to try what lessons do with the game's objects and popups.</summary>
public sealed class TutorialTestBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ReferencableGameObject _testObject;
    [Wire] List<ReferencableGameObject> _testObjects = [];
    [Wire] ReferencablePopup _popup;

    public void OpenPopup() => Context.Popups.Open(_popup.Id);

    /// <summary>Hides the test objects; the next call shows them again.</summary>
    public void TestMethod()
    {
        foreach (var one in _testObjects.SelectMany(static one => one.GetValues())) one.Active ^= true;
    }

    public void LogSomething() => Log.Debug(Environment.StackTrace, nameof(TutorialTestBehaviour));
    public void SetInteractionMask() => Context.Input.FilterInteraction(_testObject.GetValue());
    public void ClearInteractionMask() => Context.Input.FilterInteraction(null);

    protected override void EveryFrame()
    {
        if (!Keys.Down(Key.Shift)) return;
        if (Keys.JustPressed(Key.Q)) OpenPopup();
        if (Keys.JustPressed(Key.W)) MaskPointedObject();
    }

    /// <summary>Lets only the object under the pointer be clicked. Where no object has an id, everything can be clicked again.</summary>
    void MaskPointedObject()
    {
        if (Pointer.Target?.GetInParents<ReferencableBehaviour>() is { } target) _testObject.SetValue(target);
        else _testObject.ClearValue();
        SetInteractionMask();
        Log.Debug(
            _testObject.HasValue ? $"Only {_testObject.SavedName} can be clicked." : "Everything can be clicked.",
            nameof(TutorialTestBehaviour));
    }
}

/// <summary>Buttons that write the constants for the names of sounds, and let only one object be clicked.</summary>
public sealed class DebugDataHacker : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<string> _items = [];
    [Wire] SceneObject _interactionLock = null!;

    public void Generate() => ConstCollectionGenerator.CreateFile("AudioLibrary", _items);
    public void LockInteractionToObject() => Context.Input.FilterInteraction(_interactionLock);
}

/// <summary>Buttons to try how a camera for small scenes follows this object.</summary>
public sealed class Debug_CameraController : Behaviour
{
    static readonly Vector3 TestPlace = new(50, 0, 50);

    [Wire] CameraControl.CameraController _cameraController = null!;

    public void FollowWithNoInteruptByConrol() => _cameraController.Follow(Transform, isFollowCancelableByControl: false);
    public void Follow() => _cameraController.Follow(Transform, isFollowCancelableByControl: true);

    public void Focus()
    {
        _cameraController.Follow(null, isFollowCancelableByControl: true);
        _cameraController.Focus(TestPlace);
    }
}

/// <summary>Starts the test motion of its object's animator by the space key.</summary>
public sealed class AnimationTestBehaviour : Behaviour
{
    const string Trigger = "Test_ON";

    Animator _anim = null!;

    protected override void WhenStarted() => _anim = Get<Animator>()!;

    protected override void EveryFrame()
    {
        if (Keys.JustPressed(Key.Space)) _anim.Set(Trigger, true);
    }
}
