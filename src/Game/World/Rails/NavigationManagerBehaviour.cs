namespace Hollowmere.World;

/// <summary>Owns the track network of a scene, made of all tracks below it, and finds ways over it.</summary>
public sealed class NavigationManagerBehaviour : Behaviour
{
    public const string LogTag = "NavigationManager";

    /// <summary>The world is a model: its trains run by the rules of tracks several times as long.</summary>
    [Wire] float _unitsPerMetre = 6;

    public NavigationPaths Paths { get; private set; } = null!;
    public NavigationPathfinder Pathfinder { get; private set; } = null!;
    public float UnitsPerMetre => _unitsPerMetre;

    protected override void WhenCreated()
    {
        LoadPaths();
        Pathfinder = new(Paths);
    }

    void LoadPaths()
    {
        var tracks = new List<Track>();
        var stops = new List<IRailPoint>();
        GetAllInChildren(tracks, inactive: true);
        GetAllInChildren(stops, inactive: true);
        Paths = new TrackLayout(tracks, stops, _unitsPerMetre).Build();
        if (tracks.Count > 0) Log.Debug("Navigation loaded.", LogTag);
        else Log.Error($"Navigation manager needs tracks (object: {Object.Name}).", LogTag);
    }
}
