namespace Hollowmere.Models.Logistics;

/// <summary>
/// A track that the player owns. The yield of a run is fixed when it starts, even if other trains are assigned meanwhile.
/// </summary>
public sealed class TrackData
{
    public TrackData(LogisticsTrackDefinition definition)
    {
        Definition = definition;
        Id = definition.Id;
    }

    public TrackData(TrackSessionData data, LogisticsTrackDefinition definition)
    {
        Definition = definition;
        Id = data.Id;
        Amount = data.Amount;
        DispatchedTrains = data.DispatchedTrains;
        CollectableFrom = data.CollectableFrom;
        foreach (var slot in data.Slots) Slots[slot.Slot] = slot.TrainId;
    }

    public int Id { get; }

    /// <summary>The yield of the current run. Like the number of trains, it is 0 if no run is under way or waits to be collected.</summary>
    public int Amount { get; private set; }

    public int DispatchedTrains { get; private set; }

    /// <summary>The end of the latest run.</summary>
    public DateTime CollectableFrom { get; private set; }

    /// <summary>The id of the train in each occupied slot.</summary>
    public OrderedDictionary<int, int> Slots { get; } = [];

    public LogisticsTrackDefinition Definition { get; }

    /// <summary>Returns the id of the train in a slot; 0 if the slot is empty.</summary>
    public int this[int slot] => Slots.GetValueOrDefault(slot);

    public void Dispatch(int trainCount, int amount, DateTime time)
    {
        Amount = amount;
        DispatchedTrains = trainCount;
        CollectableFrom = trainCount != 0 && amount != 0 ? time.AddSeconds(Definition.Duration) : DateTime.MinValue;
    }

    public void SpeedUp(DateTime time) => CollectableFrom = time;
    public void Collect() => (Amount, DispatchedTrains) = (0, 0);
    public bool IsEmpty() => Slots.Count == 0;
    public bool IsDispatched() => DispatchedTrains > 0 && Amount > 0;
    public bool IsCollectable(DateTime time) => IsDispatched() && CollectableFrom <= time;
    public void Assign(int slot, int trainId) => Slots[slot] = trainId;
    public void Unassign(int slot) => Slots.Remove(slot);

    public TrackSessionData Export() => new()
    {
        Id = Id,
        Amount = Amount,
        DispatchedTrains = DispatchedTrains,
        CollectableFrom = CollectableFrom,
        Slots = [.. Slots.OrderBy(slot => slot.Key).Select(slot => new TrackSlotSessionData { Slot = slot.Key, TrainId = slot.Value })]
    };
}
