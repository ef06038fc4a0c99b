namespace Hollowmere.Presentation;

/// <summary>
/// Shows the player what has been drawn for him. Draws with containers, and all that come to the turntable, are opened there; the
/// others wait for those that were announced with them and are shown together.
/// </summary>
public sealed class RewardPoolPresenter : ManagerBase
{
    const double InitialTimeout = 6, TimeoutPerPool = 1, Patience = 0.25;

    readonly List<RewardInstance> _pendingContainerPools = [], _pendingItemPools = [];
    int _index, _expectedCount;
    DateTime _timeoutAt;

    /// <summary>Also those that are open, until the player collects.</summary>
    public IReadOnlyList<RewardInstance> PendingContainerPools => _pendingContainerPools;
    public int UnopenedCount => _pendingContainerPools.Count - _index;
    public RewardInstance CurrentPool => _pendingContainerPools.ElementAtOrDefault(_index - 1);
    public RewardInstance NextPool => _pendingContainerPools.ElementAtOrDefault(_index);

    bool IsAtTurntable => Context.Screens.ActiveBehaviour is { ActiveScreen: ScreenEnum.Turntable };

    public override void Init()
    {
        RegisterEvent<RewardPoolEvents.OnPoolExpected>(OnPoolExpected);
        RegisterEvent<RewardPoolEvents.OnPoolReceived>(OnPoolReceived);
        RegisterEvent<RewardPoolEvents.OnPoolRemoved>(e => _index += NextPool.InstanceId == e.InstanceId ? 1 : 0);
        RegisterEvent<RewardPoolEvents.OnAllContainerPoolsRemoved>(_ =>
        {
            _pendingContainerPools.Clear();
            _index = 0;
        });
    }

    void OnPoolExpected(RewardPoolEvents.OnPoolExpected e)
    {
        if (IsAtTurntable) return;
        int count = e.RewardPools.Where(static item => item.Id == ItemCategory.RewardPool).Sum(static item => Math.Max(1, item.Amount));
        bool isWaiting = _timeoutAt > Context.ServerTime;
        _expectedCount = (isWaiting ? _expectedCount : 0) + count;
        _timeoutAt = isWaiting ? _timeoutAt.AddSeconds(count * TimeoutPerPool) : Context.ServerTime.AddSeconds(InitialTimeout);
    }

    void OnPoolReceived(RewardPoolEvents.OnPoolReceived e)
    {
        _expectedCount = Math.Max(0, _expectedCount - 1);
        if (e.Reward.Content.HasItems(ItemCategory.Container) || IsAtTurntable)
        {
            _pendingContainerPools.Add(e.Reward);
            Context.Turntable.Invite();
            Context.Turntable.Announce();
            return;
        }
        _pendingItemPools.Add(e.Reward);
        Schedule(TryOpenPool, 0, Patience);
    }

    void TryOpenPool()
    {
        if ((_expectedCount > 0 && Context.ServerTime < _timeoutAt) || !Context.Turntable.MayInterrupt) return;
        Unschedule(TryOpenPool);
        _pendingItemPools.Select(static pool => pool.Content).DeepMerge(out var content);
        Context.ProcessCommand(new RemovePoolsInput([.. _pendingItemPools.Select(static pool => pool.InstanceId)]));
        _pendingItemPools.Clear();
        if (!content.IsEmpty()) Context.Popups.Open(new RewardReceivedParameters("GUI1533".Translate(), content));
    }
}
