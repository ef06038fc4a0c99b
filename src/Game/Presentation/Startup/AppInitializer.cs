namespace Hollowmere.Presentation;

/// <summary>Where the program begins: the first scene holds it.</summary>
public sealed class AppInitializer : Behaviour
{
    protected override void WhenCreated() => new SceneObject("Application").Add<ApplicationContextComponent>();
}

/// <summary>Ends the application with its scene and begins with the first one.</summary>
public sealed class RestartGameBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => EngineObject.Destroy(Context.CommonApplication!.Root!.Object);
    protected override void WhenStarted() => Scenes.Load("AppScene");
}

/// <summary>Stays until the new game has its first picture: the window would be black in between.</summary>
public sealed class RestartPicture : Behaviour
{
    protected override void WhenCreated() => Scenes.Keep(Object);

    protected override void EveryFrame()
    {
        if (Scenes.All.Any(static scene => scene.Name == "StartScene")) Destroy(Object);
    }
}

/// <summary>Fades in over the running game, which then begins anew.</summary>
public sealed class LeavingPicture : OrvelKestraBehavior<PresentationContext>
{
    const float FadeTime = 0.4f;

    [Wire] CanvasGroup _group = null!;

    protected override void WhenCreated() => _group.FadeIn(FadeTime).Done(Context.CommonApplication!.Restart);
}
