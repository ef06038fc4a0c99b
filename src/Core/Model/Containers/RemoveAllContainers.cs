namespace Hollowmere.Models.Containers;

public readonly record struct RemoveAllContainersInput : ICommandInputData;

/// <summary>The player takes everything at once instead of watching.</summary>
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
