namespace Hollowmere.World;

/// <summary>A sight that answers taps: with each it takes its next look, and plays what belongs to it.</summary>
public sealed class InteractiveSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    /// <summary>Where its button hangs. Without one the sight itself is all there is to tap.</summary>
    [Wire] Transform? _markerAnchor;
    [Wire] Sprite? _markerSprite;

    /// <summary>Seconds.</summary>
    [Wire] float _delayBetweenClicks = 1;

    [Wire] MeshSwitcherBehaviour? _switcher;
    [Wire, Plays("Play")] MotionGraph? _animation;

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
        if (_markerAnchor == null || Context == null) return;
        Context.Markers.Remove(_markerAnchor);
    }

    /// <summary>Where nobody plays, because only a picture of the place is taken, there is no button.</summary>
    void Prepare()
    {
        if (_markerAnchor != null)
            Context?.Markers.Create<SimpleMarker>(_markerAnchor)?.Init(new(_markerSprite, "", OnClick));
    }

    void OnClick()
    {
        _clickableAt = Clock.Now + _delayBetweenClicks;
        if (_markerAnchor != null)
        {
            Context.Markers.Remove(_markerAnchor);
            ScheduleOnce(Prepare, _delayBetweenClicks);
        }
        _animation?.StopAndSendEvent("Play");
        if (_switcher is { Meshes.Count: > 0 }) _switcher.SelectMesh(_index = (_index + 1) % _switcher.Meshes.Count);
    }
}
