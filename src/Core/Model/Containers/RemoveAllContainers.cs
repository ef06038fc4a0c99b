namespace Hollowmere.Models.Containers;

public readonly record struct RemoveAllContainersInput : ICommandInputData;

/// <summary>Removes all containers at once, for a player who does not want to see each of them.</summary>
[Command]
public sealed class RemoveAllContainers : CommandBase<GameModelContext, RemoveAllContainersInput>
{
    protected override ICommandOutputData Execute(RemoveAllContainersInput input)
    {
        Context.Get<ContainerModel>().RemoveAll();
        Context.EventAggregator.TriggerAsync(new ContainerEvents.OnContainersClaimed());
        return CommandOutput.Client;
    }
}
