namespace Hollowmere.Presentation;

/// <summary>The entry point, which is part of the first scene.</summary>
public sealed class AppInitializer : Behaviour
{
    /// <summary>Shows the log from the first moment on, also if the start fails. Only for development.</summary>
    [Wire]
    public SceneObject? InGameConsolePrefab { get; private set; }

    protected override void WhenCreated()
    {
        if (RuntimeData.IsDevelopment && InGameConsolePrefab is { } console) Scenes.Keep(Clone(console));
        new SceneObject("Application").Add<ApplicationContextComponent>();
    }
}

/// <summary>Destroys the application, and starts again with the first scene.</summary>
public sealed class RestartGameBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => EngineObject.Destroy(Context.CommonApplication!.Root!.Object);
    protected override void WhenStarted() => Scenes.Load("AppScene");
}

/// <summary>A picture that stays until the restarted game shows its own, because the window would be black in between.</summary>
public sealed class RestartPicture : Behaviour
{
    protected override void WhenCreated() => Scenes.Keep(Object);

    protected override void EveryFrame()
    {
        if (Scenes.All.Any(static scene => scene.Name == "StartScene")) Destroy(Object);
    }
}

/// <summary>A picture that fades in over the running game, and then restarts it.</summary>
public class LeavingPicture : OrvelKestraBehavior<PresentationContext>
{
    const float FadeTime = 0.4f;

    [Wire] CanvasGroup _group = null!;

    protected virtual void Leave() => Context.CommonApplication!.Restart();
    protected override void WhenCreated() => _group.FadeIn(FadeTime).Done(Leave);
}

/// <summary>A picture that fades in over the running game, and then closes the window.</summary>
public sealed class QuitGameBehaviour : LeavingPicture
{
    protected override void Leave() => Device.Quit();
}
