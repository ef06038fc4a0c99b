namespace Hollowmere.World;

/// <summary>Runs the logistics tracks. Its marker shows the goods that wait there.</summary>
public sealed class LogisticsCenterBuilding : FeatureBuilding
{
    const string Sprite = "feature/logistics";

    readonly List<TrackData> _tracks = [];

    TrackData? _shown;

    /// <summary>Players may have laid tracks before they built the centre. The goods of these tracks wait at the building site.</summary>
    protected override bool HasMarker => IsUnlocked() || _shown != null;

    protected override void OnClick() => Context.Popups.Open(new LogisticsCenterParameters(_shown?.Id ?? 0));

    protected override void CreateMarker(Transform markerLocation)
    {
        Context.Markers.Remove(markerLocation);
        Context.Markers.Create<SimpleMarker>(markerLocation)?.Init(
            _shown?.Definition.Article!.SpriteId ?? Sprite, IsUnlocked() ? OnBuildingClick : OnClick);       // a site leads to its job
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        var waiting = FindWaiting();
        if (waiting == _shown) return;
        _shown = waiting;
        HandleMarker();
    }

    TrackData? FindWaiting()
    {
        _tracks.Clear();
        Context.GetModel<ILogisticsModel>().Get(_tracks);
        foreach (var track in _tracks)
            if (track.IsCollectable(Context.ServerTime)) return track;
        return null;
    }
}
