namespace Hollowmere.Models.Shop;

public sealed class ContainerContentReceivedData : ICommandData
{
    public List<ContainerContents>? Containers { get; set; }
}

/// <summary>The server has opened containers. The player owns their contents from now on, even before they are shown.</summary>
[BackendCommand("Container:ShowContent")]
public sealed class ContainerContentReceived : BackendCommandBase<GameModelContext, ContainerContentReceivedData>
{
    protected override void Execute(ContainerContentReceivedData data)
    {
        if (data.Containers is not { Count: > 0 } containers) return;
        foreach (var container in containers)
        {
            if (container.Train is { } train) Context.Get<TrainModel>().Add(train, IsNew(train.DefinitionId));
            Context.AddReward(container.Reward, RewardOptions.None);
        }
        Context.Get<ContainerModel>().Add(containers);
    }

    bool IsNew(int trainDefinition)
    {
        var known = new List<TrainData>();
        Context.Get<TrainModel>().GetTrains(known, train => train.DefinitionId == trainDefinition);
        return known.Count == 0;
    }
}
