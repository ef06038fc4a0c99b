namespace Hollowmere.Models.Containers;

/// <summary>The contents of an opened container. The player already owns them, so they only have to be shown.</summary>
public struct ContainerContents
{
    public ContainerContents(int containerId, TrainSessionData? train, IEnumerable<Article> articles)
    {
        ContainerId = containerId;
        Train = train;
        Reward = new Reward(articles);
    }

    /// <summary>Unique within one run of the game.</summary>
    public int InstanceId { get; set; }

    public int ContainerId { get; set; }
    public TrainSessionData? Train { get; set; }

    /// <summary>What the container holds besides the train.</summary>
    public Reward Reward { get; set; }

    public void SetInstanceId(int instanceId) => InstanceId = instanceId;
}
