namespace Hollowmere.World;

/// <summary>Owns the track network of a scene, made of all tracks below it, and finds ways over it.</summary>
public sealed class NavigationManagerBehaviour : Behaviour, IChecked
{
    public const string LogTag = "NavigationManager";

    /// <summary>
    /// How many units of distance a metre of track counts. The world is a model: its trains follow the rules of tracks that are several
    /// times as long.
    /// </summary>
    [Wire] float _unitsPerMetre = 6;

    public NavigationPaths Paths { get; private set; } = null!;
    public NavigationPathfinder Pathfinder { get; private set; } = null!;
    public float UnitsPerMetre => _unitsPerMetre;

    protected override void WhenCreated()
    {
        LoadPaths();
        Pathfinder = new(Paths);
    }

    public IEnumerable<Fault> FindFaults() => CreateLayout().FindFaults();

    /// <summary>Returns the layout that consists of the tracks and stops below this object.</summary>
    public TrackLayout CreateLayout()
    {
        var tracks = new List<Track>();
        var stops = new List<IRailPoint>();
        GetAllInChildren(tracks, inactive: true);
        GetAllInChildren(stops, inactive: true);
        return new(tracks, stops, _unitsPerMetre);
    }

    void LoadPaths()
    {
        Paths = CreateLayout().Build();
        if (Paths.PathSegments.Count > 0) Log.Debug("Navigation loaded.", LogTag);
        else Log.Error($"Navigation manager needs tracks (object: {Object.Name}).", LogTag);
    }
}
