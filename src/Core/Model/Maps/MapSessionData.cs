namespace Hollowmere.Models.Maps;

public sealed class MapsSessionData
{
    public List<MapSessionData>? Maps { get; set; }
}

public sealed class MapSessionData
{
    public string Id { get; set; } = "";
    public List<SpotSessionData> Spots { get; set; } = [];
}

public sealed class SpotSessionData
{
    public int SpotId { get; set; }
    public Int2 Position { get; set; }

    /// <summary>The spots to which this one leads.</summary>
    public List<int>? Connections { get; set; }

    public SpotContentEnvelope? Content { get; set; }
    public bool IsResolved { get; set; }

    public override string ToString() => $"id={SpotId} connections={Connections?.Count ?? 0}";
}
