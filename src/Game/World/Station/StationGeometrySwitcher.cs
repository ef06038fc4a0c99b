namespace Hollowmere.World;

/// <summary>
/// The land around the older station. If the scene is loaded while an event brings winter, the land is covered with snow until the event is
/// over.
/// </summary>
public sealed class StationGeometrySwitcher : OrvelKestraBehavior<PresentationContext>
{
    const string Everyday = "OldStation", Winter = "OldStationWinter";

    readonly List<EventData> _events = [];
    SceneObject? _geometry;
    bool _isWinter;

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
        var before = _geometry;
        (_geometry, _isWinter) = (Clone(Assets.Load<SceneObject>(winter ? Winter : Everyday), Transform), winter);
        if (before != null) Destroy(before);
    }
}
