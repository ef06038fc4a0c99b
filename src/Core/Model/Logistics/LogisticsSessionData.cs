namespace Hollowmere.Models.Logistics;

public sealed class LogisticsSessionData
{
    public List<TrackSessionData> Tracks { get; set; } = [];
}

public sealed class TrackSessionData
{
    public int Id { get; set; }
    public int Amount { get; set; }
    public int DispatchedTrains { get; set; }
    public DateTime CollectableFrom { get; set; }
    public List<TrackSlotSessionData> Slots { get; set; } = [];
}

public sealed class TrackSlotSessionData
{
    public int Slot { get; set; }
    public int TrainId { get; set; }
}
