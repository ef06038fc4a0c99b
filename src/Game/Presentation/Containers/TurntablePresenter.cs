namespace Hollowmere.Presentation;

/// <summary>The containers that wait for the turntable, in the order in which it opens them. It brings the player there.</summary>
public sealed class TurntablePresenter : ManagerBase
{
    const double Patience = 0.25;

    readonly List<ContainerContents> _pendingContainers = [];

    /// <summary>How many have been dropped, and how many keep their places whatever else arrives.</summary>
    int _index, _settled;

    /// <summary>Also those that are open, until the player collects.</summary>
    public IReadOnlyList<ContainerContents> PendingContainers => _pendingContainers;
    public int UnopenedCount => _pendingContainers.Count - _index;
    public ContainerContents CurrentContainer => _pendingContainers.ElementAtOrDefault(_index - 1);
    public ContainerContents NextContainer => _pendingContainers.ElementAtOrDefault(_index);

    /// <summary>They are the player's already, and still a surprise.</summary>
    public IEnumerable<int> UnseenTrains =>
        _pendingContainers.Skip(_index).Where(static one => one.Train != null).Select(static one => one.Train!.DefinitionId);

    /// <summary>The one that the player sees. Below a shop that was opened from it, another may wait.</summary>
    public TrainRoulettePopup? Roulette =>
        Context.Popups.GetAll().OfType<TrainRoulettePopup>().FirstOrDefault(static one => one.State != PopupState.Hidden);

    public TurntableWorldScreenBehaviour Screen => Context.Screens.GetSpecificScreen<TurntableWorldScreenBehaviour>()!;

    /// <summary>Whether something won may come before what the player looks at: not before other things that he is being shown.</summary>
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

    /// <summary>Whether the player knows that he has such a train.</summary>
    public bool IsKnown(int trainId)
    {
        using var loan = ListPool<TrainData>.Get(out var owned);
        Context.GetModel<ITrainModel>().GetByDefinitionId(owned, trainId);
        return owned.Count > UnseenTrains.Count(unseen => unseen == trainId);
    }

    public void ShowTrain(TrainDefinition definition) => Screen.SwitchToTrain(definition);
    public void SetFullscreen(bool state) => Screen.SetFullscreen(state, instant: false);

    /// <summary>The roulette is about to stop on it: nothing that arrives later gets ahead of it.</summary>
    public ContainerContents HoldNext()
    {
        _settled = _index + 1;
        return NextContainer;
    }

    /// <summary>Opens the roulette as soon as it may. Whoever gave the reward first finishes what he does with his own popup.</summary>
    public void Invite()
    {
        if (Roulette == null) Schedule(TryOpen, Patience, Patience);
    }

    /// <summary>Something has arrived: an open roulette goes on with it, and a closed one comes when the player is free.</summary>
    public void Announce() => ScheduleOnNextTick(Drop);

    void TryOpen()
    {
        if (!MayInterrupt) return;
        Unschedule(TryOpen);
        Context.ScreenNavigator.ToTurntable();
    }

    /// <summary>What a level gives follows its card, before the lessons that the level brings.</summary>
    void Drop()
    {
        if (Roulette is { } roulette) roulette.DropAfterSpin();
        else Context.EnqueueAction(OpenIfWaiting, PopupTurn.AfterFilm);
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

    /// <summary>What has arrived since the player collected is still in the model.</summary>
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
