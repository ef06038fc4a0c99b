namespace Hollowmere.Ui;

/// <summary>
/// Draws all ways of a map as one mesh, which replaces the graphic of the same object; the edges of the ways have the colour of that
/// graphic. All ways to the selected place are highlighted; while no place is selected, all ways that begin at finished places.
/// </summary>
public sealed class QuestMapConnectionsBehaviour : MeshEffect
{
    readonly List<UiVertex> _edges = [], _vertices = [];
    readonly List<MapConnectionData> _connections = [];

    /// <summary>The ways to each place, by its id.</summary>
    readonly Dictionary<int, List<MapConnectionData>> _nodes = [];

    [Wire] MapConnectionGenerator _connectionGenerator = new();

    PresentationContext? _context;
    MapData? _map;
    int? _selectedSpot;

    /// <summary>Creates the ways anew, for another map or since its cards have moved.</summary>
    public void Init(MapConnectionsParameters parameters, PresentationContext context)
    {
        if (_context == null) Listen(context);
        if (_map != parameters.Map) _selectedSpot = null;
        (_context, _map) = (context, parameters.Map);
        _connectionGenerator.Init(parameters, Object.Rect!);
        _edges.Clear();
        _vertices.Clear();
        _connections.Clear();
        _nodes.Clear();
        foreach (var start in _map.Spots.Values)
            foreach (var end in start.OutputPins) Connect(start, end);
        Redraw();
    }

    public override void Modify(List<UiVertex> vertices)
    {
        CheckConnections();
        vertices.Clear();
        vertices.AddRange(_edges);
        foreach (var connection in _connections)
            for (int i = 0; i < connection.Length; i++)
                vertices.Add(_vertices[connection.StartVertexIndex + i] with { Color = connection.Color });
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (_context != null) Listen(_context);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _context?.EventAggregator.Unregister<MapPresentationEvents.OnMapSpotSelected>(OnMapSpotSelected);
        _context?.EventAggregator.Unregister<MapPresentationEvents.OnMapSpotDeselected>(OnMapSpotDeselected);
    }

    void Listen(PresentationContext context)
    {
        context.EventAggregator.Register<MapPresentationEvents.OnMapSpotSelected>(OnMapSpotSelected);
        context.EventAggregator.Register<MapPresentationEvents.OnMapSpotDeselected>(OnMapSpotDeselected);
    }

    void Connect(SpotData start, SpotData end)
    {
        _connectionGenerator.CreateEdge(start, end, Graphic!.Color, _edges);
        var connection = _connectionGenerator.CreateConnection(start, end, _vertices);
        _connections.Add(connection);
        if (!_nodes.TryGetValue(end.Id, out var inputs)) _nodes[end.Id] = inputs = [];
        inputs.Add(connection);
    }

    void CheckConnections()
    {
        if (_map == null) return;
        var progress = _context!.QuestMap.GetMapProgress(_map.Definition.Id);
        foreach (var connection in _connections)
        {
            bool isVisited = _selectedSpot == null && progress?.GetValueOrDefault(connection.StartSpotId).IsFinished == true;
            connection.SetState(isVisited ? MapConnectionState.Visited : MapConnectionState.Normal, _map.Definition.Presentation);
        }
        if (_selectedSpot is { } selected) HighlightWaysTo(selected);
        _connections.Sort();
    }

    void HighlightWaysTo(int spotId)
    {
        foreach (var connection in _nodes.GetValueOrDefault(spotId) ?? [])
        {
            connection.SetState(MapConnectionState.Selected, _map!.Definition.Presentation);
            HighlightWaysTo(connection.StartSpotId);
        }
    }

    void OnMapSpotSelected(MapPresentationEvents.OnMapSpotSelected e)
    {
        if (e.MapId == _map?.Definition.Id) Select(e.SpotId);
    }

    void OnMapSpotDeselected(MapPresentationEvents.OnMapSpotDeselected e)
    {
        if (e.MapId == _map?.Definition.Id && e.SpotId == _selectedSpot) Select(null);
    }

    void Select(int? spotId)
    {
        _selectedSpot = spotId;
        Redraw();
    }
}
