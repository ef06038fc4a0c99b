namespace Hollowmere.Presentation;

/// <summary>
/// Shows the player what was drawn for them from reward pools. Draws with containers are opened on the turntable, as are all that arrive
/// while the player is there. The others wait until all of their kind have arrived, and are shown as one pack for each kind.
/// </summary>
public sealed class RewardPoolPresenter : ManagerBase
{
    const double InitialTimeout = 6, TimeoutPerPool = 1, CheckInterval = 0.25;

    /// <summary>
    /// How long to wait for an announced draw before the loading popup is shown, in seconds. Most draws arrive sooner, and the popup would
    /// only flash up.
    /// </summary>
    const double LoadingDelay = 1;

    const float LoadingVeil = 0.5f;

    /// <summary>Announced draws of one kind.</summary>
    readonly record struct ExpectedPoolData(int DefinitionId, int Count, DateTime TimeoutAt);

    readonly List<RewardInstance> _pendingContainerPools = [], _pendingItemPools = [];
    readonly List<ExpectedPoolData> _expectedPools = [];
    int _index;

    /// <summary>The draws for the turntable. Those that are open already stay in the list until the player collects them.</summary>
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
        foreach (var item in e.RewardPools)
            if (Context.Definitions.Find<RewardPoolDefinition>(item.Value)?.Reward.HasItems(ItemCategory.Container) == false)
                Expect(item.Value, Math.Max(1, item.Amount));
        if (_expectedPools.Count == 0) return;
        ScheduleOnce(ShowLoading, LoadingDelay);
        Schedule(TryOpenPool, 0, CheckInterval);
    }

    void Expect(int definitionId, int count)
    {
        var now = Context.ServerTime;
        var before = _expectedPools.Find(one => one.DefinitionId == definitionId);
        _expectedPools.Remove(before);
        _expectedPools.Add(new(definitionId, before.Count + count,
            before.TimeoutAt > now ? before.TimeoutAt.AddSeconds(count * TimeoutPerPool) : now.AddSeconds(InitialTimeout)));
    }

    void OnPoolReceived(RewardPoolEvents.OnPoolReceived e)
    {
        if (e.Reward.Content.HasItems(ItemCategory.Container) || IsAtTurntable)
        {
            _pendingContainerPools.Add(e.Reward);
            Context.Turntable.Invite();
            Context.Turntable.Announce();
            return;
        }
        _pendingItemPools.Add(e.Reward);
        Schedule(TryOpenPool, 0, CheckInterval);
    }

    void ShowLoading()
    {
        if (_expectedPools.Exists(IsAwaited) && Context.Turntable.MayInterrupt)
            Context.Popups.Open(new LoadingPopupParameters(BackgroundAlpha: LoadingVeil));
    }

    /// <summary>Opens the draws of one kind. The next kind waits until the player has looked at this one.</summary>
    void TryOpenPool()
    {
        if (!_expectedPools.Exists(IsAwaited)) Context.Popups.Close<LoadingPopup>();
        int next = _pendingItemPools.Find(pool => !_expectedPools.Exists(one => one.DefinitionId == pool.DefinitionId && IsAwaited(one)))
            .DefinitionId;
        if (next != 0 && Context.Turntable.MayInterrupt) Open(next);
        if (_pendingItemPools.Count > 0 || _expectedPools.Exists(IsAwaited)) return;
        _expectedPools.Clear();
        Unschedule(TryOpenPool);
    }

    bool IsAwaited(ExpectedPoolData expected) => expected.TimeoutAt > Context.ServerTime
        && _pendingItemPools.Count(pool => pool.DefinitionId == expected.DefinitionId) < expected.Count;

    void Open(int definitionId)
    {
        var pools = _pendingItemPools.FindAll(pool => pool.DefinitionId == definitionId);
        _pendingItemPools.RemoveAll(pool => pool.DefinitionId == definitionId);
        _expectedPools.RemoveAll(one => one.DefinitionId == definitionId);
        pools.Select(static pool => pool.Content).DeepMerge(out var content);
        Context.ProcessCommand(new RemovePoolsInput([.. pools.Select(static pool => pool.InstanceId)]));
        if (!content.IsEmpty())
            Context.Popups.Open(new PackReceivedParameters(content) { CustomText = "GUI1533".Translate(), NormalizeReward = false });
    }
}
