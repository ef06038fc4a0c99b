namespace Hollowmere.Models.Containers;

public sealed class UpdateContainerData : ICommandData
{
    public ContainerSessionData Container { get; set; } = new();
}

[BackendCommand("Container:Update")]
public sealed class UpdateContainerCommand : BackendCommandBase<GameModelContext, UpdateContainerData>
{
    protected override void Execute(UpdateContainerData data) => Context.Get<ContainerModel>().UpdateContainer(data.Container);
}
