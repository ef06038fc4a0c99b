namespace Hollowmere.World;

/// <summary>Switches something from its first look to its second when the city has reached a certain wave of parcels.</summary>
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
