namespace Hollowmere.Minigames;

/// <summary>
/// A station in the yard, which is pale while it is locked. A click sends the selected train there. If a train stands there already, the
/// click collects the reward of that train.
/// </summary>
public sealed class RailRushStationBuilding : BuildingBaseBehaviour
{
    [Wire] Transform _markerParent = null!;
    [Wire] Model _works = null!;
    [Wire] MeshSwitcherBehaviour _switcher = null!;
    [Wire] ParticleSwitcherBehaviour _particles = null!;
    [Wire, Plays("Unlock")] MotionGraph _rivu = null!;

    RailRushSession _session = null!;
    int _id;

    public void Init(RailRushSession session, int id)
    {
        (_session, _id) = (session, id);
        _works.Mesh = session.Settings.GetStationVisual(session.Station(id)?.Specialization?.ArticleId ?? 0);
        ShowState();
        RegisterEvent<RailRushEvents.OnStationUnlocked>(OnStationUnlocked);
    }

    public void Close()
    {
        Context.Markers.Remove(_markerParent);
        UnregisterEvent<RailRushEvents.OnStationUnlocked>(OnStationUnlocked);
    }

    protected override void BuildingClickAction()
    {
        if (_session.Station(_id)?.AssignedTaskId == 0) _session.StationManager.AssignTaskTo(_id);
        else _session.StationManager.ClaimTaskFor(_id);
    }

    void ShowState()
    {
        bool isOpen = _session.Station(_id) is { IsUnlocked: true };
        _switcher.SelectMesh(isOpen ? 1 : 0);
        if (isOpen) Context.Markers.Create<RailRushStationMarker>(_markerParent)?.Init(_session, _id);
    }

    void OnStationUnlocked(RailRushEvents.OnStationUnlocked e)
    {
        if (e.StationId != _id) return;
        ShowState();
        _rivu.Send("Unlock");
        _particles.SelectParticle(1);
        Context.Sounds.PlayAudioClip(GenericAudioClip.upgrade_building);
    }
}
