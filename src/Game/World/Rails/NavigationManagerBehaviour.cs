namespace Hollowmere.World;

/// <summary>Owns the track network of a scene, made of all tracks below it, and finds ways over it.</summary>
public sealed class NavigationManagerBehaviour : Behaviour, IChecked
{
    public const string LogTag = "NavigationManager";

    /// <summary>
    /// The number of distance units in a metre of track. Speeds and gaps are in these units. The world is a miniature, so its trains move
    /// as if the tracks were several times as long.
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
