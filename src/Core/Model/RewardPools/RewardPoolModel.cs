namespace Hollowmere.Models.RewardPools;

/// <summary>Empty: nothing has to be saved, since what was drawn has already been granted.</summary>
public sealed class RewardPoolsSessionData;

/// <summary>A reward that was drawn from a pool.</summary>
public readonly record struct RewardInstance(int InstanceId, int DefinitionId, Reward Content) : IComparable<RewardInstance>
{
    public int CompareTo(RewardInstance other) => InstanceId.CompareTo(other.InstanceId);
}

public interface IRewardPoolModel : IReadOnlyModel
{
    /// <summary>Returns the rewards in the order in which they arrived.</summary>
    IReadOnlyList<RewardInstance> GetRewards();
}

/// <summary>The rewards from pools that have been granted, but not been shown to the player yet.</summary>
[Model("reward_pool")]
public sealed class RewardPoolModel : ModelBase<RewardPoolsSessionData>, IRewardPoolModel
{
    readonly List<RewardInstance> _receivedRewards = [];
    int _lastId;

    protected override void Init(RewardPoolsSessionData? initialData) { }
    public override RewardPoolsSessionData Export() => new();
    public IReadOnlyList<RewardInstance> GetRewards() => _receivedRewards;

    public void Add(int definitionId, Reward content)
    {
        var instance = new RewardInstance(++_lastId, definitionId, content);
        _receivedRewards.Add(instance);
        TriggerEventAsync(new RewardPoolEvents.OnPoolReceived(instance));
    }

    public void Remove(int instanceId)
    {
        if (_receivedRewards.RemoveAll(instance => instance.InstanceId == instanceId) > 0)
            TriggerEventAsync(new RewardPoolEvents.OnPoolRemoved(instanceId));
    }

    /// <summary>Removes all rewards, but raises OnPoolRemoved only for those with containers.</summary>
    public void RemoveAllContainerPools()
    {
        var containers = _receivedRewards.FindAll(instance => instance.Content.HasItems(ItemCategory.Container));
        _receivedRewards.Clear();
        foreach (var instance in containers) TriggerEventAsync(new RewardPoolEvents.OnPoolRemoved(instance.InstanceId));
        TriggerEventAsync(new RewardPoolEvents.OnAllContainerPoolsRemoved());
    }
}

public sealed class PoolUpdatedData : ICommandData
{
    public List<RewardInstance>? Pools { get; set; }
}

[BackendCommand("RewardPool:Content")]
public sealed class PoolUpdated : BackendCommandBase<GameModelContext, PoolUpdatedData>
{
    protected override void Execute(PoolUpdatedData data)
    {
        foreach (var pool in data.Pools ?? [])
        {
            var content = Context.ScaleRewardByPlayerRegion(pool.Content);
            Context.AddReward(content, RewardOptions.None);
            Context.Get<RewardPoolModel>().Add(pool.DefinitionId, content);
        }
    }
}
