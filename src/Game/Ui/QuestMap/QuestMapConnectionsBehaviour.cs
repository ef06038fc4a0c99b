namespace Hollowmere.Ui;

/// <summary>The way from one place of a map to the next.</summary>
/// <param name="Points">Its ends and bends.</param>
public readonly record struct MapConnectionData(SpotData Start, SpotData End, Vector2[] Points);

/// <summary>
/// Draws all ways of a map as one mesh, in place of its graphic. All ways to the selected place are highlighted; while none is selected,
/// those that begin at finished places.
/// </summary>
public sealed class QuestMapConnectionsBehaviour : MeshEffect
{
    readonly UiMesh _segment = new();

    [Wire] float _lineWidth;

    /// <summary>Whether the ways have the colours of their states. Otherwise they have the colour of the graphic.</summary>
    [Wire] bool _showsStates;

    IReadOnlyList<MapConnectionData> _connections = [];
    Func<MapConnectionData, MapConnectionState> _stateOf = null!;

    /// <summary>Redraws the ways, also if only their states have changed.</summary>
    public void Init(IReadOnlyList<MapConnectionData> connections, Func<MapConnectionData, MapConnectionState> stateOf)
    {
        (_connections, _stateOf) = (connections, stateOf);
        Redraw();
    }

    /// <summary>Where ways overlap, the more important one is on top.</summary>
    public override void Modify(List<UiVertex> vertices)
    {
        vertices.Clear();
        foreach (var connection in _connections.OrderBy(_stateOf))
        {
            var color = _showsStates
                ? connection.Start.Map.Definition.Presentation?.GetConnectionColor(_stateOf(connection)) ?? Color.White
                : Graphic!.Color;
            for (int i = 1; i < connection.Points.Length; i++) Draw(connection.Points[i - 1], connection.Points[i], color, vertices);
        }
    }

    /// <summary>Adds a straight line with round ends.</summary>
    void Draw(Vector2 from, Vector2 to, Color color, List<UiVertex> vertices)
    {
        var way = to - from;
        var size = new Vector2(way.Length() + _lineWidth, _lineWidth);
        var place = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation((from + to) / 2);
        _segment.Vertices.Clear();
        _segment.Box(new(-size / 2, size), _lineWidth / 2, color, color);
        foreach (var vertex in _segment.Vertices) vertices.Add(vertex with { Position = Vector2.Transform(vertex.Position, place) });
    }
}
