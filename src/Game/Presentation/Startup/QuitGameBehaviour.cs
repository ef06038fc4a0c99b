namespace Hollowmere.Presentation;

/// <summary>Ends the application with its scene, and the program at the end of the frame.</summary>
public sealed class QuitGameBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => EngineObject.Destroy(Context.CommonApplication!.Root!.Object);

    protected override void WhenStarted() => Run(Quit());

    static IEnumerator<Wait> Quit()
    {
        yield return Wait.EndOfFrame;
        Device.Quit();
    }
}
