namespace Hollowmere.World;

/// <summary>Changes the looks of something once the city has grown so far: the first is the one before.</summary>
public sealed class CityLoopWaveSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _wave = 1;
    [Wire] MeshSwitcherBehaviour _switcher = null!;

    protected override void WhenEnabled()
    {
        RegisterEvent<CityEvents.OnParcelWaveChanged>(OnParcelWaveChanged);
        SelectWave(Context.GetModel<ICityLoopModel>().CurrentParcelWave);
    }

    void OnParcelWaveChanged(CityEvents.OnParcelWaveChanged e) => SelectWave(e.CurrentParcelWave);
    void SelectWave(int wave) => _switcher.SelectMesh(wave < _wave ? 0 : 1);
}
