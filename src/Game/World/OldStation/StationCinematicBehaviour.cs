namespace Hollowmere.World.OldStation;

/// <summary>Leads the camera to a factory that the player has just acquired.</summary>
public sealed class StationCinematicBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] FactoriesManagerBehaviour _factoriesManager = null!;
    [Wire] CinematicPoint _cinematicPointPrefab = null!;

    protected override void WhenEnabled()
    {
        Context.Pool.ReturnChildren(_cinematicPointPrefab, Transform);
        RegisterEvent<FactoryEvents.OnFactoryAcquired>(OnFactoryAcquired);
    }

    void OnFactoryAcquired(FactoryEvents.OnFactoryAcquired e)
    {
        if (_factoriesManager.FactoryParcels.Find(one => one.FactoryDefinitionId == e.FactoryId) is not { } parcel) return;
        var point = Context.Pool.Retrieve(_cinematicPointPrefab, Transform)!;
        point.Transform.Position = parcel.Transform.Position;
        (point.PlayFXIfNoMeshChanged, point.SkipCamera, point.CameraTarget) = (true, false, parcel.Transform);
        point.Play(0, waitForCamera: true);
    }
}
