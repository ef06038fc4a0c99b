namespace Hollowmere.Models.Events;

public sealed class EventAddedData : ICommandData
{
    public EventSessionData Event { get; set; } = new();
}

[BackendCommand("Event:New")]
public sealed class EventAdded : BackendCommandBase<GameModelContext, EventAddedData>
{
    protected override void Execute(EventAddedData data) => Context.Get<EventModel>().Add(data.Event, generateMappings: true);
}
