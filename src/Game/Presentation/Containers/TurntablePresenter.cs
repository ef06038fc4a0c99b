namespace Hollowmere.Presentation;

/// <summary>
/// Keeps the containers that wait for the turntable, in the order in which they are opened there, and brings the player to it.
/// </summary>
public sealed class TurntablePresenter : ManagerBase
{
    const double CheckInterval = 0.25;

    readonly List<ContainerContents> _pendingContainers = [];

    /// <summary>
    /// The number of opened containers, and the number of containers at the start of the list whose order doesn't change when others
    /// arrive.
    /// </summary>
    int _index, _settled;

    /// <summary>The containers for the turntable. Those that are open already stay in the list until the player collects them.</summary>
    public IReadOnlyList<ContainerContents> PendingContainers => _pendingContainers;
    public int UnopenedCount => _pendingContainers.Count - _index;
    public ContainerContents CurrentContainer => _pendingContainers.ElementAtOrDefault(_index - 1);
    public ContainerContents NextContainer => _pendingContainers.ElementAtOrDefault(_index);

    /// <summary>The trains in containers that are still closed. They already belong to the player, but are still a surprise.</summary>
    public IEnumerable<int> UnseenTrains =>
        _pendingContainers.Skip(_index).Where(static one => one.Train != null).Select(static one => one.Train!.DefinitionId);

    /// <summary>The roulette that the player sees. Another one may be hidden below a shop that was opened from it.</summary>
    public TrainRoulettePopup? Roulette =>
        Context.Popups.GetAll().OfType<TrainRoulettePopup>().FirstOrDefault(static one => one.State != PopupState.Hidden);

    public TurntableWorldScreenBehaviour Screen => Context.Screens.GetSpecificScreen<TurntableWorldScreenBehaviour>()!;

    /// <summary>
    /// Whether something that was won may be shown now. It must not interrupt other things that the player is being shown.
    /// </summary>
    public bool MayInterrupt =>
        Context.Screens.ActiveBehaviour is { ActiveScreen: ScreenEnum.Station or ScreenEnum.LocalMap or ScreenEnum.Turntable }
        && !Context.Screens.IsCurtainShown && !CinematicCamera.IsPlaying && !Context.ItemAnimator.IsUnderWay
        && Context.Popups.Peek() is null or ({ State: PopupState.Open }
            and not (RewardReceivedPopup or PackReceivedPopup or BoostActivatedPopup or LevelUpPopup or DialoguePopup
                or LuckyWheelPopup { IsTurning: true }));

    public override void Init()
    {
        RegisterEvent<ContainerEvents.OnContainerExpected>(_ => Invite());
        RegisterEvent<ContainerEvents.OnContainerReceived>(OnContainerReceived);
        RegisterEvent<ContainerEvents.OnContainersClaimed>(_ => Forget());
        RegisterEvent<ContainerEvents.OnContainerRemoved>(e => _index += NextContainer.InstanceId == e.InstanceId ? 1 : 0);
    }

    /// <summary>Whether the player knows that they have such a train in a region.</summary>
    public bool IsKnown(int trainId, int region)
    {
        using var loan = ListPool<TrainData>.Get(out var owned);
        Context.GetModel<ITrainModel>().GetByDefinitionId(owned, trainId);
        return owned.Exists(
            train => train.Region == region && !_pendingContainers.Skip(_index).Any(one => one.Train?.InstanceId == train.InstanceId));
    }

    public void ShowTrain(TrainDefinition definition) => Screen.SwitchToTrain(definition);
    public void SetFullscreen(bool state) => Screen.SetFullscreen(state, instant: false);

    /// <summary>Returns the container on which the roulette is about to stop. Nothing that arrives later gets ahead of it.</summary>
    public ContainerContents HoldNext()
    {
        _settled = _index + 1;
        return NextContainer;
    }

    /// <summary>
    /// Opens the roulette as soon as possible, but not at once: the code that gave the reward finishes with its own popup first.
    /// </summary>
    public void Invite()
    {
        if (Roulette == null) Schedule(TryOpen, CheckInterval, CheckInterval);
    }

    /// <summary>
    /// To be called when a container or a draw from a reward pool has arrived. An open roulette continues with it; otherwise the roulette
    /// opens when the player is free.
    /// </summary>
    public void Announce() => ScheduleOnNextTick(Drop);

    void TryOpen()
    {
        if (!MayInterrupt) return;
        Unschedule(TryOpen);
        Context.ScreenNavigator.ToTurntable();
    }

    /// <summary>
    /// Continues an open roulette, or queues its opening. When the player reaches a new level, its containers are opened after the popup
    /// about the level, and before the tutorials that the level starts.
    /// </summary>
    void Drop()
    {
        if (Roulette is { } roulette) roulette.DropAfterSpin();
        else Context.EnqueueAction(OpenIfWaiting, PopupOrder.NewTrain);
    }

    void OpenIfWaiting()
    {
        if (UnopenedCount + Context.RewardPools.UnopenedCount > 0) Context.ScreenNavigator.ToTurntable();
    }

    void OnContainerReceived(ContainerEvents.OnContainerReceived e)
    {
        _pendingContainers.AddRange(e.Containers);
        int first = Math.Max(_index, _settled);
        _pendingContainers.Sort(first, _pendingContainers.Count - first, new ContainerComparer(Context));
        Announce();
    }

    /// <summary>Removes the containers that the player has collected. Those that have arrived since are still in the model.</summary>
    void Forget()
    {
        var waiting = Context.GetModel<IContainerModel>().ReceivedContainers;
        _pendingContainers.RemoveAll(one => !waiting.Any(other => other.InstanceId == one.InstanceId));
        (_index, _settled) = (0, 0);
    }
}

/// <summary>Trains come first: new ones before all others, then the rarer ones.</summary>
public sealed class ContainerComparer(PresentationContext context) : IComparer<ContainerContents>
{
    public int Compare(ContainerContents x, ContainerContents y) => Order(x).CompareTo(Order(y));

    (bool, bool, int, int) Order(ContainerContents container) => container.Train is { } train
        ? (false, context.GetModel<ITrainModel>().GetById(train.InstanceId)?.IsNew != true,
            -context.Definitions.Get<TrainDefinition>(train.DefinitionId).RarityId, container.InstanceId)
        : (true, false, container.ContainerId, container.InstanceId);
}

public sealed partial class PresentationContext
{
    public TurntablePresenter Turntable => GetManager<TurntablePresenter>()!;
    public RewardPoolPresenter RewardPools => GetManager<RewardPoolPresenter>()!;
}
