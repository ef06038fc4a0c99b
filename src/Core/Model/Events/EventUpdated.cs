namespace Hollowmere.Models.Events;

public sealed class EventUpdatedData : ICommandData
{
    public int EventId { get; set; }
    public string? MarketId { get; set; }
}

[BackendCommand("Event:Update")]
public sealed class EventUpdated : BackendCommandBase<GameModelContext, EventUpdatedData>
{
    protected override void Execute(EventUpdatedData data) => Context.Get<EventModel>().Get(data.EventId)?.MarketId = data.MarketId;
}
