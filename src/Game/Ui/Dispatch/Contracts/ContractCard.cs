namespace Hollowmere.Ui;

/// <summary>
/// Shows one slot of a contract list and keeps it up to date. The template decides what is shown: each module handles one area.
/// </summary>
public sealed class ContractCard : RefreshingView, IVirtualLayoutElement<ContractId>, IPoolable, ISubjectCard
{
    const string WasContractShown = "was_contract_shown";

    readonly List<ContractCardModule> _modules = [];

    [Wire, Plays("FadeIn FadeOut", Reports = "OnFadedOut")] MotionGraph? _fade;

    bool _isBound;
    DateTime _initScheduledAt;

    /// <summary>Whether the card is fading out. What follows in the slot is shown only after that.</summary>
    bool _isFadingOut;

    public ContractId ContractId { get; private set; }

    /// <summary>Whether the card is showing how the reward doubles. The player has already received the reward by then.</summary>
    public bool IsDoubling { get; private set; }

    /// <summary>The contract in the slot; null for a slot that the player does not have.</summary>
    public ContractData? Contract { get; private set; }
    public JobContractData? JobContract { get; private set; }
    public ContractSlotDefinition SlotDefinition { get; private set; } = null!;
    public ContractPresentationDefinition VisualDefinition => SlotDefinition.ContractList.PresentationData;

    /// <summary>
    /// What can be done with the contract. It is None if the player doesn't have the slot, and while the slot waits for its next contract.
    /// </summary>
    public ContractState State { get; private set; }
    public Component Component => this;
    public Subject? Subject => _modules.OfType<ContractCardHeaderModule>().FirstOrDefault()?.Subject;

    public bool IsHandled(ContractId data) => true;

    /// <summary>Shows a slot. Its contract is activated when the player first sees it.</summary>
    public void Init(ContractId contractId)
    {
        if (_isFadingOut && contractId == ContractId) return;            // OnFadedOut shows what follows
        var contracts = Context.GetModel<IContractModel>();
        (ContractId, _isBound) = (contractId, true);
        SlotDefinition = ContractSlotDefinition.Find(Context.Definitions, contractId)!;
        Contract = contracts.TryGet(contractId, out var contract) ? contract : null;
        JobContract = contracts.TryGetJob(contractId, out var job) ? job : null;
        if (Contract?.CanActivate(Context.ServerTime) == true)
            Context.ProcessCommand(new ActivateContractInput(contractId.ListId, contractId.SlotId));
        State = StateOf(Contract);
        _initScheduledAt = DateTime.MaxValue;
        RefreshAt(null);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(this);
        FadeInIfNew();
    }

    /// <summary>
    /// Refreshes the card at a server time. If several times are set, only the earliest counts: the refreshed modules set the next one.
    /// </summary>
    public void ScheduleInit(DateTime scheduleAt)
    {
        if (scheduleAt < Context.ServerTime || scheduleAt > _initScheduledAt) return;
        _initScheduledAt = scheduleAt;
        RefreshAt(scheduleAt);
    }

    /// <summary>
    /// Fades the card out with its contract, and lets the reward fly to the counters. The flight begins on the next tick, since a popup
    /// that closes together with the contract hides the counters until then.
    /// </summary>
    public void AnimateRewards()
    {
        Context.ItemAnimator.Expect();
        ScheduleOnNextTick(() => _modules.ForEach(static module => module.OnCollected()));
        (_isFadingOut, IsDoubling) = (_fade != null, false);
        _fade.StopAndSendEventSafe("FadeOut");
    }

    /// <summary>
    /// Shows the doubled reward for a moment before it flies to the counters. The contract already ends during that moment.
    /// </summary>
    public void DoubleRewards()
    {
        _modules.ForEach(static module => module.OnDoubleRewards());
        _isFadingOut = IsDoubling = true;
        TriggerEventAsync(new ItemAnimationEvents.OnDelayedStartExpected(Contract!.Reward.Items ?? []));
        Context.ItemAnimator.Expect(RewardArticlesBehaviour.DoublingTime);
        ScheduleOnce(AnimateRewards, RewardArticlesBehaviour.DoublingTime);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        _isBound = _isFadingOut = IsDoubling = false;
        Unschedule(AnimateRewards);
        RefreshAt(null);
        foreach (var module in _modules) module.OnReturnToPool();
    }

    protected override void WhenCreated()
    {
        RefreshOn<WarehouseEvents.OnArticleChanged>();
        RefreshOn<ContractEvents.IContractEvent>(e => e.ContractId == ContractId);
        RefreshOn<ContractEvents.OnContractListUpdated>(e => e.ContractListId == ContractId.ListId);
        RefreshOn<UnlockedContentEvents.OnUnlockClaimed>();
        RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
        _fade.SetListenerSafe("OnFadedOut", OnFadedOut);
    }

    protected override void Refresh()
    {
        if (_isBound) Init(ContractId);
    }

    void OnFadedOut()
    {
        _isFadingOut = false;
        Refresh();
        _fade!.StopAndSendEvent("FadeIn");
    }

    /// <summary>
    /// Returns the state to show. A contract whose waiting time was just skipped can be used from this very moment, in which
    /// <see cref="ContractData.GetCurrentState"/> still reports the waiting time.
    /// </summary>
    ContractState StateOf(ContractData? contract)
    {
        if (contract == null || contract.IsAway()) return ContractState.None;
        var state = contract.GetCurrentState(Context.GameModel);
        if (state == ContractState.LevelLocked) return state;
        if (!contract.IsUsable(Context.ServerTime)) return ContractState.AcceptCooldown;
        if (state != ContractState.AcceptCooldown) return state;
        return Context.GetModel<IContractModel>().IsAcceptable(ContractId) ? ContractState.Acceptable : ContractState.NotAcceptable;
    }

    void FadeInIfNew()
    {
        string key = $"{WasContractShown}_{ContractId.ListId}_{ContractId.SlotId}";
        if (Contract?.UsableFrom is not { } usableFrom || Context.Storage.Load(key, DateTime.MaxValue) == usableFrom) return;
        Context.Storage.Save(key, usableFrom);
        _fade.StopAndSendEventSafe("FadeIn");
    }
}

/// <summary>One area of a contract card, which is only visible in the states that concern it.</summary>
public abstract class ContractCardModule : OrvelKestraBehavior<PresentationContext>
{
    protected ContractCard Container { get; private set; } = null!;
    protected ContractData Contract => Container.Contract!;
    protected ContractState State => Container.State;
    protected ContractListDefinition List => Container.SlotDefinition.ContractList;
    protected int ListId => Container.ContractId.ListId;
    protected int Slot => Container.ContractId.SlotId;

    /// <summary>Whether the contract is present and waits for its goods.</summary>
    protected bool IsOffered =>
        State is ContractState.NotAcceptable or ContractState.Acceptable or ContractState.NotReservable or ContractState.Reservable;

    protected virtual bool IsVisible => true;

    public void Init(ContractCard container)
    {
        Container = container;
        Object.Active = IsVisible;
        if (Object.Active) OnInit();
        else OnReturnToPool();
    }

    public virtual void OnReturnToPool() { }
    public virtual void OnDoubleRewards() { }
    public virtual void OnCollected() { }

    protected abstract void OnInit();
}
