/*
 * Selects the road mesh for the current parcel wave, which is read from the model on Init and on
 * enabling, and later taken from the event.
 */
namespace Hollowmere.World.OldStation;

/// <summary>Lays a new lane with each part of the city that opens.</summary>
public sealed class CityLoopRoadsManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    MeshSwitcherBehaviour? _meshSwitcher;

    public void Init(MeshSwitcherBehaviour meshSwitcher)
    {
        _meshSwitcher = meshSwitcher;
        UpdateRoads(Context.GetModel<ICityLoopModel>().CurrentParcelWave);
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<CityEvents.OnParcelWaveChanged>(e => UpdateRoads(e.CurrentParcelWave));
        UpdateRoads(Context.GetModel<ICityLoopModel>().CurrentParcelWave);
    }

    /// <summary>
    /// Wave 1 selects mesh 0, wave 3 mesh 2. Without a switcher, before Init, nothing happens.
    /// </summary>
    void UpdateRoads(int parcelWave) => _meshSwitcher?.SelectMesh(parcelWave - 1);
}
