namespace Hollowmere.DevTools;

/// <summary>Opens the popup that composes trains and runs them through the station. The camera can turn about them.</summary>
public sealed class TrainTestSceneMaster : TestScene
{
    MouseOrbitImproved _camera = null!;

    public static TrainTestSceneMaster? Instance { get; private set; }

    protected override bool NeedsTrees => true;

    /// <summary>Turns the camera to a train that has appeared.</summary>
    public void TrainSpawned(Transform locomotive) => _camera.SetTarget(locomotive);

    /// <summary>Lets the camera move over the map again.</summary>
    public void ReleaseCamera() => _camera.SetTarget(null);

    protected override void Begin()
    {
        Instance = this;
        _camera = AddOrbitCamera();
        Context.Popups.Open(new ConvoyTestParameters());
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Instance = null;
    }
}

/// <summary>Opens the list of all engines and wagons, beside the turntable that shows them.</summary>
public sealed class TurntableTestSceneMaster : TestScene
{
    protected override bool NeedsTrees => true;

    protected override void Begin() => Context.GetManager<DebugPresenter>()!.GoToTrains();
}
