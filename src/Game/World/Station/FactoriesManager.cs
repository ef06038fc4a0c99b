namespace Hollowmere.World;

/// <summary>Knows where the factories below it are, and shows how one is built when the player acquires it.</summary>
public sealed class FactoriesManager : OrvelKestraBehavior<PresentationContext>
{
    readonly List<FactoryBuildingBehaviour> _regularFactories = [];
    readonly List<EventFactoryParcelBehaviour> _eventFactories = [];

    [Wire] ScaffoldingAnimationBehaviour _animationPrefab = null!;

    /// <summary>Begins to listen for new factories, even while the player is elsewhere.</summary>
    public void Init()
    {
        foreach (var (index, parcel) in _eventFactories.Index()) parcel.Init(index);
        Context.EventAggregator.Register<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
    }

    public Transform? GetTransform(int factoryId) =>
        Find(factoryId)?.Transform ?? _eventFactories.Find(factory => factory.FactoryData?.Id == factoryId)?.Transform;

    /// <summary>Returns the place of a factory; 0 for one that isn't in the scene.</summary>
    public int GetLocationId(int factoryId) => Find(factoryId)?.LocationId ?? 0;

    protected override void WhenCreated()
    {
        GetAllInChildren(_regularFactories, inactive: true);
        GetAllInChildren(_eventFactories, inactive: true);
    }

    protected override void WhenDestroyed() => UnregisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);

    FactoryBuildingBehaviour? Find(int factoryId) => _regularFactories.Find(factory => factory.FactoryId == factoryId);

    /// <summary>Replaces the building site by the factory while the scaffolding hides it, even if the player has left by then.</summary>
    void OnFactoryAcquired(FactoryEvents.OnFactoryAcquired e)
    {
        Log.Debug("Factory was acquired!", "Factories");
        foreach (var factory in _regularFactories)
        {
            if (factory.FactoryId != e.FactoryId || factory.IsBuilt || !ActiveAndEnabled) factory.ReInit();
            else Context.Scheduler!.ScheduleOnce(factory.ReInit, _animationPrefab.RaiseAt(factory.Transform).BuildDuration);
        }
        if (ActiveAndEnabled && _eventFactories.Find(parcel => parcel.Expects(e.FactoryId)) is { } plot)
            plot.BuildIn(_animationPrefab.RaiseAt(plot.Transform).BuildDuration);
    }
}
