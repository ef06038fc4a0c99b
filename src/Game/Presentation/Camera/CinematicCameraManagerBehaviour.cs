namespace Hollowmere.Presentation;
public sealed class CinematicPoint : OrvelKestraBehavior<PresentationContext>;
public sealed class CinematicCameraManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    public bool IsPlaying { get; private set; }
    public void AddPoint(CinematicPoint point) { }
    public void RemovePoint(CinematicPoint point) { }
    public void Play() { }
    public void Stop() { }
}
