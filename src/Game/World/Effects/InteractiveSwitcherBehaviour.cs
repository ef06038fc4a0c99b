namespace Hollowmere.World;

/// <summary>A sight that the player can click: with each click it takes its next look and plays its animation.</summary>
public sealed class InteractiveSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    /// <summary>Where the sight's button is attached. Without one, only the sight itself can be clicked.</summary>
    [Wire] Transform? _markerParent;
    [Wire] Sprite? _markerSprite;

    /// <summary>The shortest time between two clicks, in seconds.</summary>
    [Wire] float _delayBetweenClicks = 1;

    [Wire] MeshSwitcherBehaviour? _switcher;
    [Wire] EventBuildingCustomAnimationBehaviour? _animation;

    double _clickableAt;
    int _index;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e) && Clock.Now >= _clickableAt) OnClick();
    }

    protected override void WhenEnabled()
    {
        _switcher?.SelectMesh(_index);
        Prepare();
    }

    protected override void WhenDisabled()
    {
        if (_markerParent == null || Context == null) return;
        Context.Markers.Remove(_markerParent);
    }

    /// <summary>Shows the button. There is none if the scene has only been loaded to take a picture of the place.</summary>
    void Prepare()
    {
        _animation?.StopAnimation();
        if (_markerParent != null)
            Context?.Markers.Create<SimpleMarker>(_markerParent)?.Init(new(_markerSprite, "", OnClick));
    }

    void OnClick()
    {
        _clickableAt = Clock.Now + _delayBetweenClicks;
        ScheduleOnce(Prepare, _delayBetweenClicks);
        if (_markerParent != null) Context.Markers.Remove(_markerParent);
        _animation?.PlayAnimation();
        if (_switcher is { Meshes.Count: > 0 }) _switcher.SelectMesh(_index = (_index + 1) % _switcher.Meshes.Count);
    }
}
