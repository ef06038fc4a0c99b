namespace Hollowmere.Models.Containers;

public readonly record struct RemoveContainerInput(int InstanceId) : ICommandInputData;

/// <summary>Removes a container that has been shown.</summary>
[Command]
public sealed class RemoveContainer : CommandBase<GameModelContext, RemoveContainerInput>
{
    protected override ICommandOutputData Execute(RemoveContainerInput input)
    {
        Context.Get<ContainerModel>().Remove(input.InstanceId);
        return CommandOutput.Client;
    }
}
