namespace Hollowmere.World;

/// <summary>
/// Where the works of an event stand as long as it is there. Else it is a meadow, and from the level on at which the player
/// hears of such works, a plot that waits for them.
/// </summary>
public sealed class EventFactoryParcelBehaviour : BuildingBaseBehaviour
{
    const string Feature = "event_factories";

    enum State { Unknown, Meadow, Locked, Plot, Built }

    /// <summary>Which of the events' factories it takes, in the order in which they came.</summary>
    [Wire] int _factoryIndex = 0;
    [Wire] AnimatedFactoryBehaviour _work = null!;
    [Wire] SceneObject _plot = null!;
    [Wire] Transform _markerLocation = null!;

    readonly List<EventData> _events = [];

    State _state;
    DateTime _builtAt;

    /// <summary>None while no event has brought the player one.</summary>
    public FactoryData? FactoryData { get; private set; }

    IGameFeatureModel Features => Context.GetModel<IGameFeatureModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    /// <summary>The event that has works for this place.</summary>
    EventData? Event => Context.Event.Factories.Count > _factoryIndex
        && Context.GetModel<IEventModel>().GetByFactoryId(Context.Event.Factories[_factoryIndex]) is { } data
        && data.Activity.IsValid(Context.ServerTime) ? data : null;

    /// <summary>Whether these works will stand here.</summary>
    public bool Expects(int factoryId) => Event != null && Context.Event.Factories[_factoryIndex] == factoryId;

    /// <summary>Until then a scaffolding rises before the plot.</summary>
    public void BuildIn(double seconds)
    {
        _builtAt = Context.ServerTime.AddSeconds(seconds);
        ScheduleOnce(Refresh, seconds + 0.1);
        Refresh();
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDisabled()
    {
        Context.Markers.Remove(_markerLocation);
        (FactoryData, _state) = (null, State.Unknown);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) Refresh();
    }

    protected override bool IsInteractionPossible() =>
        _state is not (State.Unknown or State.Meadow) && Context.City.Panel is not { ShouldBlockUi: true };

    protected override void BuildingClickAction()
    {
        if (FactoryData is { } works && Context.GameModel.IsOfUse(works.Definition))
            Context.Popups.Open(new FactoryParameters(works.Id, ProductId: 0, AddToHistory: true));
        else if (_state is State.Plot or State.Built && (Event ?? FindRunning()) is { } data) Context.ScreenNavigator.NavigateToEvent(data, EventTabs.Info);
        else Tease();
    }

    void Refresh()
    {
        var factory = FindFactory();
        var state = factory != null ? State.Built : !Features.HasTeaser(Feature, Level) ? State.Meadow
            : Features.Has(Feature, Level) ? State.Plot : State.Locked;
        if (factory == FactoryData && state == _state) return;
        (FactoryData, _state) = (factory, state);
        _work.Object.Active = factory != null;
        _plot.Active = state is State.Plot or State.Locked;
        ShowMarker();
    }

    /// <summary>The server keeps it until the next start, but it is of use only to its event.</summary>
    FactoryData? FindFactory() =>
        Event == null || Context.ServerTime < _builtAt ? null : Context.GetModel<IFactoryModel>().GetFactory(Context.Event.Factories[_factoryIndex]);

    /// <summary>While no event has works, the plot leads to what is on.</summary>
    EventData? FindRunning()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        return _events.Find(data => data.Activity.IsRunning(Context.ServerTime) && !EventPopups.IsFortune(data));
    }

    void ShowMarker()
    {
        Context.Markers.Remove(_markerLocation);
        if (FactoryData is { } factory)
        {
            _work.Init(factory);
            Context.Markers.Create<FactoryMarker>(_markerLocation, factory.Id, (Action)OnBuildingClick);
        }
        else if (_state == State.Locked && Features.HasFeature(Feature, out int levelFrom, out _))
            Context.Markers.Create<LockedMarker>(_markerLocation)?.Init(levelFrom, OnBuildingClick);
    }

    void Tease()
    {
        if (!Features.HasFeature(Feature, out int levelFrom, out int id)
            || Context.Definitions.Find<GameFeatureDefinition>(id) is not { } feature) return;
        var teaser = new FeatureTeaserParameters(feature, levelFrom);
        Context.Popups.Open(_state == State.Locked ? teaser
            : teaser with { LevelOverrideLocaKey = "GUI1087", DescriptionLocaKey = "GUI1084" });
    }
}
