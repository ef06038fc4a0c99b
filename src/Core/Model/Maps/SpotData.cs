namespace Hollowmere.Models.Maps;

/// <summary>A spot of a map. Spots are equal if they have the same position.</summary>
public sealed class SpotData(MapData map, SpotSessionData data, MapSpotDefinition definition) : IEquatable<SpotData>
{
    readonly HashSet<SpotData> _inputPins = [];
    readonly HashSet<SpotData> _outputPins = [];
    readonly SpotContentEnvelope? _content = data.Content;

    public MapData Map { get; } = map;
    public Int2 Position { get; } = data.Position;
    public MapSpotDefinition Definition { get; } = definition;

    /// <summary>The spots that lead here.</summary>
    public IReadOnlySet<SpotData> InputPins => _inputPins;

    /// <summary>The spots to which this one leads.</summary>
    public IReadOnlySet<SpotData> OutputPins => _outputPins;

    public SpotContent? Content => _content?.Content;
    public bool IsResolved { get; private set; } = data.IsResolved;

    public int Id => Definition.Id;

    public bool HasInboundConnection(int spotId) => _inputPins.Any(spot => spot.Id == spotId);
    public bool HasOutboundConnection(int spotId) => _outputPins.Any(spot => spot.Id == spotId);

    /// <summary>Whether the other spot can be reached from here, at once or by way of others.</summary>
    public bool LeadsTo(SpotData other) => _outputPins.Any(next => next.Equals(other) || next.LeadsTo(other));

    public void AddInputPin(SpotData spot) => _inputPins.Add(spot);
    public void AddOutputPin(SpotData spot) => _outputPins.Add(spot);
    public void MarkAsResolved() => IsResolved = true;

    public bool Equals(SpotData? other) => other is not null && Position == other.Position;
    public override bool Equals(object? obj) => Equals(obj as SpotData);
    public override int GetHashCode() => Position.X ^ (Position.Y << 2);

    public override string ToString() =>
        $"id={Id} position=<{Position.X}, {Position.Y}> inputs={_inputPins.Count} outputs={_outputPins.Count}";

    internal SpotSessionData Export() => new()
    {
        SpotId = Id,
        Position = Position,
        Connections = [.. _outputPins.Select(spot => spot.Id)],
        Content = _content,
        IsResolved = IsResolved,
    };
}
