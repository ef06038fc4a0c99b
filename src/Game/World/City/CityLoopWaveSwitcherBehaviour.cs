namespace Hollowmere.World;

/// <summary>Changes the looks of something once the city has grown so far: the first is the one before.</summary>
public sealed class CityLoopWaveSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Seconds until the dust stands high enough to hide the change.</summary>
    const float DustTime = 0.2f;

    [Wire] int _wave = 1;
    [Wire] MeshSwitcherBehaviour _switcher = null!;
    [Wire] ParticleSwitcherBehaviour _growth = null!;

    protected override void WhenEnabled()
    {
        RegisterEvent<CityEvents.OnParcelWaveChanged>(OnParcelWaveChanged);
        _switcher.SelectMesh(LookAt(Context.GetModel<ICityLoopModel>().CurrentParcelWave));
    }

    void OnParcelWaveChanged(CityEvents.OnParcelWaveChanged e)
    {
        int look = LookAt(e.CurrentParcelWave);
        if (!_switcher.WillSwitchMesh(look)) return;
        _growth.SelectParticle(look);
        Run(Switch(look));
    }

    IEnumerator<Wait> Switch(int look)
    {
        yield return Wait.Seconds(DustTime);
        _switcher.SelectMesh(look);
    }

    int LookAt(int wave) => wave < _wave ? 0 : 1;
}
