namespace Hollowmere.Models.Maps;

/// <summary>A map: spots on a grid and the connections between them.</summary>
public sealed class MapData
{
    readonly Dictionary<int, SpotData> _spots = [];
    readonly Dictionary<Int2, SpotData> _spotsByPosition = [];

    public MapData(MapSessionData data, IDefinitions definitions)
    {
        Definition = definitions.Get<MapDefinition>(data.Id);
        foreach (var spot in data.Spots)
        {
            var created = new SpotData(this, spot, definitions.Get<MapSpotDefinition>(spot.SpotId));
            _spots[spot.SpotId] = _spotsByPosition[spot.Position] = created;
            if (created.Definition.Category == SpotCategory.Start) StartSpot = created;
            if (created.Definition.Category == SpotCategory.Finish) FinishSpot = created;
        }

        Size = Measure(data.Spots);
        Connect(data.Spots);
    }

    public MapDefinition Definition { get; }
    public IReadOnlyDictionary<int, SpotData> Spots => _spots;

    /// <summary>The size of the area that the spots cover, in cells. The area need not start at (0, 0).</summary>
    public Int2 Size { get; }

    public SpotData? StartSpot { get; }
    public SpotData? FinishSpot { get; }

    public SpotData? this[int spotId] => _spots.GetValueOrDefault(spotId);
    public SpotData? this[Int2 position] => _spotsByPosition.GetValueOrDefault(position);

    public bool TryGetSpot(int spotId, [NotNullWhen(true)] out SpotData? spot) => _spots.TryGetValue(spotId, out spot);

    public void MarkAsResolved(int spotId) => this[spotId]?.MarkAsResolved();

    public override string ToString() => $"id={Definition.Id}";

    internal MapSessionData Export() => new() { Id = Definition.Id, Spots = [.. _spots.Values.Select(spot => spot.Export())] };

    static Int2 Measure(List<SpotSessionData> spots) => spots.Count == 0
        ? default
        : new Int2(
            spots.Max(spot => spot.Position.X) - spots.Min(spot => spot.Position.X) + 1,
            spots.Max(spot => spot.Position.Y) - spots.Min(spot => spot.Position.Y) + 1);

    void Connect(List<SpotSessionData> spots)
    {
        foreach (var spot in spots)
            foreach (var connection in spot.Connections ?? [])
            {
                if (!TryGetSpot(connection, out var target)) continue;
                _spots[spot.SpotId].AddOutputPin(target);
                target.AddInputPin(_spots[spot.SpotId]);
            }
    }
}
