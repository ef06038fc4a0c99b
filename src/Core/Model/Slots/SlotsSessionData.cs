namespace Hollowmere.Models.Slots;

public sealed class SlotsSessionData
{
    public List<SlotListSessionData> SlotLists { get; set; } = [];
}

public sealed class SlotListSessionData
{
    public int Id { get; set; }

    /// <summary>The bought slots; those owned from the start are not among them.</summary>
    public List<int>? Slots { get; set; }
}
