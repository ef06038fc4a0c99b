namespace Hollowmere.World.OldStation;

/// <summary>
/// The land around the older station. If the scene is loaded while an event brings winter, the land is covered with snow until the event is
/// over.
/// </summary>
public sealed class StationGeometrySwitcher : OrvelKestraBehavior<PresentationContext>
{
    const string CityLoopStationPath = "OldStation", CityLoopStationWinterPath = "OldStationWinter";

    readonly List<EventData> _events = [];
    Action<StationGraphicsBehaviour>? _reinitializeCallback;
    bool _isWinter;

    /// <summary>The present look.</summary>
    public StationGraphicsBehaviour StationGraphics { get; private set; } = null!;

    /// <summary>Calls back with the present look, and with each one that replaces it.</summary>
    public void Init(Action<StationGraphicsBehaviour> reinitializeCallback)
    {
        _reinitializeCallback = reinitializeCallback;
        reinitializeCallback(StationGraphics);
    }

    protected override void WhenCreated() => Show(HasWinterEvent());

    protected override void EveryFrame()
    {
        if (_isWinter && UpdateState.LowPriorityPrimeUpdate && !HasWinterEvent()) Show(winter: false);
    }

    bool HasWinterEvent()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events, static one => !string.IsNullOrEmpty(one.Definition.PlayerStation));
        return _events.Exists(one => one.Activity.IsValid(Context.ServerTime));
    }

    void Show(bool winter)
    {
        var before = StationGraphics;
        StationGraphics = Clone(Assets.Load<StationGraphicsBehaviour>(winter ? CityLoopStationWinterPath : CityLoopStationPath), Transform);
        _isWinter = winter;
        _reinitializeCallback?.Invoke(StationGraphics);
        if (before.Alive()) Destroy(before.Object);
    }
}
