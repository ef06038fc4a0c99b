namespace Hollowmere.Models.RewardPools;

public static class RewardPoolEvents
{
    /// <summary>A reward holds pools, whose content the server will send.</summary>
    /// <param name="RewardPools">One item for each pool.</param>
    public readonly record struct OnPoolExpected(List<Item> RewardPools) : IEvent;

    public readonly record struct OnPoolReceived(RewardInstance Reward) : IEvent;
    public readonly record struct OnPoolRemoved(int InstanceId) : IEvent;
    public readonly record struct OnAllContainerPoolsRemoved : IEvent;
}
