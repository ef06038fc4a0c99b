namespace Hollowmere.Ui;

/// <summary>
/// Takes a container through the roulette: the strip stops at what it holds, then the container drops, opens and is collected.
/// </summary>
public abstract partial class TrainRouletteStrategy : IDisposable
{
    /// <summary>How long the server may take before the player may leave, in seconds.</summary>
    const double GiveUpDelay = 8;

    /// <summary>Whether the player has skipped the spin, so that the opening is sped up too.</summary>
    bool _isHurried;

    /// <summary>Whether something is being opened: from the spin until the player collects.</summary>
    public bool IsOpening { get; private set; }

    protected PresentationContext Context { get; private set; } = null!;
    protected TrainRouletteReferences References { get; private set; } = null!;

    protected ITrainModel TrainModel => Context.GetModel<ITrainModel>();
    protected IContainerModel ContainerModel => Context.GetModel<IContainerModel>();
    protected TurntablePresenter Turntable => Context.Turntable;
    protected RewardPoolPresenter RewardPool => Context.RewardPools;
    protected int UnopenedCount => Turntable.UnopenedCount + RewardPool.UnopenedCount;
    TurntablePrefabBehaviour TurntableBehaviour => Turntable.Screen.Turntable;

    /// <summary>Prepares the roulette. Called again for each further purchase.</summary>
    public virtual void Init(PresentationContext context, TrainRouletteReferences references)
    {
        (Context, References, IsOpening) = (context, references, false);
        references.QuickSpinButton.SetOnClickListener(OnQuickSpinClicked);
        references.HurryButton.SetOnClickListener(Hurry);
        InitUI();
    }

    public virtual void SendTrackingEvent() { }

    /// <summary>Called when the player has collected everything that was opened.</summary>
    public abstract void OnCollectButtonClicked();

    /// <summary>Clears the roulette. What was opened counts as seen, even if the player leaves without collecting.</summary>
    public virtual void Dispose()
    {
        ResetUI();
        References.DisableRoulettes();
        if (IsOpening && UnopenedCount == 0) RemoveAll(Context);
        if (Context.Screens.ActiveBehaviour.Alive()) TurntableBehaviour.SwitchToEmpty();
        GC.SuppressFinalize(this);
    }

    /// <summary>Opens the next container or, if there is none, the next reward pool.</summary>
    public void OpenNext()
    {
        if (UnopenedCount < 1) return;
        (IsOpening, _isHurried) = (true, false);
        ResetUI();
        TurntableBehaviour.SwitchToEmpty();
        TurntableBehaviour.TurntableCamera.ZoomOut();
        if (Turntable.UnopenedCount > 0) DropContainerAfterSpin();
        else DropRewardPoolAfterSpin();
    }

    /// <summary>Removes all containers and pools from the turntable, opened or not.</summary>
    public static void RemoveAll(PresentationContext context)
    {
        context.ProcessCommand(new RemoveAllContainersInput());
        context.ProcessCommand(new RemoveAllContainerPoolsInput());
    }

    /// <summary>Hides the offer, and lets the strip spin until the server says what the container holds.</summary>
    protected void HidePanels()
    {
        ResetUI();
        TurntableBehaviour.SwitchToEmpty();
        References.Roulette.StartShuffleAnimation();
        References.LoadingPanel.ShowAfterDelay();
        Context.Scheduler!.ScheduleOnce(ShowCloseButton, GiveUpDelay);
    }

    protected void ShowCloseButton() => References.CloseButton.SetActive(true);

    /// <summary>Shows the rewards on the endless strip, or on that with two ends if each can be won only once.</summary>
    protected void Show(RouletteParameters rewards)
    {
        References.TrainRoulettePanel.SetActive(rewards.RemainingRewards == null);
        References.LuckyRoulettePanel.SetActive(rewards.RemainingRewards != null);
        References.SlideRoulettes(isOpenAnim: true);
        References.Roulette.Init(rewards);
    }

    /// <param name="droppable">A container or a reward pool.</param>
    protected RouletteParameters RewardsOf(Item droppable) =>
        (droppable.Id == ItemCategory.Container ? RewardsOfContainer(droppable.Value) : RewardsOfPool(droppable))
        with { Droppable = droppable };

    protected int GetRegionFromContainer(ContainerDefinition? container) =>
        container is { HasRegionTrains: true } ? container.TrainRegions[0] : Context.GetModel<IPlayerModel>().Region?.Ordering ?? 1;

    void InitUI()
    {
        ResetUI();
        TurntableBehaviour.SetContainerUI(References.ContainerUI!);
        TurntableBehaviour.SwitchToEmpty();
        TurntableBehaviour.TurntableCamera.SnapOut();
    }

    void ResetUI()
    {
        References.HideAll();
        HideContainerList();
        HideLoadingPanel();
        HideCloseButton();
    }

    RouletteParameters RewardsOfContainer(int containerId)
    {
        var container = Context.Definitions.Get<ContainerDefinition>(containerId);
        var rewards = container.GetPrizes(Context);
        bool isLucky = container.ContainerType.VisualType == ContainerVisualType.LUCKY;
        var remaining = ContainerModel.GetRemainingTrains(containerId).Concat(Turntable.UnseenTrains);
        return new(
            rewards, isLucky || container.HasUniqueTrain ? [.. remaining.Select(ContainerPrizes.TrainItem)] : null,
            GetRegionFromContainer(container), container.ContainerType.AssetName, container.Power);
    }

    RouletteParameters RewardsOfPool(Item pool) => new(
        new Reward([pool]).GetPossiblePoolRewards(Context.GameModel), null, GetRegionFromContainer(null),
        Context.Definitions.Get<RewardPoolDefinition>(pool.Value).AssetName, 0);

    void DropContainerAfterSpin()
    {
        var container = Turntable.HoldNext();
        References.ContainerList.Show();
        var prize = container.Train is { } train ? ContainerPrizes.TrainItem(train.DefinitionId) : container.Reward.FirstOrDefault();
        Spin(new Item(ItemCategory.Container, container.ContainerId, 1, 0), prize, TurntableBehaviour.SwitchToNextContainer);
    }

    void DropRewardPoolAfterSpin()
    {
        var pool = RewardPool.NextPool;
        Spin(
            new Item(ItemCategory.RewardPool, pool.DefinitionId, 1, 0), pool.Content.FirstOrDefault(), TurntableBehaviour.SwitchToNextRewardPool);
    }

    /// <summary>Spins to the prize, then drops the container. If there was nothing to choose from, the strip doesn't spin.</summary>
    void Spin(Item droppable, Item prize, Action drop)
    {
        void Drop()
        {
            References.HideQuickSpin();
            drop();
            References.HurryButton.SetActive(true);
            if (_isHurried) Hurry();
        }
        var rewards = RewardsOf(droppable);
        if (rewards.CanStopAt(prize))
        {
            Show(rewards);
            References.Roulette.StopAllAndSelectItem(prize, Drop);
            return;
        }
        References.SlideRoulettes(isOpenAnim: false);
        Drop();
    }

    void OnQuickSpinClicked()
    {
        References.HideQuickSpin();
        _isHurried = true;
        References.Roulette.Stop();
    }

    void Hurry()
    {
        References.HurryButton.SetActive(false);
        TurntableBehaviour.SpeedUp();
    }
}
