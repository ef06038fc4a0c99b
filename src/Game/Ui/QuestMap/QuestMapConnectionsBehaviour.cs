namespace Hollowmere.Ui;

/// <summary>
/// Draws the lines between the cards. All ways to the selected place are highlighted; while none is selected, the lines that begin at
/// finished places.
/// </summary>
public sealed class QuestMapConnectionsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<MapConnectionData> _connections = [];

    [Wire] UiRect _edgesParent = null!, _linesParent = null!;
    [Wire] Image _segmentPrefab = null!;
    [Wire] float _edgeWidth, _lineWidth;

    /// <summary>The distance from the middle of a card to the point where a line bends, on both sides.</summary>
    [Wire] float _bendOffset;

    MapData _map = null!;
    SpotData? _selectedSpot;

    public void Init(MapData map) => (_map, _selectedSpot) = (map, null);

    /// <summary>Draws the lines. It is called again when the cards have moved.</summary>
    public void Connect(Func<SpotData, Vector2> middleOf)
    {
        _connections.Clear();
        Context.Pool.ReturnChildren(_segmentPrefab, _edgesParent);
        Context.Pool.ReturnChildren(_segmentPrefab, _linesParent);
        foreach (var start in _map.Spots.Values)
        {
            foreach (var end in start.OutputPins) Connect(start, end, middleOf(start), middleOf(end));
        }
        Paint();
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<MapPresentationEvents.OnMapSpotSelected>(OnSelected);
        RegisterEvent<MapPresentationEvents.OnMapSpotDeselected>(OnDeselected);
    }

    static bool LeadsTo(SpotData spot, SpotData goal) => spot == goal || spot.OutputPins.Any(next => LeadsTo(next, goal));

    void Connect(SpotData start, SpotData end, Vector2 from, Vector2 to)
    {
        var bend = new Vector2(_bendOffset, 0);
        Vector2[] points = from.Y == to.Y ? [from, to] : [from, from + bend, to - bend, to];
        Draw(points, _edgeWidth, _edgesParent);
        _connections.Add(new(start, end, Draw(points, _lineWidth, _linesParent)));
    }

    Image[] Draw(Vector2[] points, float width, UiRect parent) => [.. points.Zip(points.Skip(1), (from, to) =>
    {
        var segment = Context.Pool.Retrieve(_segmentPrefab, parent)!;
        var (rect, way) = (segment.Object.Rect!, to - from);
        (rect.AnchoredPosition, rect.SizeDelta) = ((from + to) / 2, new(way.Length() + width, width));
        (rect.LocalEuler, segment.Color) = (new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))), Color.White);
        return segment;
    })];

    /// <summary>Colours the lines. Where they overlap, the more important one is on top.</summary>
    void Paint()
    {
        foreach (var connection in _connections.OrderBy(StateOf))
        {
            var color = _map.Definition.Presentation?.GetConnectionColor(StateOf(connection)) ?? Color.White;
            foreach (var segment in connection.Segments) (segment.Color, segment.Transform.SiblingIndex) = (color, int.MaxValue);
        }
    }

    MapConnectionState StateOf(MapConnectionData connection)
    {
        if (_selectedSpot != null) return LeadsTo(connection.End, _selectedSpot) ? MapConnectionState.Selected : MapConnectionState.Normal;
        return QuestSpot.Of(connection.Start, Context) is { Progress.IsFinished: true }
            ? MapConnectionState.Visited
            : MapConnectionState.Normal;
    }

    void OnSelected(MapPresentationEvents.OnMapSpotSelected e)
    {
        if (e.MapId != _map.Definition.Id) return;
        _selectedSpot = _map[e.SpotId];
        Paint();
    }

    void OnDeselected(MapPresentationEvents.OnMapSpotDeselected e)
    {
        if (e.MapId != _map.Definition.Id || e.SpotId != _selectedSpot?.Id) return;
        _selectedSpot = null;
        Paint();
    }

    sealed record MapConnectionData(SpotData Start, SpotData End, Image[] Segments);
}
