namespace Hollowmere.Models.Communities;

public readonly record struct ActivateEventForTeamCommandInput(int EventId, int CommunityId, int CommunityTeamId) : ICommandInputData;

/// <summary>Adds the player to a team, which is possible only once, and starts the event for them.</summary>
[Command("Event:ActivateForTeam", SendImmediately = true)]
public sealed class ActivateEventForTeamCommand : CommandBase<GameModelContext, ActivateEventForTeamCommandInput>
{
    protected override ICommandOutputData? Execute(ActivateEventForTeamCommandInput input)
    {
        var events = Context.Get<EventModel>();
        if (!events.JoinRequired(input.EventId) || events.Get(input.EventId)!.Definition.CommunityId != input.CommunityId
            || Context.Definitions.Get<CommunityDefinition>(input.CommunityId).FindTeam(input.CommunityTeamId) is null) return null;
        Context.Get<CommunityModel>().RegisterPlayerToCommunityTeam(input.CommunityId, input.CommunityTeamId);
        Context.Get<WarehouseModel>().ActivateEvent(input.EventId);
        ActivateEventCommand.ActivateEvent(Context, input.EventId);
        return CommandOutput.Server;
    }
}
