namespace Hollowmere.Ui;

/// <summary>
/// Starts the sequence of its object if all conditions are met. They are checked when the object starts, and whenever the chosen event is
/// raised.
/// </summary>
public sealed class TutorialTriggerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    static readonly TimeSpan LongWait = TimeSpan.FromMinutes(1);

    [Wire] ReferencableEvent _eventType = new(typeof(PopupEvents.OnPopupClosed));
    [Wire] List<string> _completedTutorialSequences = [], _incompleteTutorialSequences = [];

    /// <summary>The lessons of which the player must have completed at least one.</summary>
    [Wire] List<string> _anyCompletedTutorialSequences = [];

    /// <summary>The lowest and the highest level at which the player needs the lesson; 0 for no limit.</summary>
    [Wire] int _levelCondition, _maxLevelCondition;
    [Wire] List<ArticleCondition> _articleConditions = [];
    [Wire] List<int> _trainsObtained = [], _locationsMustExist = [], _questsClaimed = [];

    /// <summary>The places at which an order must wait, and those at which none may.</summary>
    [Wire] List<int> _contractOnLocations = [], _locationsWithoutContract = [];
    [Wire] EventCondition _activeEvent = new();
    [Wire] CompetitionCondition _activeCompetition = new();

    /// <summary>The region that welcomes the player with the lesson, before any other lesson there; 0 for none.</summary>
    [Wire] int _activeRegionId;
    [Wire] string _gameFeature = "";

    /// <summary>Whether the lesson is only for players who haven't chosen trains for a line yet.</summary>
    [Wire] bool _needsUnusedBoard;

    /// <summary>Whether the lesson is only for players who haven't ordered a product yet.</summary>
    [Wire] bool _needsUnusedWorks;

    /// <summary>Whether the lesson is only for players who haven't upgraded a train yet.</summary>
    [Wire] bool _needsNoUpgrade;

    /// <summary>Whether the lesson is only for players who aren't in a guild, and never were.</summary>
    [Wire] bool _needsNoGuild;

    /// <summary>Whether the lesson waits until the player has nothing else to do.</summary>
    [Wire] bool _needsLongWait;

    /// <summary>
    /// The offer of the container that the player opens in the lesson; 0 for none. While they have to wait for the next container, there is
    /// nothing to show.
    /// </summary>
    [Wire] int _containerOffer;

    /// <summary>
    /// The popup in which the lesson takes place. If there is none, the lesson waits until the player looks at the world.
    /// </summary>
    [Wire] ReferencablePopup? _popupCondition;

    /// <summary>The screen on which the lesson takes place or, if it is excluded, the only one on which it doesn't.</summary>
    [Wire] ScreenEnum? _screenCondition;
    [Wire] bool _excludeChosenScreen;

    TutorialSequenceBehaviour Sequence => Get<TutorialSequenceBehaviour>()!;
    int Level => Context.GetModel<IPlayerModel>().Level;

    bool IsOver => Sequence.IsCompleted() || Sequence.IsPostponed
        || Context.Definitions.Find<TutorialStepDefinition>(Sequence.SequenceId) == null;

    bool IsOutgrown => _maxLevelCondition > 0 && Level > _maxLevelCondition;

    bool IsBoardUsed
    {
        get
        {
            using var loan = ListPool<DestinationData>.Get(out var used);
            Context.GetModel<IDestinationModel>().Get(used, static one => one.PreferredTrains is { Count: > 0 });
            return used.Count > 0;
        }
    }

    bool IsAnyTrainUpgraded
    {
        get
        {
            using var loan = ListPool<TrainData>.Get(out var upgraded);
            Context.GetModel<ITrainModel>().GetTrains(upgraded, static train => train.Level > 1);
            return upgraded.Count > 0;
        }
    }

    /// <summary>Whether no train can be sent or unloaded, and none will be back soon.</summary>
    bool IsWaitLong
    {
        get
        {
            var trains = Context.GetModel<ITrainModel>();
            using var loan = ListPool<TrainData>.Get(out var away);
            trains.GetEnRoute(away, ContentCategory.Regular);
            return away.Count > 0 && trains.CountWaitingForUnload(ContentCategory.Regular) == 0
                && (trains.CountDispatchable(ContentCategory.Regular) == 0
                    || trains.AreSlotsFull(ContentCategory.Regular, Context.ServerTime))
                && away.TrueForAll(train => trains.GetRoute(train.InstanceId).ArrivalTime - Context.ServerTime > LongWait);
        }
    }

    bool AreWorksUsed => Context.GetModel<IFactoryModel>().GetFactories().Any(static factory => factory.ProductOrders.Count > 0)
        || Context.GetModel<IAchievementModel>().GetVisibleAchievements(Level)
            .Any(static one => one is { Id: "collect_product", Progress: > 0 });

    bool IsDue => !IsOver && !Context.Tutorial.IsTutorialActive() && IsPlayerReady && !UnmetByPlace().Any();
    bool IsPlayerReady => !UnmetByPlayer().Any();

    /// <summary>Returns the names of the conditions that aren't met, for developers.</summary>
    public string TestConditions() => string.Join(", ", UnmetByPlayer().Concat(UnmetByPlace()));

    bool IsCompleted(string lesson) => Context.Tutorial.IsTutorialSequenceCompleted(lesson);

    IEnumerable<string> UnmetByPlayer()
    {
        if (Level < _levelCondition) yield return "level";
        if (_gameFeature != "" && !Context.HasFeature(_gameFeature)) yield return _gameFeature;
        foreach (string id in _completedTutorialSequences.Where(id => !IsCompleted(id))) yield return id;
        if (_anyCompletedTutorialSequences is not [] && !_anyCompletedTutorialSequences.Exists(IsCompleted))
            yield return $"any of {string.Join(' ', _anyCompletedTutorialSequences)}";
        foreach (string id in _incompleteTutorialSequences.Where(IsCompleted)) yield return $"no {id}";
        if (!_articleConditions.TrueForAll(one => Context.GetModel<IWarehouseModel>().HasEnough(new Article(one.Article, one.Amount))))
            yield return "articles";
        if (!_trainsObtained.TrueForAll(Context.GetModel<ITrainModel>().Contains)) yield return "trains";
        if (!_locationsMustExist.TrueForAll(id => Context.GetModel<ILocationModel>().GetTripTargetByLocationId(id) != null))
            yield return "places";
        if (!_contractOnLocations.TrueForAll(Context.GetModel<IContractModel>().IsAnyVisibleJobContractOnLocation)) yield return "orders";
        if (_locationsWithoutContract.Exists(Context.GetModel<IContractModel>().IsAnyVisibleJobContractOnLocation)) yield return "no orders";
        if (!_activeEvent.IsMet(Context)) yield return "open event";
        if (!_activeCompetition.IsMet(Context)) yield return "open competition";
        if (!_questsClaimed.TrueForAll(id => Context.GetModel<IRegionModel>().GetQuest(id) is { IsClaimed: true })) yield return "quests";
        if (_needsUnusedBoard && IsBoardUsed) yield return "unused board";
        if (_needsLongWait && !IsWaitLong) yield return "long wait";
        if (_needsUnusedWorks && AreWorksUsed) yield return "unused works";
        if (_needsNoUpgrade && IsAnyTrainUpgraded) yield return "no upgrade";
        if (_needsNoGuild && Context.GetModel<IGuildModel>().WasInGuild) yield return "no guild";
        if (_containerOffer != 0
            && !Context.GetModel<IShopModel>().IsOfferContainerAvailable(_containerOffer, Context.ServerTime, includeOnCooldown: false))
            yield return "container";
    }

    IEnumerable<string> UnmetByPlace()
    {
        if (_activeRegionId > 0 && !Context.ScreenNavigator.IsRegionActive(_activeRegionId)) yield return $"region {_activeRegionId}";
        if (_popupCondition is { } popup && Context.Popups.Peek()?.PopupId != popup.Id) yield return popup.Id;
        if (_screenCondition is { } screen && Context.Screens.ActiveScreen == screen == _excludeChosenScreen)
            yield return _excludeChosenScreen ? $"no {screen}" : $"{screen}";
    }

    protected override void WhenStarted()
    {
        CheckConditions();
        if (_excludeChosenScreen) RegisterEvent<OnScreenTransitionFinished>(_ => Queue());    // the player may have left that screen
    }

    /// <summary>
    /// Starts the lesson if it is due. In the world, it queues behind the celebrations and gifts that are waiting for the player too. A
    /// busy player may outgrow its highest level before its turn comes; they still get the lesson.
    /// </summary>
    void CheckConditions()
    {
        if (IsOver || IsOutgrown) return;
        EventReflectionUtils.RegisterOnce(Context.EventAggregator, _eventType, () => ScheduleOnNextTick(CheckConditions));
        if (_popupCondition != null || (_screenCondition != null && !_excludeChosenScreen)) TryStart();
        else Queue();
    }

    void Queue()
    {
        if (!IsOver && !IsOutgrown && IsPlayerReady)
            Context.EnqueueAction(TakeTurn, _activeRegionId > 0 ? PopupOrder.Welcome : PopupOrder.WhenFree);
    }

    /// <summary>Starts the lesson. If it is no longer due here, the next action in the queue takes its turn.</summary>
    void TakeTurn()
    {
        if (!TryStart()) Context.GetManager<ActionQueue>()!.TakeNext();
    }

    bool TryStart()
    {
        if (!IsDue) return false;
        Log.Debug($"Triggering tutorial {Sequence.SequenceId}", TutorialManager.LogTag);
        Sequence.StartSequence();
        return true;
    }

    [Wire]
    sealed class ArticleCondition
    {
        public int Article { get; private set; }
        public int Amount { get; private set; }
    }
}
