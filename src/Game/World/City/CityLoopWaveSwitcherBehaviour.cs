namespace Hollowmere.World;

/// <summary>
/// Changes the look of the city with each wave of parcels. Parcels are offered to the player in waves, and each wave has its own look.
/// </summary>
public sealed class CityLoopWaveSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Seconds until the dust stands high enough to hide the change.</summary>
    const float DustTime = 0.2f;

    [Wire] MeshSwitcherBehaviour _switcher = null!;

    /// <summary>The dust of each wave.</summary>
    [Wire] ParticleSwitcherBehaviour _dust = null!;

    public void SelectWave(int wave) => _switcher.SelectMesh(wave - 1);

    protected override void WhenEnabled()
    {
        RegisterEvent<CityEvents.OnParcelWaveChanged>(OnParcelWaveChanged);
        SelectWave(Context.GetModel<ICityLoopModel>().CurrentParcelWave);
    }

    void OnParcelWaveChanged(CityEvents.OnParcelWaveChanged e)
    {
        if (!_switcher.WillSwitchMesh(e.CurrentParcelWave - 1)) return;
        _dust.SelectParticle(e.CurrentParcelWave - 1);
        Run(Switch(e.CurrentParcelWave));
    }

    IEnumerator<Wait> Switch(int wave)
    {
        yield return Wait.Seconds(DustTime);
        SelectWave(wave);
    }
}
