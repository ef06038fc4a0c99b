namespace Hollowmere.Models.Events;

public readonly record struct ActivateEventCommandInput(int EventId) : ICommandInputData;

/// <summary>Activates an event, which adds its factories and other contents to the game.</summary>
[Command("Event:Activate", SendImmediately = true)]
public sealed class ActivateEventCommand : CommandBase<GameModelContext, ActivateEventCommandInput>
{
    protected override ICommandOutputData? Execute(ActivateEventCommandInput input) => ActivateEvent(Context, input.EventId);

    /// <summary>Activates an event only once, because that pays a reward.</summary>
    public static CommandOutput? ActivateEvent(GameModelContext context, int eventId)
    {
        var events = context.Get<EventModel>();
        if (events.Get(eventId) is not { IsActivated: false, Definition: var definition }) return null;
        AddFactories(context.Get<FactoryModel>(), definition);
        events.ActivateEvent(definition, context.ServerTime);
        if (!events.JoinRequired(eventId)) context.Get<WarehouseModel>().ActivateEvent(eventId);
        context.Get<ContractModel>().Add(definition.ContractListId);
        context.Get<TreasureHuntModel>().Create(definition.TreasureHuntId);
        context.AddReward(definition.ActivationReward, RewardOptions.None);
        return CommandOutput.Server;
    }

    static void AddFactories(FactoryModel factories, EventDefinition definition)
    {
        foreach (int id in definition.FactoryIds) factories.AcquireFactory(id);
    }
}
