namespace Hollowmere.World;

/// <summary>
/// The place for the factory of an event, which is there as long as the event is. Otherwise, it is a meadow or, from the level on at which
/// such factories are announced to the player, an empty plot.
/// </summary>
public sealed class EventFactoryParcelBehaviour : ParcelBehaviour
{
    enum State { Unknown, Meadow, Locked, Plot, Built }

    [Wire] SceneObject _plot = null!;
    [Wire] Transform _markerLocation = null!;

    readonly List<EventData> _events = [];

    /// <summary>The index of the event factory that belongs on this plot, in the order in which the factories came.</summary>
    int _factoryIndex;
    State _state;
    DateTime _builtAt;
    bool _isDue;

    /// <summary>The factory; null while no event has brought the player one.</summary>
    public FactoryData? FactoryData { get; private set; }

    IGameFeatureModel Features => Context.GetModel<IGameFeatureModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    bool HasTeaser => Features.HasTeaser(Feature.EventFactories, Level) && FeatureBuilding.HasTeasers(Context);

    /// <summary>The event whose factory belongs here; null if there is none.</summary>
    EventData? Event => Context.Event.Factories.Count > _factoryIndex
        && Context.GetModel<IEventModel>().GetByFactoryId(Context.Event.Factories[_factoryIndex]) is { } data
        && data.Activity.IsValid(Context.ServerTime) ? data : null;

    /// <summary>Whether the factory with this id belongs on this plot.</summary>
    public bool Expects(int factoryId) => Event != null && Context.Event.Factories[_factoryIndex] == factoryId;

    public void Init(int factoryIndex)
    {
        _factoryIndex = factoryIndex;
        ReInit();
    }

    /// <summary>Shows the factory after a delay, in which a scaffolding rises in front of the plot.</summary>
    public void BuildIn(double seconds)
    {
        _builtAt = Context.ServerTime.AddSeconds(seconds);
        ScheduleOnce(ReInit, seconds + 0.1);
        ReInit();
    }

    protected override void WhenEnabled() => ReInit();

    protected override void WhenDisabled()
    {
        Context.Markers.Remove(_markerLocation);
        ReleaseExistingBuilding();
        (FactoryData, _state) = (null, State.Unknown);
    }

    protected override void EveryFrame()
    {
        if (_isDue) ReInit();
        _isDue = UpdateState.LowPriorityPrimeUpdate;                     // when an event begins; its scaffolding rises a frame later
    }

    protected override void OnParcelClick()
    {
        if (_state is State.Unknown or State.Meadow || Context.City.Panel is { ShouldBlockUi: true }) return;
        if (FactoryData is { } works && Context.GameModel.IsUseful(works.Definition))
            Context.Popups.Open(new FactoryParameters(works.Id));
        else if (_state is State.Plot or State.Built && (Event ?? FindRunning()) is { } data)
            Context.ScreenNavigator.NavigateToEvent(data, EventTabs.Info);
        else Tease();
    }

    protected override void OnBuildingInstantiated(SceneObject? instance)
    {
        base.OnBuildingInstantiated(instance);
        if (instance == null) Log.Warning("Instantiated building was null!", "EventFactoryParcel");
        else instance.Add<AnimatedFactoryBehaviour>().Init(FactoryData!);
    }

    void ReInit()
    {
        var factory = FindFactory();
        var state = factory != null ? State.Built : !HasTeaser ? State.Meadow
            : Features.Has(Feature.EventFactories, Level) ? State.Plot : State.Locked;
        if (factory == FactoryData && state == _state) return;
        (FactoryData, _state) = (factory, state);
        if (factory != null) InitBuilding(factory.Definition.GetPrefabPath());
        else ReleaseExistingBuilding();
        _plot.Active = state is State.Plot or State.Locked;
        ShowMarker();
    }

    /// <summary>Returns the event's factory. The server keeps it until the next start, but it is only of use during its event.</summary>
    FactoryData? FindFactory() =>
        Event == null || Context.ServerTime < _builtAt
            ? null
            : Context.GetModel<IFactoryModel>().GetFactory(Context.Event.Factories[_factoryIndex]);

    /// <summary>Returns a running event, to which the plot leads while no event has a factory.</summary>
    EventData? FindRunning()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        return _events.Find(data => data.Activity.IsRunning(Context.ServerTime) && !EventPopups.IsFortune(data));
    }

    void ShowMarker()
    {
        Context.Markers.Remove(_markerLocation);
        if (FactoryData is { } factory) Context.Markers.Create<FactoryMarker>(_markerLocation, factory.Id, (Action)OnParcelClick);
        else if (_state == State.Locked && Features.HasFeature(Feature.EventFactories, out int levelFrom, out _))
            Context.Markers.Create<LockedMarker>(_markerLocation)?.Init(levelFrom, OnParcelClick);
    }

    void Tease()
    {
        if (!Features.HasFeature(Feature.EventFactories, out int levelFrom, out int id)
            || Context.Definitions.Find<GameFeatureDefinition>(id) is not { } feature) return;
        var teaser = new FeatureTeaserParameters(feature, levelFrom);
        Context.Popups.Open(_state == State.Locked ? teaser
            : teaser with { LevelOverrideLocaKey = "GUI1087", DescriptionLocaKey = "GUI1084" });
    }
}
