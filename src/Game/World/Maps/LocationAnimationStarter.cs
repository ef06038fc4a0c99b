namespace Hollowmere.World;

/// <summary>A place celebrates when all that was needed there has come.</summary>
public sealed class LocationAnimationStarter : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ParticlePlayerBehaviour _feast = null!;

    int _locationId;

    protected override void WhenCreated() => _locationId = GetInParents<LocalMapLocationBehaviour>()!.LocationId;
    protected override void WhenEnabled() => RegisterEvent<JobEvents.OnJobFinished>(OnJobFinished);

    void OnJobFinished(JobEvents.OnJobFinished e)
    {
        if (e.Job.LocationId == _locationId) _feast.Play();
    }
}
