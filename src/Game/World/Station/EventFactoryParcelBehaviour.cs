using Hollowmere.Models.Events;
using Hollowmere.Models.Factories;
using Hollowmere.Ui;

namespace Hollowmere.World;

/// <summary>Where the works of an event stand as long as it is there. Else this is a meadow.</summary>
public sealed class EventFactoryParcelBehaviour : BuildingBaseBehaviour
{
    /// <summary>Which of the events' factories it takes, in the order in which they came.</summary>
    [Wire] int _factoryIndex = 0;
    [Wire] AnimatedFactoryBehaviour _work = null!;
    [Wire] Transform _markerLocation = null!;

    /// <summary>None while no event has brought the player one.</summary>
    public FactoryData? FactoryData { get; private set; }

    protected override void WhenEnabled() => Refresh(FindFactory());

    protected override void WhenDisabled()
    {
        Context.Markers.Remove(_markerLocation);
        FactoryData = null;
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && FindFactory() is var factory && factory != FactoryData) Refresh(factory);
    }

    protected override bool IsInteractionPossible() => FactoryData != null && Context.City.Panel is not { ShouldBlockUi: true };

    protected override void BuildingClickAction() =>
        Context.Popups.Open(new FactoryParameters(FactoryData!.Id, ProductId: 0, AddToHistory: true));

    /// <summary>The server keeps it until the next start, but it is of use only to its event.</summary>
    FactoryData? FindFactory()
    {
        if (Context.Event.Factories.Count <= _factoryIndex) return null;
        int id = Context.Event.Factories[_factoryIndex];
        return Context.GetModel<IEventModel>().GetByFactoryId(id)?.Activity.IsValid(Context.ServerTime) == true
            ? Context.GetModel<IFactoryModel>().GetFactory(id)
            : null;
    }

    void Refresh(FactoryData? factory)
    {
        FactoryData = factory;
        Context.Markers.Remove(_markerLocation);
        _work.Object.Active = factory != null;
        if (factory == null) return;
        _work.Init(factory);
        Context.Markers.Create<FactoryMarker>(_markerLocation, factory.Id, (Action)OnBuildingClick);
    }
}
