namespace Hollowmere.World;

/// <summary>Runs the logistics tracks. Its marker shows the goods that wait there.</summary>
public sealed class LogisticsCenterBuilding : FeatureBuilding
{
    const string Sprite = "feature/logistics";

    readonly List<TrackData> _tracks = [];

    TrackData? _shown;

    protected override void OnClick() => Context.Popups.Open(new LogisticsCenterParameters(_shown?.Id ?? 0));

    protected override void CreateMarker(Transform markerLocation)
    {
        Context.Markers.Remove(markerLocation);
        bool isBuilt = IsUnlocked();
        if (!isBuilt && _shown == null) return;
        // a click on the building site leads to its job, but players may have laid tracks before they built the centre
        Context.Markers.Create<SimpleMarker>(markerLocation)
            ?.Init(_shown?.Definition.Article!.SpriteId ?? Sprite, isBuilt ? OnBuildingClick : OnClick);
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        var waiting = FindWaiting();
        if (waiting == _shown) return;
        _shown = waiting;
        CreateMarker(MarkerLocation);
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
