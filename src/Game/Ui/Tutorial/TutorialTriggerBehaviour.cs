namespace Hollowmere.Ui;

/// <summary>Begins the sequence of its object when all its conditions hold: at the start, and whenever its event comes.</summary>
public sealed class TutorialTriggerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    static readonly TimeSpan LongWait = TimeSpan.FromMinutes(1);

    /// <summary>The name of an event's type.</summary>
    [Wire] string _eventType = nameof(PopupEvents.OnPopupClosed);
    [Wire] List<string> _completedTutorialSequences = [], _incompleteTutorialSequences = [];

    /// <summary>Above the second the player needs no such lesson; 0 for never.</summary>
    [Wire] int _levelCondition, _maxLevelCondition;
    [Wire] List<ArticleCondition> _articleConditions = [];
    [Wire] List<int> _trainsObtained = [], _locationsMustExist = [], _questsClaimed = [];
    [Wire] int _activeRegionId;
    [Wire] string _gameFeature = "";

    /// <summary>Whoever has chosen trains for a line already needs no lesson about that.</summary>
    [Wire] bool _needsUnusedBoard;

    /// <summary>Nor does whoever has ordered a product.</summary>
    [Wire] bool _needsUnusedWorks;

    /// <summary>Nor does whoever is in a guild, or was.</summary>
    [Wire] bool _needsNoGuild;

    /// <summary>It waits until the player has nothing else to do.</summary>
    [Wire] bool _needsLongWait;

    /// <summary>Of the container that the player opens in it; 0 for none. While he waits for the next one there is nothing to show.</summary>
    [Wire] int _containerOffer;

    /// <summary>The id of the popup in which it takes place. Without one it waits until the player looks at the world.</summary>
    [Wire] PopupName? _popupCondition;

    TutorialSequenceBehaviour Sequence => Get<TutorialSequenceBehaviour>()!;
    int Level => Context.GetModel<IPlayerModel>().Level;

    bool IsOver => Sequence.IsCompleted() || Sequence.IsPutOff || _maxLevelCondition > 0 && Level > _maxLevelCondition
        || Context.Definitions.Find<TutorialStepDefinition>(Sequence.SequenceId) == null;

    bool IsBoardUsed
    {
        get
        {
            using var loan = ListPool<DestinationData>.Get(out var used);
            Context.GetModel<IDestinationModel>().Get(used, static one => one.PreferredTrains is { Count: > 0 });
            return used.Count > 0;
        }
    }

    /// <summary>No train can be sent or unloaded, and the first is not home soon.</summary>
    bool IsWaitLong
    {
        get
        {
            var trains = Context.GetModel<ITrainModel>();
            using var loan = ListPool<TrainData>.Get(out var away);
            trains.GetEnRoute(away, ContentCategory.Regular);
            return away.Count > 0 && trains.CountWaitingForUnload(ContentCategory.Regular) == 0
                && (trains.CountDispatchable(ContentCategory.Regular) == 0 || trains.AreSlotsFull(ContentCategory.Regular, Context.ServerTime))
                && away.TrueForAll(train => trains.GetRoute(train.InstanceId).ArrivalTime - Context.ServerTime > LongWait);
        }
    }

    bool AreWorksUsed => Context.GetModel<IFactoryModel>().GetFactories().Any(static factory => factory.ProductOrders.Count > 0)
        || Context.GetModel<IAchievementModel>().GetVisibleAchievements(Level).Any(static one => one is { Id: "collect_product", Progress: > 0 });

    bool IsDue => !IsOver && !Context.Tutorial.IsTutorialActive() && IsPlayerReady && IsInPlace;

    bool IsPlayerReady => Level >= _levelCondition && (_gameFeature == "" || Context.HasFeature(_gameFeature))
        && _completedTutorialSequences.TrueForAll(Context.Tutorial.IsTutorialSequenceCompleted)
        && !_incompleteTutorialSequences.Exists(Context.Tutorial.IsTutorialSequenceCompleted)
        && _articleConditions.TrueForAll(one => Context.GetModel<IWarehouseModel>().HasEnough(new Article(one.Article, one.Amount)))
        && _trainsObtained.TrueForAll(Context.GetModel<ITrainModel>().Contains)
        && _locationsMustExist.TrueForAll(id => Context.GetModel<ILocationModel>().GetTripTargetByLocationId(id) != null)
        && _questsClaimed.TrueForAll(id => Context.GetModel<IRegionModel>().GetQuest(id) is { IsClaimed: true })
        && !(_needsUnusedBoard && IsBoardUsed)
        && !(_needsLongWait && !IsWaitLong)
        && !(_needsUnusedWorks && AreWorksUsed)
        && !(_needsNoGuild && Context.GetModel<IGuildModel>().WasInGuild)
        && (_containerOffer == 0
            || Context.GetModel<IShopModel>().IsOfferContainerAvailable(_containerOffer, Context.ServerTime, includeOnCooldown: false));

    bool IsInPlace => (_activeRegionId <= 0 || Context.ScreenNavigator.IsRegionActive(_activeRegionId))
        && (_popupCondition == null || Context.Popups.Peek()?.PopupId == _popupCondition?.Id);

    protected override void WhenStarted() => CheckConditions();

    /// <summary>In the world it queues up behind the feasts and gifts that wait for the player too.</summary>
    void CheckConditions()
    {
        if (IsOver) return;
        EventReflectionUtils.RegisterOnce(
            Context.EventAggregator, TutorialEvents.Find(_eventType), () => ScheduleOnNextTick(CheckConditions));
        if (_popupCondition != null) TryStart();
        else if (IsPlayerReady) Context.EnqueueAction(TakeTurn);
    }

    /// <summary>A lesson that is due elsewhere passes its turn on: nobody waits for it.</summary>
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

/// <summary>Lessons name events by the bare names of their types.</summary>
static class TutorialEvents
{
    static readonly ILookup<string, Type> ByName = ClassNames.TypesOf(typeof(TutorialEvents).Assembly).Concat(ClassNames.TypesOf(typeof(IEvent).Assembly))
        .Where(typeof(IEvent).IsAssignableFrom).ToLookup(static type => type.Name);

    public static Type Find(string name) =>
        ByName[name].FirstOrDefault() ?? throw new InvalidOperationException($"No event is called '{name}'.");
}
