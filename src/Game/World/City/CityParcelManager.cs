namespace Hollowmere.World;

/// <summary>
/// Shows the look for the present wave of parcels, which is one of the looks of a cinematic point. The camera stays where it is.
/// </summary>
public sealed class CityParcelManager : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CinematicPoint _cinematicPoint = null!;

    public void UpdateVisuals(int parcelWave) => _cinematicPoint.Play(parcelWave - 1, waitForCamera: false);

    protected override void WhenEnabled()
    {
        UpdateVisuals(Context.GetModel<ICityLoopModel>().CurrentParcelWave);
        RegisterEvent<CityEvents.OnParcelWaveChanged>(e => Run(Switch(e.CurrentParcelWave)));
    }

    IEnumerator<Wait> Switch(int parcelWave)
    {
        yield return Wait.Seconds(_cinematicPoint.MeshSwitcherDelay);
        UpdateVisuals(parcelWave);
    }
}
