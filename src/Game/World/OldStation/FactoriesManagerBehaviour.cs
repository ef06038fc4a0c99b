/*
 * Clones one plot per map point and keeps regular and event plots in separate lists. Init fills
 * the lists; afterwards level-ups, enabling and acquired factories make the regular plots read
 * their state again through ReInit. When a factory is acquired, its plot changes only after the
 * scaffolding's build time.
 */
namespace Hollowmere.World.OldStation;

/// <summary>Creates the plots of the factories, and shows how one is built when the player acquires it.</summary>
public sealed class FactoriesManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] FactoryParcelBehaviour _factoryParcelPrefab = null!;
    [Wire] EventFactoryParcelBehaviour _eventFactoryParcelPrefab = null!;
    [Wire] ScaffoldingAnimationBehaviour _animationPrefab = null!;

    public List<FactoryParcelBehaviour> FactoryParcels { get; } = [];
    public List<EventFactoryParcelBehaviour> EventFactoryParcels { get; } = [];

    public void Init(IEnumerable<WorldPoint> parcelPoints, IEnumerable<WorldPoint> eventParcelPoints)
    {
        // Destroys the plots of an earlier Init, so a repeated call replaces them and doesn't add
        // a second set.
        Dispose();
        foreach (var point in parcelPoints)
        {
            FactoryParcels.Add(Place(_factoryParcelPrefab, point));
            FactoryParcels[^1].Init(point.Id);
        }
        // A regular plot gets its factory id from its point, but an event plot only gets its
        // position in the sequence, starting at 0.
        foreach (var (index, point) in eventParcelPoints.Index())
        {
            EventFactoryParcels.Add(Place(_eventFactoryParcelPrefab, point));
            EventFactoryParcels[^1].Init(index);
        }
    }

    /// <summary>
    /// A regular plot is found by its definition id even before the player has the factory, an
    /// event plot only once it has factory data. Null if neither matches.
    /// </summary>
    public Transform? GetTransform(int factoryId) =>
        FactoryParcels.Find(parcel => parcel.FactoryDefinitionId == factoryId)?.Transform
        ?? EventFactoryParcels.Find(parcel => parcel.FactoryData?.Id == factoryId)?.Transform;

    protected override void WhenEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => FactoryParcels.ForEach(static parcel => parcel.ReInit()));
        RegisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
        FactoryParcels.ForEach(static parcel => parcel.ReInit());
    }

    T Place<T>(T prefab, WorldPoint point) where T : ParcelBehaviour
    {
        var parcel = Clone(prefab, Transform);
        (parcel.Transform.Position, parcel.Transform.Rotation) = (point.Transform.Position, point.Transform.Rotation);
        return parcel;
    }

    void Dispose()
    {
        foreach (var parcel in FactoryParcels.Concat<ParcelBehaviour>(EventFactoryParcels)) Destroy(parcel.Object);
        FactoryParcels.Clear();
        EventFactoryParcels.Clear();
    }

    /// <summary>Replaces the building site by the factory while the scaffolding hides it.</summary>
    void OnFactoryAcquired(FactoryEvents.OnFactoryAcquired e)
    {
        Log.Debug("Factory was acquired!", "Factories");
        foreach (var parcel in FactoryParcels)
        {
            // The other plots refresh at once, because the next factory may now be a different one
            // and its meadow has to become the building site.
            if (parcel.FactoryDefinitionId != e.FactoryId) parcel.ReInit();
            else ScheduleOnce(parcel.ReInit, _animationPrefab.RaiseAt(parcel.Transform).BuildDuration);
        }
        // Event plots are asked whether they expect this factory, since their place in the list
        // says nothing about its id.
        if (EventFactoryParcels.Find(parcel => parcel.Expects(e.FactoryId)) is { } plot)
            plot.BuildIn(_animationPrefab.RaiseAt(plot.Transform).BuildDuration);
    }
}
