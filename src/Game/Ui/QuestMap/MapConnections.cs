namespace Hollowmere.Ui;

/// <summary>Where the cards of a map stand, in canvas units: the first one from the upper left corner, and the gaps between them.</summary>
public readonly record struct MapConnectionsParameters(Vector2 Padding, Vector2 Spacing, Vector2 SpotSize, MapData Map);

/// <summary>The way from one place of a map to the next. More important ways are drawn later, and so on top.</summary>
/// <param name="startVertexIndex">The first of its vertices.</param>
/// <param name="length">The number of its vertices.</param>
public sealed class MapConnectionData(int startSpotId, int startVertexIndex, int length) : IComparable<MapConnectionData>
{
    public int StartSpotId { get; } = startSpotId;
    public int StartVertexIndex { get; } = startVertexIndex;
    public int Length { get; } = length;
    public Color Color { get; private set; } = Color.White;
    public MapConnectionState State { get; private set; }

    public void SetState(MapConnectionState state, MapPresentationDefinition? presentation)
    {
        if (state == State) return;
        (State, Color) = (state, presentation?.GetConnectionColor(state) ?? Color.White);
    }

    public int CompareTo(MapConnectionData? other) => State.CompareTo(other?.State ?? MapConnectionState.Inactive);
}

/// <summary>Creates the vertices of the ways between the cards of a map.</summary>
[Wire]
public sealed class MapConnectionGenerator
{
    readonly UiMesh _segment = new();
    MapConnectionsParameters _parameters;
    Vector2 _origin;

    /// <summary>
    /// For a way to another row: the horizontal distance from the card to the first bend, and from there to the second bend, which lies in
    /// the other row.
    /// </summary>
    [Wire] float _verticalSegmentOffset, _verticalSegmentWidth;
    [Wire] float _lineWidth;

    /// <summary>The width of a way with its edges, which are drawn below all ways.</summary>
    [Wire] float _edgeWidth;

    /// <param name="imageTransform">The rectangle that the cards fill.</param>
    public void Init(MapConnectionsParameters parameters, UiRect imageTransform)
    {
        var rect = imageTransform.Rect;
        (_parameters, _origin) = (parameters, new Vector2(rect.Min.X, rect.Max.Y) + parameters.Padding * new Vector2(1, -1));
    }

    /// <summary>Adds the vertices of a way.</summary>
    public MapConnectionData CreateConnection(SpotData start, SpotData end, List<UiVertex> vertices)
    {
        int first = vertices.Count;
        CreateLine(start, end, _lineWidth, Color.White, vertices);
        return new(start.Id, first, vertices.Count - first);
    }

    public void CreateEdge(SpotData start, SpotData end, Color color, List<UiVertex> vertices) =>
        CreateLine(start, end, _edgeWidth, color, vertices);

    void CreateLine(SpotData start, SpotData end, float width, Color color, List<UiVertex> vertices)
    {
        using var loan = ListPool<Vector2>.Get(out var positions);
        CalculateLinePositions(start.Position, end.Position, positions);
        for (int i = 1; i < positions.Count; i++) CreateLineSegmentVertices(positions[i - 1], positions[i], width, color, vertices);
    }

    /// <summary>Finds the ends and bends of the way from the right edge of one card to the left edge of another.</summary>
    void CalculateLinePositions(Int2 start, Int2 end, List<Vector2> positions)
    {
        Vector2 from = MiddleLeftOf(start) + new Vector2(_parameters.SpotSize.X, 0), to = MiddleLeftOf(end);
        positions.Add(from);
        if (start.Y != end.Y)
        {
            positions.Add(from + new Vector2(_verticalSegmentOffset, 0));
            positions.Add(new(from.X + _verticalSegmentOffset + _verticalSegmentWidth, to.Y));
        }
        positions.Add(to);
    }

    Vector2 MiddleLeftOf(Int2 position)
    {
        var size = _parameters.SpotSize;
        return _origin + ((size + _parameters.Spacing) * new Vector2(position.X, position.Y) + new Vector2(0, size.Y / 2)) * new Vector2(1, -1);
    }

    /// <summary>Adds a straight line with round ends.</summary>
    void CreateLineSegmentVertices(Vector2 start, Vector2 end, float width, Color color, List<UiVertex> vertices)
    {
        var way = end - start;
        var size = new Vector2(way.Length() + width, width);
        var place = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation((start + end) / 2);
        _segment.Vertices.Clear();
        _segment.Box(new(-size / 2, size), width / 2, color, color);
        foreach (var vertex in _segment.Vertices) vertices.Add(vertex with { Position = Vector2.Transform(vertex.Position, place) });
    }
}
