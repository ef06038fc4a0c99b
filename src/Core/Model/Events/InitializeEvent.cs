namespace Hollowmere.Models.Events;

public readonly record struct InitializeEventInput(int EventId) : ICommandInputData;

/// <summary>Prepares an event shortly before it begins. The server responds with what the event needs, such as its market.</summary>
[Command("Event:Initialize", SendImmediately = true)]
public sealed class InitializeEvent : CommandBase<GameModelContext, InitializeEventInput>
{
    protected override ICommandOutputData? Execute(InitializeEventInput input)
    {
        if (Context.Get<EventModel>().Get(input.EventId) is not { } data) return null;
        data.Initialize(Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new EventEvents.OnEventInitialized(data.Id));
        return CommandOutput.Server;
    }
}
