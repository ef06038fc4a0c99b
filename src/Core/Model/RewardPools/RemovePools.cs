namespace Hollowmere.Models.RewardPools;

public readonly record struct RemovePoolInput(int InstanceId) : ICommandInputData;

/// <summary>Removes a pool's reward after the player has seen it.</summary>
[Command]
public sealed class RemovePool : CommandBase<GameModelContext, RemovePoolInput>
{
    protected override ICommandOutputData Execute(RemovePoolInput input)
    {
        Context.Get<RewardPoolModel>().Remove(input.InstanceId);
        return CommandOutput.Client;
    }
}

public readonly record struct RemovePoolsInput(IReadOnlyList<int> InstanceIds) : ICommandInputData;

[Command]
public sealed class RemovePools : CommandBase<GameModelContext, RemovePoolsInput>
{
    protected override ICommandOutputData Execute(RemovePoolsInput input)
    {
        foreach (int id in input.InstanceIds) Context.Get<RewardPoolModel>().Remove(id);
        return CommandOutput.Client;
    }
}

public readonly record struct RemoveAllContainerPoolsInput : ICommandInputData;

[Command]
public sealed class RemoveAllPools : CommandBase<GameModelContext, RemoveAllContainerPoolsInput>
{
    protected override ICommandOutputData Execute(RemoveAllContainerPoolsInput input)
    {
        Context.Get<RewardPoolModel>().RemoveAllContainerPools();
        return CommandOutput.Client;
    }
}
