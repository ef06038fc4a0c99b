/*
 * When a factory is acquired, finds its parcel and plays a pooled cinematic point there, with the
 * parcel as camera target. Enabling first returns the points under this transform to the pool.
 */
namespace Hollowmere.World.OldStation;

/// <summary>Leads the camera to a factory that the player has just acquired.</summary>
public sealed class StationCinematicBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public FactoriesManagerBehaviour FactoriesManager { get; private set; } = null!;
    [Wire] public CinematicPoint CinematicPointPrefab { get; private set; } = null!;

    protected override void WhenEnabled()
    {
        Context.Pool.ReturnChildren(CinematicPointPrefab, Transform);
        RegisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
    }

    void OnFactoryAcquired(FactoryEvents.OnFactoryAcquired e)
    {
        // A factory without a parcel here gets no cinematic.
        if (FactoriesManager.FactoryParcels.Find(one => one.FactoryDefinitionId == e.FactoryId) is not { } parcel) return;
        var point = Context.Pool.Retrieve(CinematicPointPrefab, Transform)!;
        // Set before Play, as a reused point may still hold an earlier factory's place.
        point.Transform.Position = parcel.Transform.Position;
        (point.PlayFXIfNoMeshChanged, point.SkipCamera, point.CameraTarget) = (true, false, parcel.Transform);
        point.Play(0, waitForCamera: true);
    }
}
